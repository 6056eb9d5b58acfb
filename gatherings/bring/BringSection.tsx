import { useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import type { BringItem, BringList } from '@/contracts/bring';
import type { Locale, Template } from '@/contracts/locales';
import { fillOne } from '@/gatherings/copy/words';
import { LongList, useBusyRows } from '@/gatherings/kit/LongList';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import { ArtIcon, ErrorLine, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { shownName, shownInRow } from '@/packages/ui/names';
import { formatSigned } from '@/packages/ui/numbers';
import { onRefresh } from '@/packages/ui/refresh';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle } from '@/packages/ui/text';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { AddItem } from './AddItem';
import { BringBoard } from './bring-board';
import { bringCopy } from './copy';
import { FoodChips } from './FoodChips';
import { ItemCard } from './ItemCard';

const POLL_MS = 5000;
const DRAWN_AT_ONCE = 10;
const MOST_NAMED = 3;

type BringSectionProps = {
  code: string;
  lang: Locale;
  /** The list is read anew whenever this changes, because the user's rights may have changed. */
  revisionKey: string;
  /** The occasion and the number of people, for suggestions to the host; null shows none. */
  suggestFor: { template: Template; people: number } | null;
  /** Whether a guest can still say that they come. */
  canAccept: boolean;
  /** Whether the host looks at the list as a guest sees it who has not replied yet. */
  asGuest: boolean;
};

export function BringSection(props: BringSectionProps) {
  const { code, lang, revisionKey, suggestFor, canAccept, asGuest } = props;
  const [board] = useState(() => new BringBoard(code, connection));
  const { list: known, busy, problem } = useObservable(board);
  const cardsBusy = useBusyRows(busy);
  const list = useMemo(() => (known && asGuest ? listForGuest(known) : known), [known, asGuest]);
  /** The id of the item that the user has last typed. */
  const [typed, setTyped] = useState<string | null>(null);
  const [asked, setAsked] = useState<BringItem | null>(null);
  // While the question is open, others may promise the item.
  const removing = known?.items.find(({ id }) => id === asked?.id) ?? asked;
  const words = bringCopy[lang];
  const error = problem ? words[problem] : '';

  useEffect(() => board.follow(), [board, revisionKey]);
  useEffect(() => onRefresh(board.read), [board]);
  usePolling(POLL_MS, board.poll);

  return (
    <View style={ui.stack}>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-bag" />
        <Heading lang={lang} small>
          {words.title}
        </Heading>
      </View>
      {!list && !error && <Spinner label={words.loading} lang={lang} />}
      {list?.closed && list.items.some(({ mine }) => mine) && (
        <Paragraph lang={lang}>{words.closed}</Paragraph>
      )}
      {list && !list.closed && !list.canClaim && !list.isHost && (
        <Paragraph lang={lang}>{canAccept ? words.hint : words.forGuests}</Paragraph>
      )}
      {list?.items.length === 0 && (
        <Paragraph lang={lang}>
          {list.closed ? words.stayedEmpty : list.canAdd ? words.empty : words.emptyYet}
        </Paragraph>
      )}
      {list && (
        <LongList first={DRAWN_AT_ONCE}>
          {list.items.map((item) => (
            // Typing an item does not promise it yet: the button for that would lie below the edge.
            <ScrollIntoView key={item.id} step={item.id === typed ? 'typed' : null}>
              <ItemCard
                board={board}
                busy={cardsBusy}
                canClaim={list.canClaim}
                closed={list.closed}
                isHost={list.isHost}
                item={item}
                lang={lang}
                onRemove={setAsked}
              />
            </ScrollIntoView>
          ))}
        </LongList>
      )}
      <ErrorLine lang={lang}>{error}</ErrorLine>
      {suggestFor && list?.isHost && list.canAdd && !list.closed && (
        <FoodChips
          {...suggestFor}
          busy={busy}
          lang={lang}
          listed={list.items}
          onAdd={(input, id) => board.add(input, id)}
        />
      )}
      <AddItem
        busy={busy}
        error={error}
        lang={lang}
        list={list}
        onAdd={(input, id) => {
          setTyped(id);
          return board.add(input, id);
        }}
      />
      <DeleteDialog
        busy={busy}
        cancel={words.cancel}
        confirm={words.confirm}
        lang={lang}
        onClose={() => setAsked(null)}
        onConfirm={() => removing && void board.remove(removing.id)}
        question={words.deleteTitle}
        visible={removing !== null}
      >
        <Paragraph accent lang={lang}>
          {removing && shownName(removing.label, lang)}
        </Paragraph>
        {removing && (removing.claimants.length > 0 || !known?.closed) && (
          <Paragraph lang={lang}>{bringersOf(removing, lang)}</Paragraph>
        )}
        <Paragraph lang={lang}>{words.deleteBody}</Paragraph>
      </DeleteDialog>
    </View>
  );
}

/** Names some of those who bring the item, so that the host can tell them that it is removed. */
function bringersOf({ claimants }: BringItem, lang: Locale): string {
  const { promised, unpromised } = bringCopy[lang];
  if (claimants.length === 0) return unpromised;
  const names = claimants.slice(0, MOST_NAMED).map(({ name }) => name);
  const more = claimants.length - names.length;
  const row = shownInRow(names, lang) + (more > 0 ? ` · ${formatSigned(more)}` : '');
  return fillOne(promised, 'names', row);
}

function listForGuest(list: BringList): BringList {
  const items = list.items.map((item) => ({ ...item, mine: false }));
  return { ...list, items, isHost: false, canAdd: false, canClaim: false };
}
