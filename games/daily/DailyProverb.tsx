/*
 * Connects a `DailyGame` to the screen. The game holds the stored guesses and the state of reading
 * and storing, while the component keeps only the typed word and the outcome of sharing. Mounting
 * starts a read; after that the page shows the grid with either the guess field or the end of the
 * game. A guess goes to the game, whose changed state then renders the page again.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { GamePage } from '@/games/kit/GamePage';
import { GameButton, GameCard, GameInput, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { colon, isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';
import { shareText, type Sharing } from '@/platform/share-text';
import { savedText } from '@/words/saved-text';
import { shareFailed } from '@/words/share-failed';

import { dailyCopy, shareCopied } from './copy';
import { DailyGame } from './daily-game';
import { GuessGrid } from './GuessGrid';
import { DAILY_GUESSES, dailyDone, dailyShareText, dayKey, isWon, lettersOf } from './rules';

/**
 * Handed to the game as a function, so the store is opened when guesses are read or stored and not
 * when the component renders.
 */
const openStore = () => privateStore('daily-proverb');

/** The proverb of the day: the player has four guesses to find its missing word. */
export function DailyProverb({ lang, onExit }: { lang: Locale; onExit: () => void }) {
  // Created only once, so that a puzzle that is open at midnight does not change.
  const [game] = useState(() => new DailyGame(lang, dayKey(), openStore));
  const { record, loaded, busy, failure } = useObservable(game);
  const [typed, setTyped] = useState('');
  const [sharing, setSharing] = useState<Sharing | 'failed'>();
  // `void` makes the effect return nothing, since React would take a returned value for a cleanup
  // function. `load` turns its own failures into state, so no rejection is lost here.
  useEffect(() => void game.load(), [game]);
  useTapGuard('repeat', record.guesses.length);

  // `busy` is also true while a guess is being stored, but `loaded` then stays true. Only a read
  // counts as loading: it hides the grid and leaves the back button enabled, whereas storing a
  // guess disables that button.
  const loading = busy && !loaded;
  const words = dailyCopy[lang];
  const rtl = isRtl(lang);
  const { prompt, answer } = game.puzzle;
  const { length } = lettersOf(answer);
  const won = isWon(record, answer);

  // Both the button and the return key lead here. The return key still works while the button is
  // disabled, but `game.guess` itself refuses a second guess while it is busy.
  const submit = async () => {
    if (await game.guess(typed)) setTyped('');
  };
  const share = async () => {
    // Clears the previous outcome, so that an old notice does not stand beside a new attempt.
    setSharing(undefined);
    const message = dailyShareText(words.title, record, answer);
    // A rejection becomes the value "failed", which the error line at the foot of the page shows.
    setSharing(await shareText(message).catch(() => 'failed' as const));
  };

  const end = (
    <>
      <View style={{ alignItems: 'center' }}>
        <ArtIcon name={won ? 'ui-trophy' : 'game-daily'} size={84} />
      </View>
      <GameText center title>
        {won ? words.won : words.lost}
      </GameText>
      <GameText center>
        {`${words.answer}${colon(lang)}${answer} · ${record.guesses.length}/${DAILY_GUESSES} ${words.attempts}`}
      </GameText>
      <GameText center>{words.tomorrow}</GameText>
      <GameButton onPress={() => void share()} secondary>
        {words.share}
      </GameButton>
      <LiveRegion answer>
        {sharing === 'copied' && <GameText center>{shareCopied[lang]}</GameText>}
      </LiveRegion>
    </>
  );
  const guess = (
    <>
      <GameInput
        label={`${words.guess} · ${length}`}
        maxLength={30}
        onChangeText={setTyped}
        returnKey={{ returnKeyType: 'done', onSubmitEditing: () => void submit() }}
        rtl={rtl}
        value={typed}
      />
      <GameButton disabled={busy} onPress={() => void submit()}>
        {words.submit}
      </GameButton>
    </>
  );

  // A failure of the game takes precedence over a failed share in the error line. Retrying reads
  // the guesses again and hides the field meanwhile, but the typed word survives because it is
  // kept in this component.
  return (
    <GamePage>
      <View>
        <GameText rtl={rtl} title>
          {words.title}
        </GameText>
        <GameText rtl={rtl}>{`${record.day} · ${savedText(lang, words.local)}`}</GameText>
      </View>
      <GameCard icon="game-daily" label={`${words.intro} · ${length}`} title={prompt} />
      {loading && <GameText rtl={rtl}>{words.loading}</GameText>}
      {loaded && (
        <>
          <GuessGrid answer={answer} guesses={record.guesses} lang={lang} />
          <GameText center small>
            {words.legend}
          </GameText>
          {dailyDone(record, answer) ? end : guess}
        </>
      )}
      {(failure || sharing === 'failed') && (
        <GameText error rtl={rtl}>
          {failure ? words[failure] : shareFailed[lang]}
        </GameText>
      )}
      {failure === 'error' && (
        <GameButton onPress={() => void game.load()} secondary>
          {words.retry}
        </GameButton>
      )}
      <ExitActions
        lang={lang}
        actions={[{ label: words.back, onPress: onExit, disabled: busy && !loading }]}
      />
    </GamePage>
  );
}
