/*
 * Lays out the rounds that logGroups has sorted into groups, with a head above each kingdom.
 * SheetLog picks the visible rows by their index in sheet.rounds and gives each LogRow its number
 * and the parts of the sheet it needs. The row whose id equals open gets a LogDetail as its child,
 * and that child is what makes LogRow show itself as open. Both showAll and open belong to the
 * caller, which learns of presses through the callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { trixKingdom } from '@/cards/trick';
import type { Locale } from '@/contracts/locales';
import { INK } from '@/games/kit/ink';
import { ModePill, SheetTitle } from '@/games/kit/notebook';
import { formatSigned } from '@/packages/ui/numbers';
import { type LogGroup, logGroups } from '@/scorebook/engine/board/log-groups';
import { plainName } from '@/scorebook/engine/lines/roster';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { LogDetail } from './LogDetail';
import { LogRow } from './LogRow';

const { CONTRACTS_PER_KINGDOM } = trixKingdom;

/** How many rounds are drawn at first: more than fit on a phone's screen below the standings. */
const ROUNDS_AT_FIRST = 8;

type SheetLogProps = {
  lang: Locale;
  sheet: ScoreSheet;
  /** Whether to draw all the rounds, or only the newest `ROUNDS_AT_FIRST`. */
  showAll: boolean;
  /** The id of the one row that shows its details. */
  open: string | null;
  /**
   * Handed to the memoised rows as it is, so the caller must keep the same function between
   * renders, or all the rows are drawn again.
   */
  onOpen: (roundId: string | null) => void;
  onEdit: (roundId: string) => void;
  onDeleteLast: () => void;
  /**
   * Speaks for the log as a whole; the last round alone gets a delete button from it.
   */
  canDelete: boolean;
  busy: boolean;
};

/** The log of rounds, newest first, and grouped by kingdom in trix. */
export function SheetLog(props: SheetLogProps) {
  const { lang, sheet, showAll, open, onOpen, onEdit, onDeleteLast, canDelete, busy } = props;
  const { rounds, players, teams, rules } = sheet;
  if (rounds.length === 0) return null;
  // With ten rounds this is 2. With three it is -5, which every index passes, so a short log needs
  // no case of its own.
  const oldest = showAll ? 0 : rounds.length - ROUNDS_AT_FIRST;
  const isShown = ({ index }: LogGroup['rows'][number]) => index >= oldest;
  // Counts the scored rounds up to and including this one: after a scored round and a redeal, the
  // next scored round is 2. Counting over the whole sheet keeps the numbers the same when older
  // rounds are hidden.
  const numberOf = (index: number) => rounds.slice(0, index + 1).filter(isScored).length;

  // A closed row's child is false on each render, so memo can skip it, while the open row gets a
  // new element and is drawn again. The head receives the unfiltered group, so its count and total
  // include hidden rows.
  return (
    <View style={styles.log} testID="sheet-log">
      <SheetTitle lang={lang} size={19}>
        {scoreCopy[lang].log}
      </SheetTitle>
      {logGroups(sheet)
        .filter(({ rows }) => rows.some(isShown))
        .map((group) => (
          // The key is the oldest round's id, because an undo removes the newest round.
          <View key={group.rows.at(-1)!.record.id} style={styles.group}>
            <KingdomHead group={group} lang={lang} sheet={sheet} />
            {group.rows.filter(isShown).map(({ record, index }) => (
              <LogRow
                key={record.id}
                lang={lang}
                number={isScored(record) ? numberOf(index) : null}
                onOpen={onOpen}
                players={players}
                row={record}
                rules={rules}
                teams={teams}
              >
                {record.id === open && (
                  <LogDetail
                    busy={busy}
                    deletable={canDelete && index === rounds.length - 1}
                    lang={lang}
                    onDelete={onDeleteLast}
                    onEdit={() => onEdit(record.id)}
                    row={record}
                    sheet={sheet}
                  />
                )}
              </LogRow>
            ))}
          </View>
        ))}
    </View>
  );
}

type KingdomHeadProps = { group: LogGroup; lang: Locale; sheet: ScoreSheet };

function KingdomHead({ group: { kingdom, king, played, total }, lang, sheet }: KingdomHeadProps) {
  // Compares with null because a total of 0 is valid, and is the very case that earns the tick.
  if (kingdom === null || king === null || total === null) return null;
  // A total of 0 is not enough by itself, since an unfinished kingdom could also stand at 0 for a
  // while.
  const balances = played === CONTRACTS_PER_KINGDOM && total === 0;
  const text = fill(scoreCopy[lang].kingdomSep, {
    name: plainName(sheet, king),
    played: `${played}/${CONTRACTS_PER_KINGDOM}`,
    sum: formatSigned(total),
  });
  return (
    <View testID={`kingdom-${kingdom}`}>
      <ModePill text={balances ? `${text} ✓` : text} tone={INK.gold} />
    </View>
  );
}

const styles = StyleSheet.create({
  log: { gap: 10 },
  group: { gap: 6 },
});
