/*
 * Draws each kind of poster that can be shared, in its tall and its other format, and then the
 * podium of a finished game. Sample games and evenings are turned into poster data by the same
 * contract functions for every language. A button below each pair puts its data into state, which
 * opens the real share sheet with it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { eachLocale, type Locale } from '@/contracts/locales';
import { type GameResult, type ResultPlayer } from '@/contracts/results';
import { invitationShareData, resultShareData } from '@/contracts/share-data';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import { Poster } from '@/games/share/Poster';
import type { ShareData } from '@/games/share/share-data';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import { Action } from '@/packages/ui/kit';
import { settings } from '@/platform/settings';

import { SampleGroup } from './SampleGroup';

/**
 * Arabic has names in its own script, and the other languages share the Latin ones. Each list has
 * eight names, as many as there are scores in `result`.
 */
const names = eachLocale((lang) =>
  lang === 'ar'
    ? ['ليلى', 'أبو عمر الدمشقي', 'رامي', 'سلمى', 'خالد', 'نور', 'هالة', 'يزن']
    : ['Leila', 'Grandfather Maximilian', 'Rami', 'Salma', 'Khaled', 'Noor', 'Hala', 'Yazan'],
);

/**
 * Keeps the length of a UUID for the numbers 0 to 9 only.
 */
const uuid = (n: number) => `a0000000-0000-4000-8000-00000000000${n}`;

/**
 * Makes a finished game of the first `count` names, eight at most. The first player is the viewer,
 * and the fourth is a bot, so a smaller count has none.
 */
function result(lang: Locale, count: number, more: Partial<GameResult> = {}): GameResult {
  // The scores hold a tie for first place, a zero and a negative number. Avatars go up in fives
  // from 3, so the first three players get 3, 8 and 13.
  const players = names[lang].slice(0, count).map((name, index): ResultPlayer => ({
    id: uuid(index),
    name,
    avatarId: 5 * index + 3,
    score: [42, 42, 31, 12, 9, 4, 0, -7][index],
    bot: index === 3,
  }));
  // A fixed time, so that the posters look the same on every day.
  const finishedAt = '2026-03-05T19:30:00.000Z';
  // `more` is spread last, which lets a caller replace the game or the players.
  return { id: '0123456789AB', game: 'ludo', finishedAt, selfId: uuid(0), players, ...more };
}

/**
 * Four players in two teams: seats 0 and 2 have 48 points, and seats 1 and 3 have 61. The viewer
 * in seat 0 is therefore on the side with fewer points.
 */
function teams(lang: Locale): GameResult {
  const players = result(lang, 4).players.map((player, seat) => ({
    ...player,
    team: (seat % 2) as 0 | 1,
    score: seat % 2 ? 61 : 48,
  }));
  // Builds the result a second time, now with the players from above in place of the default ones.
  return result(lang, 4, { game: 'tarneeb', players });
}

/**
 * The keys name the groups and appear in the button texts, as in "Share invite".
 */
function posters(lang: Locale): Record<string, ShareData> {
  const arabic = lang === 'ar';
  // Shared by the invitations and the memories. `online` is spread after it and so replaces its
  // time zone: the same instant is 09:30 in Los Angeles.
  const evening = {
    name: arabic ? 'سهرة ورق عند بيت أبو عمر' : 'Kartenabend bei Familie Abu Omar',
    startsAt: '2026-03-05T17:30:00.000Z',
    timezone: 'Asia/Amman',
  };
  // Has the longest text for its time: that of a zone without a city that the app knows.
  const online = { timezone: 'America/Los_Angeles', placeKind: 'online', city: 'Online' } as const;
  // Uses the avatar formula of `result`, so a name has the same face on all posters. The star is
  // the second one, with avatar 8. In `pair`, `slice(1, 3)` adds the third as well, and the star
  // still carries the name of the second.
  const faces = names[lang].map((name, index) => ({ name, avatarId: 5 * index + 3 }));
  return {
    invite: invitationShareData(
      { ...evening, template: 'cards', city: arabic ? 'عمّان' : 'Amman', code: 'ABCD2345' },
      settings.webOrigin,
    ),
    online: invitationShareData(
      { ...evening, ...online, template: 'cards', code: 'ABCD2345' },
      settings.webOrigin,
    ),
    result: resultShareData(result(lang, 8)),
    teams: resultShareData(teams(lang)),
    memory: { kind: 'memory', ...evening, faces, star: { ...faces[1], wins: 3 }, games: 5 },
    pair: {
      kind: 'memory',
      ...evening,
      faces,
      games: 5,
      star: { ...faces[1], wins: 3, faces: faces.slice(1, 3) },
    },
  };
}

export function ShareKit({ lang }: { lang: Locale }) {
  // Null means that no sheet is open. Closing sets it back to null, which unmounts the sheet, so
  // the next poster starts with a fresh one.
  const [shared, setShared] = useState<ShareData | null>(null);
  return (
    <>
      {Object.entries(posters(lang)).map(([kind, data]) => (
        <SampleGroup key={kind} name={kind}>
          <View style={styles.row}>
            <Poster data={data} lang={lang} story width={160} />
            <Poster data={data} lang={lang} story={false} width={150} />
          </View>
          <Action onPress={() => setShared(data)}>{`Share ${kind}`}</Action>
        </SampleGroup>
      ))}
      <SampleGroup name="podium">
        <ResultsPodium lang={lang} players={result(lang, 5).players} />
        <ResultsPodium lang={lang} players={teams(lang).players} />
      </SampleGroup>
      {shared && (
        <ShareCardSheet data={shared} lang={lang} onClose={() => setShared(null)} visible />
      )}
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 } });
