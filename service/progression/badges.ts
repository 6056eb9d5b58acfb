import { BADGE_IDS, type BadgeId } from '@/contracts/badge-ids';
import type { ProgressionBadge } from '@/contracts/progression';
import { PROVERB_ROUND } from '@/games/questions/dealing';

/** An evening as it counts for one of the people who were there. */
export type AttendedEvening = {
  hosted: boolean;
  /** The planned start of the evening, and its date in the gathering's time zone. */
  began: number;
  date: string;
  template: string;
  people: number;
  online: boolean;
  clocks: number;
  reactions: number;
  /** Whether this player was the first guest to reply, of those who said that they would come. */
  firstToCome: boolean;
  /**
   * How many guests with an account were at their first evening ever. Always 0 for a player who did
   * not host.
   */
  newcomers: number;
};

/** Everything that badges are given for. */
export type PlayerStats = {
  evenings: AttendedEvening[];
  games: { game: string; played: number; won: number }[];
  /** How many card games the player has played with their most frequent partner. */
  withPartner: number;
  /**
   * In how many past months the player hosted more often than each of their friends. Months in
   * which no friend was at an evening don't count.
   */
  monthsLed: number;
  longestStreak: number;
  /** Like `longestStreak`, but without forgiving a missed week. */
  longestStrictStreak: number;
};

type Count = (life: PlayerStats) => number;
type Rule = [
  family: ProgressionBadge['family'],
  tier: ProgressionBadge['tier'],
  icon: string,
  target: number,
  /**
   * Counts the player's progress. A text instead names what the service would have to know to count
   * it.
   */
  count: Count | string,
];

const evenings =
  (counts: (evening: AttendedEvening) => boolean): Count =>
  (life) =>
    life.evenings.filter(counts).length;
const most =
  (amount: (evening: AttendedEvening) => number): Count =>
  (life) =>
    Math.max(0, ...life.evenings.map(amount));
const played =
  (game: string, each = 1): Count =>
  ({ games }) =>
    each * (games.find((entry) => entry.game === game)?.played ?? 0);
const won =
  (...names: string[]): Count =>
  ({ games }) =>
    games.reduce((sum, entry) => sum + (names.includes(entry.game) ? entry.won : 0), 0);

const hosted = evenings((evening) => evening.hosted);
const hostedFor = (people: number) =>
  evenings((evening) => evening.hosted && evening.people >= people);
const attended = evenings((evening) => !evening.hosted);
const occasion = (template: string) => evenings((evening) => evening.template === template);

const islamicMonth = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', {
  month: 'numeric',
  timeZone: 'UTC',
});
const RAMADAN = '9';

/**
 * Families count by the days of fasting: on the evening before the first one, Ramadan has not begun.
 * Older gatherings may have it as their occasion, whatever their date.
 */
const ramadanEvenings = evenings(
  ({ template, date }) =>
    template === 'ramadan' || islamicMonth.format(Date.parse(date)) === RAMADAN,
);

const newcomers: Count = (life) =>
  life.evenings.reduce((sum, evening) => sum + evening.newcomers, 0);
const lastOfTheYear = evenings(({ date }) => date.endsWith('-12-31'));
const summerBarbecues = evenings(
  ({ template, date }) => template === 'bbq' && /-0[678]-/.test(date),
);

/** A whole game of trix consists of four kingdoms, one for each player. */
const KINGDOMS = 4;

