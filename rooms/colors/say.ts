import type { Locale } from '@/contracts/locales';
import type { ColorCard, ColorCardsView, ColorEvent } from '@/contracts/table/color-cards';
import { colon, fill, fillPlain } from '@/packages/ui/text';

import { colorCardsCopy, type ColorWords } from './copy';
import { type ColorEventLine, eventLines } from './events';
import { COLOR_FLAGS, rulesOn } from './settings';
import { type ColorTurnState, turnState } from './turn';

/** Fills a text in, and keeps the plus of "+4" before its number in Arabic too. */
export const fillSigned = (text: string, values: Record<string, string | number> = {}): string =>
  fill(text, values).replace(/\+(?:\d+|\u2068\d+\u2069)/g, '\u2066$&\u2069');

/** Names the player at a seat. */
type NameOf = (seat: number) => string;

/**
 * Returns the name of a card. The colour is filled in without isolating it, so that the direction
 * of its script holds for the whole name.
 */
export function colorCardName({ colors, cards }: ColorWords, card: ColorCard): string {
  const color = card.color ? colors[card.color] : '';
  const n = card.kind === 'number' ? card.rank : '';
  return fillSigned(fillPlain(cards[card.kind], { n, color }));
}

/** What the table asks of the player, or whom it waits for. */
export function turnText(words: ColorWords, view: ColorCardsView, nameOf: NameOf): string | null {
  const state: ColorTurnState = turnState(view);
  switch (state.kind) {
    case 'mine':
      return view.round.hand.some(({ legal }) => legal)
        ? words.yourTurn
        : `${words.draw} · ${words.yourTurnShort}`;
    case 'stack':
      return fillSigned(state.fourOnly ? words.stackFour : words.stack, { n: state.count });
    case 'challenge':
      return fillSigned(words.challengeAsk, { player: nameOf(state.offender) });
    case 'after-draw':
      return state.drawnCardId ? words.afterDraw : words.afterDrawNone;
    case 'waiting':
      return fillSigned(words.waiting, { player: nameOf(state.seat) });
    default:
      return null;
  }
}

/** What a move did, in one line. */
export const eventText = (words: ColorWords, event: ColorEvent, nameOf: NameOf): string =>
  eventLines(event)
    .map((line) => lineText(words, line, nameOf))
    .join(' · ');

function lineText(words: ColorWords, line: ColorEventLine, nameOf: NameOf): string {
  const { events, colors } = words;
  const player = nameOf(line.seat);
  switch (line.kind) {
    case 'played': {
      const name = colorCardName(words, line.card);
      const card = line.card.color ? name : `${name} · ${colors[line.color]}`;
      return fillSigned(line.jumpIn ? events.jumpIn : events.played, { player, card });
    }
    case 'drew':
      return fillSigned(line.count === 1 ? events.drewOne : events.drew, { player, n: line.count });
    case 'caught':
      return fillSigned(events.caught, { player, target: nameOf(line.target) });
    case 'guilty':
      return fillSigned(events.guilty, { target: nameOf(line.offender) });
    case 'swap':
      return fillSigned(events.swap, { player, target: nameOf(line.with) });
    default:
      return fillSigned(events[line.kind], { player });
  }
}

type Rules = ColorCardsView['rules'];

/** Says to how many points a match is played, or that it is a single round. */
export function targetWord(target: Rules['target'], lang: Locale): string {
  const { oneRound, toTarget } = colorCardsCopy[lang];
  return target === null ? oneRound : fill(toTarget, { n: target });
}

/** Returns a line for each house rule in force, and for the scoring and the length. */
export function rulesText(lang: Locale, rules: Rules): string[] {
  const words = colorCardsCopy[lang];
  return [
    ...rulesOn(rules).map((flag) =>
      fillSigned(`• ${words.flags[flag]} — ${words.flagHints[flag]}`),
    ),
    `• ${rules.scoring === 'penalties' ? words.penaltiesNote : words.awardNote}`,
    `• ${words.length}${colon(lang)}${targetWord(rules.target, lang)}`,
  ];
}

/** The rules that this table plays without; null when it plays with all of them. */
export function rulesOffText(lang: Locale, rules: Rules): string | null {
  const words = colorCardsCopy[lang];
  const off = COLOR_FLAGS.filter((flag) => !rules[flag]).map((flag) => words.flags[flag]);
  return off.length > 0 ? fillSigned(`${words.off}${colon(lang)}${off.join(' · ')}`) : null;
}
