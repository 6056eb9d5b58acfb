/*
 * Checks links at three levels: the state that `openLink` returns, the hosts that the app's
 * configuration hands to Android, and the agreement of that configuration with `parseDeepLink`.
 * Each case of the table lays a few fields over `INITIAL`, follows one link and compares the
 * result with the fields it names. The two tests after it read the first intent filter, once from
 * a configuration loaded afresh under another origin and once from the imported one.
 */
import { INITIAL, type RootState } from '@/app/root/state';
import config from '@/app.config';
import { parseDeepLink } from '@/contracts/links';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { startGame } from '@/games/vote/rules';

import { openLink } from './open-link';

const ORIGIN = 'https://play.lumora.test';
const [HOST] = WEB_HOSTS;
const CODE = '0123456789AB';
/**
 * Five characters taken eight times and three more make 43, with both "_" and "-" among them.
 */
const TOKEN = 'aB3_-'.repeat(8) + 'xyz';

describe('where a link leads', () => {
  // A player at a table that was joined at once. The cases with it show which of these fields a
  // new link must reset, and that an incomplete link leaves all three alone.
  const table: Partial<RootState> = {
    screen: 'room',
    roomCodeToOpen: 'FFFFFFFFFFFF',
    joinNow: true,
  };
  const vote = startGame(['Lina', 'Omar', 'Sama'], 2);
  const round: Partial<RootState> = { screen: 'round', voteRound: vote };

  test.each<[string, Partial<RootState>, Partial<RootState>]>([
    [
      `${ORIGIN}/s/ABCD2345`,
      { soloTable: true },
      { screen: 'home', autoJoin: 'ABCD2345', soloTable: false },
    ],
    [`${ORIGIN}/s/ABCD2345`, table, { screen: 'home', roomCodeToOpen: null, joinNow: false }],
    [`${ORIGIN}/s/ABCD2345`, round, { screen: 'round', leaveTarget: 'home', autoJoin: 'ABCD2345' }],
    // Following the link answers the question whether to leave the game.
    [
      `${ORIGIN}/s/ABCD2345`,
      { screen: 'ludo', leaveTarget: 'games' },
      { screen: 'home', leaveTarget: null },
    ],
    [`${ORIGIN}/h/${TOKEN}`, {}, { screen: 'gatherings' }],
    [
      `${ORIGIN}/game/${CODE}`,
      { ...round, leaveTarget: 'games' },
      { screen: 'room', roomCodeToOpen: CODE, leaveTarget: null },
    ],
    // The player joined the previous table at once, but must still be asked about this one.
    [`${ORIGIN}/game/${CODE}`, table, { screen: 'room', roomCodeToOpen: CODE, joinNow: false }],
    [
      `${ORIGIN}/play/${CODE}`,
      table,
      { screen: 'challenge', challengeCode: CODE, roomCodeToOpen: null },
    ],
    [`${ORIGIN}/en/play/${CODE}?utm=1`, {}, { screen: 'challenge', challengeCode: CODE }],
    [CODE, {}, { screen: 'challenge', challengeCode: CODE }],
    // Messengers add parameters to links.
    [`${ORIGIN}/s/ABCD2345?fbclid=Iw4R`, {}, { screen: 'home', autoJoin: 'ABCD2345' }],
    [`${ORIGIN}/s/ABCD2345#x`, {}, { screen: 'home', autoJoin: 'ABCD2345' }],
    [`${ORIGIN}/h/${TOKEN}?fbclid=Iw4R`, {}, { screen: 'gatherings' }],
    [`${ORIGIN}/en/game/${CODE}?utm_source=a#x`, {}, { screen: 'room', roomCodeToOpen: CODE }],
    // Home says that a part of the link is missing, unless that would end a game or a plan.
    [
      `${ORIGIN}/s/57FLW5`,
      { screen: 'invite' },
      { screen: 'home', autoJoin: `${ORIGIN}/s/57FLW5` },
    ],
    [`${ORIGIN}/s/57FLW5`, round, { ...round, leaveTarget: null }],
    [`${ORIGIN}/s/57FLW5`, table, table],
    [`${ORIGIN}/s/57FLW5`, { screen: 'create' }, { screen: 'create', autoJoin: null }],
    [`${ORIGIN}/fr/s/?fbclid=Iw4R`, {}, { autoJoin: `${ORIGIN}/fr/s/?fbclid=Iw4R` }],
    ['https://elsewhere.test/s/57FLW5', {}, INITIAL],
    [`https://elsewhere.test/s/ABCD2345?fbclid=Iw4R`, {}, INITIAL],
    ['https://elsewhere.test/', {}, INITIAL],
  ])('%s', (link, from, to) => {
    // Where the expected state is `INITIAL` itself, its fields are all compared, so a link of
    // another site must change none of them.
    expect(openLink({ ...INITIAL, ...from }, link, ORIGIN)).toMatchObject(to);
  });
});

test('an app built for a family’s own service opens only the links of that service', () => {
  const before = process.env;
  // The variable must be set before the configuration is required, and the module registry must be
  // isolated; otherwise `require` would return the copy already loaded for the import above.
  process.env = { ...before, LUMORA_ORIGIN: 'https://lumora.family.test' };
  jest.isolateModules(() => {
    const { data } = require('@/app.config').default.android.intentFilters[0];
    // An entry without a host, such as one with only a path prefix, becomes an empty list, which
    // `flatMap` drops.
    const hosts = data.flatMap(({ host }: { host?: string }) => host ?? []);
    expect(hosts).toEqual(['lumora.family.test']);
  });
  process.env = before;
});

test('the phone hands the app its own pages, and leaves the others to the browser', () => {
  const { data } = config.android!.intentFilters![0];
  const places = Array.isArray(data) ? data : [data!];
  // Android combines the entries of one filter, so the host may match in one entry and the path
  // prefix in another. That is why there are two separate searches.
  const opensApp = (link: string) => {
    const url = new URL(link);
    return (
      places.some(({ host }) => host === url.hostname) &&
      places.some(({ pathPrefix }) => pathPrefix && url.pathname.startsWith(pathPrefix))
    );
  };
  const pages = ['s/ABCD2345', `h/${TOKEN}`, `game/${CODE}`, `play/${CODE}`];
  const links = WEB_HOSTS.flatMap((host) =>
    pages.flatMap((page) => [`https://${host}/${page}`, `https://${host}/fr/${page}`]),
  );
  // Per host there are eight links, four pages with and without "/fr", and one of them,
  // "/fr/s/ABCD2345", is expected to stay in the browser. The parser must still accept it.
  const forBrowser = links.filter((link) => link.includes('/fr/s/'));
  expect(links.filter((link) => !opensApp(link))).toEqual(forBrowser);
  expect(links.filter((link) => !parseDeepLink(link, ORIGIN))).toEqual([]);
  expect([`https://${HOST}/`, `https://${HOST}/en/privacy`].filter(opensApp)).toEqual([]);
});
