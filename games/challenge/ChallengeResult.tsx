/*
 * Shows the podium and the review of a finished challenge, and stores the result on the device.
 * The result is built once on mounting, and an effect hands it to `keep`, whose answer decides
 * between the "saved" text and a button to save. That button calls `keep` again, this time as an
 * explicit wish of the user. The share sheet works from the same result.
 */
import { useEffect, useState } from 'react';

import type { ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import { tryResultShareData } from '@/contracts/share-data';
import { openGameHistory, readGameHistory, saveGameResult } from '@/games/history/game-history';
import { keepOnce } from '@/games/history/keep-once';
import { useKeptText } from '@/games/history/use-kept-text';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import { shareCopy } from '@/games/share/copy';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import { Action, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { colon, isolate } from '@/packages/ui/text';

import { challengeCopy } from './copy';

/**
 * `scores` has to be in the order of `view.players`, because the two are joined by index.
 */
type ChallengeResultProps = { view: ChallengeView; scores: number[]; lang: Locale };

/**
 * The record under this key is separate from the history itself, so clearing the history does not
 * make a result count as new.
 */
const KEPT_KEY = 'challenge.kept.v1';

/**
 * Saves the result and returns whether the history contains it. A result that the user has deleted
 * from the history is saved again only if `asked`.
 */
async function keep(result: GameResult, asked: boolean): Promise<boolean> {
  // `keepOnce` tells whether the result was new. If it was not, only an explicit wish writes it
  // again. The answer is then read from the history, so a result that was deleted earlier gives
  // false.
  try {
    const store = await openGameHistory();
    const isNew = await keepOnce(store, KEPT_KEY, result, saveGameResult);
    if (asked && !isNew) await saveGameResult(store, result);
    return (await readGameHistory(store)).some(({ id }) => id === result.id);
  } catch {
    // A failure of the storage looks like a result that is not kept, which leaves the save button
    // on screen for another try.
    return false;
  }
}

/** Shows how the challenge ended, and saves the result in the history at once. */
export function ChallengeResult({ view, scores, lang }: ChallengeResultProps) {
  const words = challengeCopy[lang];
  const { code, selfId, players, locale, review = [] } = view;
  // The initialiser runs only on mounting, so `finishedAt` and the object stay the same over later
  // renders. The code serves as id, which lets a later visit recognise the same result.
  const [result] = useState<GameResult>(() => ({
    id: code,
    game: 'challenge',
    selfId,
    finishedAt: new Date().toISOString(),
    players: players.map((player, index) => ({ ...player, score: scores[index]! })),
  }));
  const [kept, setKept] = useState(false);
  const [sharing, setSharing] = useState(false);
  const shared = tryResultShareData(result);
  const saved = useKeptText(lang, words.saved);

  // `void` keeps the promise from becoming the return value of the effect, where React expects a
  // cleanup function or nothing.
  useEffect(() => void keep(result, false).then(setKept), [result]);

  // In the review, `answers[index]` is the option chosen by the player in that seat. With
  // `answers` of `[0, 3]`, the first player gets the text of option 0 and the second that of
  // option 3.
  return (
    <>
      <Heading lang={lang}>{words.result}</Heading>
      <ResultsPodium lang={lang} players={result.players} />
      <Action icon="ui-trophy" lang={lang} onPress={() => setSharing(true)}>
        {shareCopy[lang].results}
      </Action>
      {kept ? (
        <Paragraph lang={lang}>{saved}</Paragraph>
      ) : (
        <Action
          icon="ui-trophy"
          lang={lang}
          onPress={() => void keep(result, true).then(setKept)}
          secondary
        >
          {words.saveResult}
        </Action>
      )}
      <Heading lang={lang} small>
        {words.review}
      </Heading>
      {review.map(({ prompt, options, correct, answers }) => (
        <Panel key={prompt}>
          <Heading lang={locale} small>
            {prompt}
          </Heading>
          <Paragraph accent lang={locale}>
            {`${words.correct}${colon(locale)}${isolate(options[correct]!)}`}
          </Paragraph>
          {players.map(({ id, name }, index) => (
            <Paragraph key={id} lang={locale}>
              {`${isolate(name)}${colon(locale)}${isolate(options[answers[index]!]!)}`}
            </Paragraph>
          ))}
        </Panel>
      ))}
      {shared && (
        <ShareCardSheet
          data={shared}
          lang={lang}
          onClose={() => setSharing(false)}
          visible={sharing}
        />
      )}
    </>
  );
}