const RULES: Record<BadgeId, Rule> = {
  'first-host': ['host', 'bronze', 'tpl-nuvra', 1, hostedFor(3)],
  'open-house': ['host', 'silver', 'ui-people', 10, hostedFor(3)],
  'host-month': ['host', 'gold', 'ui-calendar', 1, ({ monthsLed }) => monthsLed],
  'gathered-all': ['host', 'gold', 'ui-people', 1, hostedFor(10)],
  'everyone-home': ['host', 'legend', 'tpl-nuvra', 50, hosted],
  'first-attend': ['attend', 'bronze', 'tpl-nuvra', 1, attended],
  'loyal-guest': ['attend', 'silver', 'bring-coffee', 10, attended],
  'never-miss': ['attend', 'gold', 'ui-calendar', 25, attended],
  'early-bird': ['attend', 'bronze', 'ui-timer', 5, evenings(({ firstToCome }) => firstToCome)],
  'best-dish': ['attend', 'silver', 'bring-tabbouleh', 3, 'Votes for the best dish'],
  'night-star': ['attend', 'gold', 'ui-sparkle', 5, 'Votes for the star of the night'],
  'tarneeb-player': ['games', 'silver', 'game-tarneeb', 50, played('tarneeb')],
  'tarneeb-master': ['games', 'legend', 'game-tarneeb', 250, played('tarneeb')],
  'trix-master': ['games', 'gold', 'game-trix', 20, played('trix', KINGDOMS)],
  'empty-hand': ['games', 'silver', 'game-shedding', 10, won('shedding', 'color-cards')],
  'domino-player': ['games', 'bronze', 'game-domino', 25, played('domino')],
  'six-six': ['games', 'bronze', 'game-ludo', 20, played('ludo')],
  notebook: ['games', 'silver', 'ui-cards', 20, played('scoreboard')],
  'read-them': ['games', 'bronze', 'game-who', 10, played('who')],
  challenger: ['games', 'silver', 'game-challenge', 15, 'Who played a challenge'],
  wise: ['games', 'silver', 'game-proverb', 30, played('proverb', PROVERB_ROUND)],
  'xo-pro': ['games', 'bronze', 'game-xo', 30, played('xo')],
  'elephant-memory': ['games', 'bronze', 'game-memory', 20, played('memory')],
  'fast-hand': ['games', 'silver', 'game-speed', 25, played('speed')],
  actor: ['games', 'bronze', 'game-charades', 15, played('charades')],
  'tried-all': ['games', 'gold', 'ui-dice', 17, ({ games }) => games.length],
  'first-online': ['online', 'bronze', 'ui-link', 1, evenings(({ online }) => online)],
  continents: ['online', 'gold', 'ui-language', 1, 'The countries of the guests'],
  'time-traveler': ['online', 'gold', 'ui-timer', 4, most(({ clocks }) => clocks)],
  'room-on-fire': ['online', 'silver', 'ui-chat', 200, most(({ reactions }) => reactions)],
  'four-weeks': ['streak', 'bronze', 'ui-calendar', 4, (life) => life.longestStrictStreak],
  'twelve-weeks': ['streak', 'silver', 'ui-calendar', 12, ({ longestStreak }) => longestStreak],
  'year-nights': ['streak', 'legend', 'ui-calendar', 52, ({ longestStreak }) => longestStreak],
  'daily-proverb': ['streak', 'gold', 'game-daily', 30, 'Who played the daily proverb'],
  'brought-friends': ['friends', 'silver', 'ui-people', 5, newcomers],
  photographer: ['friends', 'bronze', 'ui-share', 10, 'Who shared a memory'],
  'lifetime-partner': ['friends', 'gold', 'ui-cards', 50, ({ withPartner }) => withPartner],
  'heart-night': ['friends', 'silver', 'ui-sparkle', 100, 'To whom a reaction was sent'],
  'ramadan-nights': ['season', 'silver', 'tpl-ramadan', 5, ramadanEvenings],
  'eid-gathering': ['season', 'bronze', 'tpl-eid', 1, occasion('eid')],
  'new-year': ['season', 'bronze', 'tpl-newyear', 1, lastOfTheYear],
  'match-night': ['season', 'bronze', 'tpl-match', 3, occasion('match')],
  'grill-master': ['season', 'silver', 'tpl-bbq', 3, summerBarbecues],
};

export function badgesOf(life: PlayerStats): ProgressionBadge[] {
  return BADGE_IDS.map((id) => {
    const [family, tier, icon, target, count] = RULES[id];
    const told = typeof count === 'string';
    const progress = told ? null : count(life);
    return {
      id,
      family,
      tier,
      icon,
      target,
      progress,
      earned: progress !== null && progress >= target,
      needsData: told ? count : null,
    };
  });
}
