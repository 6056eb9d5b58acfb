/*
 * Chooses and draws the question for a trix round from the entry, the house rules and the current
 * step. Without a contract it shows the choice of contracts; after that, typed points come before
 * everything else, and then the contract decides between questions about single cards, counts for
 * each player and the order of the ladder. Nothing is stored here: each answer goes out through
 * onAction, and the next entry and step bring the next question.
 */
import { StyleSheet, View } from 'react-native';

import { type Suit, SUITS } from '@/cards/trick';
import { PENALTY_TOTALS } from '@/cards/trick/trix/score';
import type { Locale } from '@/contracts/locales';
import { SheetChip, SheetText } from '@/games/kit/notebook';
import { formatSigned } from '@/packages/ui/numbers';
import { sum } from '@/scorebook/engine/entry/form';
import type { TrixEntry } from '@/scorebook/engine/entry/state';
import { type RulesOf, trixContractTotal } from '@/scorebook/engine/house-rules';
import { plainName } from '@/scorebook/engine/lines/roster';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { CountsEditor } from '@/scorebook/entry/controls/CountsEditor';
import { PointsEditor } from '@/scorebook/entry/controls/PointsEditor';
import { Question } from '@/scorebook/entry/controls/Question';
import type { StepProps } from '@/scorebook/entry/entry-props';
import { SeatQuestion } from '@/scorebook/entry/SeatQuestion';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';
import { inSentence } from '@/words/trick-words';

import { ContractStep } from './ContractStep';
import { QueensRow } from './QueensRow';

type TrixProps = Pick<StepProps, 'lang' | 'sheet' | 'step' | 'onAction'> & {
  entry: TrixEntry;
  rules: RulesOf<'trix'>;
};

/** The questions of a trix contract. */
export function TrixStep({ entry, ...props }: StepProps) {
  const { rules } = props.sheet;
  // Narrows both the entry and the rules to trix, which the components below take for granted.
  if (entry.kind !== 'trix' || rules.game !== 'trix') return null;
  if (entry.contract === null) return <ContractStep {...props} rules={rules} />;
  return (
    <View style={styles.step}>
      <ContractQuestion {...props} entry={entry} rules={rules} />
    </View>
  );
}

function ContractQuestion(props: TrixProps) {
  const { entry, rules, step } = props;
  if (entry.typed) return <TypedPoints {...props} />;
  // Queens are asked one by one only if the entry says so and the rules allow doubling. Otherwise
  // the break leads to the counts below, where diamonds and tricks arrive as well, having no case
  // of their own.
  switch (entry.contract) {
    case 'king':
      return step === 'review' ? <KingReview {...props} /> : <KingQuestion {...props} />;
    case 'ladder':
      return <LadderQuestion {...props} />;
    case 'queens':
      if (!entry.perQueen || !rules.doubling) break;
      return step === 'review' ? <QueensRow {...props} /> : <QueenQuestion {...props} />;
  }
  return <CountsQuestion {...props} />;
}

function TypedPoints(props: TrixProps) {
  const { lang, sheet, entry, rules, onAction } = props;
  const copy = scoreCopy[lang];
  // TrixStep shows the choice of contracts while there is none, so the zero only satisfies the
  // type.
  const total = entry.contract === null ? 0 : trixContractTotal(rules, entry.contract);
  return (
    <>
      <Question lang={lang}>{copy.typedPoints}</Question>
      <PointsEditor
        entry={entry}
        label={(side) => plainName(sheet, side)}
        lang={lang}
        onAction={onAction}
        sides={4}
      />
      <SheetText lang={lang} size={16} testID="typed-sum" tone="gold">
        {fill(copy.typedSum, { sum: formatSigned(sum(entry.points)), total: formatSigned(total) })}
      </SheetText>
    </>
  );
}

/**
 * Serves three steps: who doubled the king, who took it and, for any other step, who led. The last
 * two send the same "seat" action, which does not say what it answers, so whatever handles it must
 * know the open question from the entry.
 */
function KingQuestion(props: TrixProps) {
  const { lang, sheet, step, onAction } = props;
  const copy = scoreCopy[lang];
  if (step === 'kingHolder') {
    return (
      <>
        <Question lang={lang}>{copy.kingHolder}</Question>
        <HolderQuestion {...props} />
      </>
    );
  }
  return (
    <>
      <Question lang={lang}>{step === 'kingTaker' ? copy.kingTaker : copy.leader}</Question>
      <SeatQuestion onSeat={(seat) => onAction({ type: 'seat', seat })} sheet={sheet} />
    </>
  );
}

