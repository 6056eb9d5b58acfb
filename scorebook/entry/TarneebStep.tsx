/*
 * Takes the players through a tarneeb hand: who bid, how much, which trump, and how many tricks
 * the bidder's side took. `TarneebStep` puts a line with the known answers above the question that
 * `step` selects. Nothing here keeps state: a tap goes out through `onAction`, and the next
 * question appears when a new `step` and `entry` come in as props. The helper components take an
 * entry already narrowed to tarneeb.
 */
import { StyleSheet, View } from 'react-native';

import { SUITS, tarneeb } from '@/cards/trick';
import { INK } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import { isolate } from '@/packages/ui/text';
import type { TarneebEntry } from '@/scorebook/engine/entry/state';
import { otherTeamTricks } from '@/scorebook/engine/entry/tarneeb';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { teamOf } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';
import { PIPS } from '@/words/trick-words';

import { Grid, type GridItem } from './controls/Grid';
import { Question } from './controls/Question';
import type { StepProps } from './entry-props';
import { RecordingButton } from './RecordingButton';
import { SeatQuestion } from './SeatQuestion';

/**
 * The bids on offer, in the order of their tiles. With four columns they fill a row of four and a
 * row of three.
 */
const BIDS = [7, 8, 9, 10, 11, 12, 13];
/**
 * Used both as the bid that is shown by name and as the highest number of tricks that can be
 * entered.
 */
const KABOUT = tarneeb.TARNEEB_TRICKS;

/** The questions of a tarneeb hand, below the answers given so far. */
export function TarneebStep({ entry, ...props }: StepProps) {
  // Narrows the type for the code below. The entry is taken out of `props`, so it has to be passed
  // on separately, now as a `TarneebEntry`.
  if (entry.kind !== 'tarneeb') return null;
  const { lang } = props;
  const known = answersSoFar(entry, props);
  return (
    <View style={styles.step}>
      {known !== '' && (
        <SheetText lang={lang} size={15} testID="tarneeb-summary" tone="cream">
          {known}
        </SheetText>
      )}
      <TarneebQuestion {...props} entry={entry} />
    </View>
  );
}

type TarneebProps = Omit<StepProps, 'entry'> & { entry: TarneebEntry };

/**
 * Joins the answers given so far, for example bidder, 9 and hearts, with dots between them. An
 * answer still missing becomes `false` and is filtered out, so a fresh entry gives an empty string
 * and the summary is not drawn. The bidder is compared with null because seat 0 is a valid answer
 * that a truth test would drop.
 */
function answersSoFar(
  { bidder, bid, trump }: TarneebEntry,
  { sheet, lang }: Pick<StepProps, 'sheet' | 'lang'>,
): string {
  const copy = scoreCopy[lang];
  const parts = [
    bidder !== null && fill(copy.bidBy, { name: plainName(sheet, bidder) }),
    bid !== null && (bid === KABOUT ? copy.kabout : isolate(String(bid))),
    trump !== null &&
      (trump === 'none' ? copy.noTrump : isolate(`${PIPS[trump]} ${copy.suits[trump]}`)),
  ];
  return parts.filter(Boolean).join(' · ');
}

function TarneebQuestion(props: TarneebProps) {
  const { lang, sheet, entry, step, onAction, onRedeal, busy, editing } = props;
  const copy = scoreCopy[lang];
  switch (step) {
    case 'bidder':
      return (
        <>
          <Question lang={lang}>{copy.bidder}</Question>
          <SeatQuestion onSeat={(seat) => onAction({ type: 'seat', seat })} sheet={sheet} />
          {/* Missing while a round is corrected: the redeal would be recorded as a new round,
              not in its place. */}
          {editing === null && (
            <RecordingButton
              compact
              disabled={busy}
              kind="secondary"
              label={copy.allPass}
              lang={lang}
              onPress={() => onRedeal('allPass')}
              testID="tarneeb-all-pass"
            />
          )}
        </>
      );
    // The spread stands after `label`, so for `KABOUT` the word replaces the number, which moves
    // to the small text below. For other bids it spreads `false`, which adds nothing.
    case 'bid':
      return (
        <>
          <Question lang={lang}>{copy.bid}</Question>
          <Grid
            columns={4}
            items={BIDS.map((value) => ({
              key: String(value),
              label: String(value),
              ...(value === KABOUT && { label: copy.kabout, sub: String(value), tone: INK.gold }),
              onPress: () => onAction({ type: 'bid', value }),
            }))}
          />
        </>
      );
    case 'trump':
      return (
        <>
          <Question lang={lang}>{copy.trump}</Question>
          <TrumpGrid lang={lang} onAction={onAction} sheet={sheet} />
        </>
      );
    // Steps without a case of their own end here, `review` among them, so the tricks can still be
    // changed after they are entered.
    default:
      return <TricksQuestion entry={entry} lang={lang} onAction={onAction} sheet={sheet} />;
  }
}

function TrumpGrid({
  lang,
  sheet: { rules },
  onAction,
}: Pick<TarneebProps, 'lang' | 'sheet' | 'onAction'>) {
  const copy = scoreCopy[lang];
  const suits: GridItem[] = SUITS.map((suit) => ({
    key: suit,
    label: PIPS[suit],
    sub: copy.suits[suit],
    a11y: copy.suits[suit],
    ink: suit === 'hearts' || suit === 'diamonds' ? INK.coral : INK.cream,
    onPress: () => onAction({ type: 'trump', suit }),
  }));
  // The key `none` is also the value sent as the suit, which `answersSoFar` tests before it looks
  // up a pip.
  const noTrump: GridItem = {
    key: 'none',
    label: '∅',
    sub: copy.noTrump,
    a11y: copy.noTrump,
    onPress: () => onAction({ type: 'trump', suit: 'none' }),
  };
  // The game is checked first because `allowNoTrump` is read only from tarneeb rules. The extra
  // tile makes five, laid out as three and two; the suits alone fit one row of four.
  return rules.game === 'tarneeb' && rules.allowNoTrump ? (
    <Grid columns={3} items={[...suits, noTrump]} />
  ) : (
    <Grid columns={4} items={suits} />
  );
}

function TricksQuestion({
  lang,
  sheet,
  entry,
  onAction,
}: Pick<TarneebProps, 'lang' | 'sheet' | 'entry' | 'onAction'>) {
  const copy = scoreCopy[lang];
  const { bidder, bid, tricks } = entry;
  // The fallbacks give a team even when no bidder is set or the seat has none. The value must be 0
  // or 1, because `1 - team` names the other side below.
  const team = teamOf(sheet, bidder ?? 0) ?? 0;
  const others = otherTeamTricks(entry);
  return (
    <>
      <Question lang={lang}>{fill(copy.tricksOf, { team: shownTeam(sheet, team, lang) })}</Question>
      <Grid
        columns={5}
        items={Array.from({ length: KABOUT + 1 }, (_, value) => ({
          key: String(value),
          label: String(value),
          on: value === tricks,
          tone: bid !== null && value >= bid ? INK.mint : INK.coral,
          // The tile's colour tells whether the bid would be met: with a bid of 9, the tiles 0 to
          // 8 are coral and those from 9 up are mint.
          onPress: () => onAction({ type: 'tricks', value }),
        }))}
      />
      {others !== null && (
        <SheetText lang={lang} size={15} testID="tarneeb-others">
          {fill(copy.otherGot, { team: shownTeam(sheet, 1 - team, lang), n: others })}
        </SheetText>
      )}
    </>
  );
}

const styles = StyleSheet.create({ step: { gap: 8 } });
