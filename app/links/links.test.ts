import config from '@/app.config';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { startGame } from '@/games/vote/rules';
import { parseDeepLink } from '@/platform/deep-link';

import { openLink } from './open-link';
import { INITIAL, type RootState } from '../root/state';

const ORIGIN = 'https://play.lumora.test';
const [HOST] = WEB_HOSTS;
const CODE = '0123456789AB';
const TOKEN = 'aB3_-'.repeat(8) + 'xyz';

test.each([
  [`https://${HOST}/en/s/abcd2345`, { kind: 'invite', code: 'ABCD2345' }],
  [`https://${HOST}/s/ABCD2345/`, { kind: 'invite', code: 'ABCD2345' }],
  [` ${ORIGIN}/h/${TOKEN} `, { kind: 'host', token: TOKEN }],
  [`lumora://ar/game/${CODE.toLowerCase()}?from=x#y`, { kind: 'game', code: CODE }],
  [`lumora-preview://challenge/${CODE.toLowerCase()}`, { kind: 'challenge', code: CODE }],
  [`${ORIGIN}/de/play/${CODE}`, { kind: 'challenge', code: CODE }],
  [`${ORIGIN}/challenge/${CODE}`, null],
  [`${ORIGIN}/s/ABCD2340`, null],
  [`${ORIGIN}/s/ABCD234`, null],
  [`${ORIGIN}/h/${TOKEN}x`, null],
  [`${ORIGIN}/en`, null],
  [`${ORIGIN}/s`, null],
  [`${ORIGIN}/en/s/ABCD2345/more`, null],
  [`${ORIGIN}/s/ABCD2345?utm=1`, null],
  [`https://me@${HOST}/s/ABCD2345`, null],
  [`https://elsewhere.test/s/ABCD2345`, null],
  [`http://${HOST}/s/ABCD2345`, null],
  ['not a link', null],
])('%s', (link, target) => expect(parseDeepLink(link, ORIGIN)).toEqual(target));

test('plain http is for a service at home only', () => {
  const invite = { kind: 'invite', code: 'ABCD2345' };
  for (const host of ['localhost', '127.0.0.1', '10.1.2.3', '192.168.1.4', '172.16.0.9']) {
    expect(parseDeepLink(`http://${host}:8787/s/ABCD2345`, `http://${host}:8787`)).toEqual(invite);
  }
  for (const host of ['172.32.0.9', '10.example.test']) {
    expect(parseDeepLink(`http://${host}/s/ABCD2345`, `http://${host}`)).toBeNull();
  }
});

describe('where a link leads', () => {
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
    [`${ORIGIN}/h/${TOKEN}`, {}, { screen: 'gatherings' }],
    [
      `${ORIGIN}/game/${CODE}`,
      { ...round, leaveTarget: 'games' },
      { screen: 'room', roomCodeToOpen: CODE, leaveTarget: null },
    ],
    [
      `${ORIGIN}/play/${CODE}`,
      table,
      { screen: 'challenge', challengeCode: CODE, roomCodeToOpen: null },
    ],
    [`${ORIGIN}/en/play/${CODE}?utm=1`, {}, { screen: 'challenge', challengeCode: CODE }],
    [CODE, {}, { screen: 'challenge', challengeCode: CODE }],
    ['https://elsewhere.test/', {}, INITIAL],
  ])('%s', (link, from, to) => {
    expect(openLink({ ...INITIAL, ...from }, link, ORIGIN)).toMatchObject(to);
  });
});

test('the phone hands the app its own pages, and leaves the others to the browser', () => {
  const { data } = config.android!.intentFilters![0];
  const places = Array.isArray(data) ? data : [data!];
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
  expect(links.filter((link) => !opensApp(link) || !parseDeepLink(link, ORIGIN))).toEqual([]);
  expect([`https://${HOST}/`, `https://${HOST}/en/privacy`].filter(opensApp)).toEqual([]);
});
