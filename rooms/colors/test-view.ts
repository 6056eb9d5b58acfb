/*
 * Makes cards, events and whole views for the tests. Each starts from defaults, so a test names
 * only the fields that matter to it; the views rest on a room that has been parsed against the
 * contract.
 */
import {
  type ColorCard,
  type ColorCardsView,
  type ColorEvent,
} from '@/contracts/table/color-cards';
import { colorTable, trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

/** Returns the card with a name such as "red 7", "blue skip" or "wild". */
export function card(name: string, copy = 1): ColorCard {
  // "red 7" splits into a colour and the kind '7', which becomes a number card of rank 7. A name
  // that starts with "wild" stays whole as the kind and has no colour.
  const [color, kind = 'wild'] = name.startsWith('wild') ? [null, name] : name.split(' ');
  const id = `colors:${name.replace(' ', ':')}:${copy}`;
  if (/^\d$/.test(kind)) return { id, color, kind: 'number', rank: Number(kind) } as ColorCard;
  return { id, color, kind } as ColorCard;
}

export const room = roomView.parse({ ...colorTable, turnClock: trixTable.turnClock });

type Changes = Partial<Omit<ColorCardsView, 'round' | 'rules'>> & {
  round?: Partial<ColorCardsView['round']>;
  rules?: Partial<ColorCardsView['rules']>;
};

const base = room.colorCards!;

/** Returns a view with these changes. The cards of `hand` can be played unless marked "!". */
export function colorView({ round, rules, ...rest }: Changes = {}, hand?: string[]) {
  const cards = hand?.map((name) => ({
    card: card(name.replace('!', '')),
    legal: !name.includes('!'),
  }));
  // `rules` and `round` are merged field by field, while other changes replace the whole value. A
  // given `hand` is spread last and so wins over `round.hand`, but `handCounts` does not follow
  // it.
  return {
    ...base,
    ...rest,
    rules: { ...base.rules, ...rules },
    round: { ...base.round, ...round, ...(cards && { hand: cards }) },
  };
}

export const colorEvent = (event: Partial<ColorEvent>): ColorEvent => ({
  revision: 1,
  kind: 'play',
  seat: 1,
  card: null,
  color: 'red',
  draws: [],
  declared: false,
  challengeResult: null,
  jumpIn: false,
  swap: null,
  rotated: false,
  ...event,
});