/** Asks who doubled a card, if any player did. */
function HolderQuestion({ lang, sheet, onAction }: TrixProps) {
  // The answer "none" differs from a question that is still open, so the entry can move on when
  // nobody has doubled the card.
  return (
    <>
      <SheetChip
        label={scoreCopy[lang].no}
        lang={lang}
        onPress={() => onAction({ type: 'holder', seat: 'none' })}
        testID="entry-not-doubled"
      />
      <SeatQuestion onSeat={(seat) => onAction({ type: 'holder', seat })} sheet={sheet} />
    </>
  );
}

function KingReview(props: TrixProps) {
  return (
    <SheetText lang={props.lang} size={16} testID="king-review" tone="cream">
      {kingLine(props.sheet, props.entry, props.lang)}
    </SheetText>
  );
}

/**
 * Leaves out what is unknown or does not apply. With takenBy 2, holder "none" and ledBy 0, the
 * middle part is false and is filtered out, and the other two are joined by a dot. Seat 0 counts
 * because the tests are against null and for a number, not for a truthy value.
 */
function kingLine(sheet: ScoreSheet, { takenBy, holder, ledBy }: TrixEntry, lang: Locale): string {
  const copy = scoreCopy[lang];
  const name = (seat: number) => plainName(sheet, seat);
  const parts = [
    takenBy !== null && fill(copy.onName, { card: copy.contracts.king, name: name(takenBy) }),
    typeof holder === 'number' && fill(copy.doubledBy, { name: name(holder) }),
    ledBy !== null && fill(copy.ledByName, { name: name(ledBy) }),
  ];
  return parts.filter(Boolean).join(' · ');
}

function QueenQuestion(props: TrixProps) {
  const { lang, sheet, step, onAction } = props;
  // The steps about one queen end with a colon and its suit. If no suit fits, no card gets the
  // gold ring and the question is filled with an empty name.
  const asked = SUITS.find((suit) => step.endsWith(`:${suit}`));
  return (
    <>
      <QueensRow {...props} asked={asked} />
      <Question lang={lang}>{queenQuestion(step, asked, lang)}</Question>
      {step.startsWith('queenHolder') ? (
        <HolderQuestion {...props} />
      ) : (
        <SeatQuestion onSeat={(seat) => onAction({ type: 'seat', seat })} sheet={sheet} />
      )}
    </>
  );
}

/**
 * The question about the leader names no card. The other two put the name of the queen into their
 * sentence, in the form that inSentence gives it for the language.
 */
function queenQuestion(step: StepProps['step'], asked: Suit | undefined, lang: Locale): string {
  const copy = scoreCopy[lang];
  if (step.startsWith('queenLeader')) return copy.leader;
  const question = step.startsWith('queenHolder') ? copy.queenHolder : copy.queenTaker;
  return fill(question, { card: asked ? inSentence(lang, copy.queens[asked]) : '' });
}

/**
 * Literal values let the compiler check that the copy has each of these keys.
 */
const countQuestions = {
  queens: 'queensCounts',
  diamonds: 'diamondsCounts',
  tricks: 'tricksCounts',
} as const;

function CountsQuestion(props: TrixProps) {
  const { lang, sheet, entry, onAction } = props;
  const copy = scoreCopy[lang];
  const { contract } = entry;
  // ContractQuestion has dealt with the king and the ladder before, so this only narrows the type
  // for the two lookups by contract below.
  if (contract !== 'queens' && contract !== 'diamonds' && contract !== 'tricks') return null;
  return (
    <>
      <Question lang={lang}>{copy[countQuestions[contract]]}</Question>
      <CountsEditor
        auto={entry.auto}
        lang={lang}
        onCount={(seat, value) => onAction({ type: 'count', seat, value })}
        onRest={(seat) => onAction({ type: 'rest', seat })}
        sheet={sheet}
        total={PENALTY_TOTALS[contract]}
        values={entry.counts}
      />
    </>
  );
}

/**
 * Each tap sends only a seat. The places given so far come back in entry.order, which SeatQuestion
 * receives, and OtherWays has the button that takes one back.
 */
function LadderQuestion(props: TrixProps) {
  const { lang, sheet, entry, onAction } = props;
  return (
    <>
      <Question lang={lang}>{scoreCopy[lang].ladder}</Question>
      <SeatQuestion
        onSeat={(seat) => onAction({ type: 'place', seat })}
        order={entry.order}
        sheet={sheet}
      />
    </>
  );
}

const styles = StyleSheet.create({ step: { gap: 8 } });
