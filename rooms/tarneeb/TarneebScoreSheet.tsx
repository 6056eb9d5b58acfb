/*
 * Passes the parts of a tarneeb table that the shared score sheet needs, so callers hand over just
 * the table.
 */
import { TarneebSheet } from '@/rooms/score-sheets/TarneebSheet';

import type { TarneebTable } from './table';

export function TarneebScoreSheet({ table }: { table: TarneebTable }) {
  const { log, names, view, lang, words, faces } = table;
  return (
    <TarneebSheet
      faces={faces}
      lang={lang}
      log={log}
      names={names}
      selfSeat={view.selfSeat}
      words={words}
    />
  );
}
