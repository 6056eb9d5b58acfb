import type { ReactNode } from 'react';

import type { Locale } from '@/contracts/locales';
import { Centered, CenteredPage } from '@/games/kit/Centered';
import { type ExitAction, ExitActions } from '@/games/kit/ExitActions';
import { GamePage } from '@/games/kit/GamePage';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import { Paragraph } from '@/packages/ui/kit';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';

import type { SessionWords } from './copy';
import { failureText } from './failures';
import type { LocalGame, LocalGameState } from './local-game';
import type { LocalSession } from './local-session';

type SavedGameProps<Saved extends object, Session extends LocalSession<Saved>> = {
  /** The start of the buttons' test IDs. */
  id: string;
  lang: Locale;
  game: LocalGame<Saved, Session>;
  state: LocalGameState<Saved>;
  /** The shared texts, some of them replaced by the game's own. */
  words: SessionWords & { namesError?: string; stale?: string };
  icon: ReactNode;
  /**
   * Shown with the question whether to resume the game: the players and, in some games, their
   * scores.
   */
  summary: ReactNode;
  /** Whether the saved game has ended, so that there is nothing to resume. */
  over?: boolean;
  /** Called when the page has changed so much that it should be shown from its top. */
  onStep?: () => void;
  /** Missing while the players are asked whether to leave. */
  onExit?: () => void;
  /** Further buttons beside the one that leaves, shown only while `children` are shown. */
  ways?: readonly ExitAction[];
  /** The setup, the game or its end. */
  children: ReactNode;
};

type AnyGame = Pick<
  SavedGameProps<object, LocalSession<object>>,
  'id' | 'state' | 'over' | 'words' | 'ways'
> & { game: { askToDiscard: (discarding: boolean) => void } };

/**
 * The frame of a game that is saved on this device. It asks whether to resume the game, and whether
 * to discard it.
 */
export function SavedGame<Saved extends object, Session extends LocalSession<Saved>>(
  props: SavedGameProps<Saved, Session>,
) {
  const { id, lang, game, state, words, onStep, onExit } = props;
  const { loading, busy, stepFailure, loadFailure, writeFailed } = state;
  const rtl = isRtl(lang);
  const retry = async () => {
    if (await game.run((session) => session.retry())) onStep?.();
  };
  const discard = async () => {
    if (await game.run((session) => session.discard())) onStep?.();
  };
  return (
    <GamePage>
      <Body {...props} />
      {stepFailure !== null && (
        <GameText error rtl={rtl}>
          {textOf(words, stepFailure, loadFailure !== null, lang)}
        </GameText>
      )}
      {writeFailed && (
        <GameButton disabled={busy} onPress={() => void retry()} testID={`${id}-retry`}>
          {words.retry}
        </GameButton>
      )}
      <ExitActions
        lang={lang}
        actions={[
          ...waysBeside(props),
          ...(!loading && onExit
            ? [{ label: partyCopy[lang].back, onPress: onExit, disabled: busy }]
            : []),
        ]}
      />
      <DeleteDialog
        busy={busy}
        cancel={words.cancel}
        confirm={words.discard}
        lang={lang}
        onClose={() => game.askToDiscard(false)}
        onConfirm={() => void discard()}
        question={words.discardTitle}
        testID={`${id}-confirm-discard`}
        visible={state.discarding}
      >
        <Paragraph lang={lang}>{words.discardNote}</Paragraph>
      </DeleteDialog>
    </GamePage>
  );
}

const asksToResume = ({ state, over }: Pick<AnyGame, 'state' | 'over'>): boolean =>
  state.resuming && state.saved !== null && !over;

/** Describes the button that discards the saved game. */
export function discardAction(
  id: string,
  words: SessionWords,
  { busy }: LocalGameState<object>,
  onPress: () => void,
): ExitAction {
  return { label: words.discard, onPress, disabled: busy, deletes: true, testID: `${id}-discard` };
}

function waysBeside(props: AnyGame): readonly ExitAction[] {
  const { id, game, state, words, ways = [] } = props;
  if (state.loading) return [];
  const discard = discardAction(id, words, state, () => game.askToDiscard(true));
  if (state.loadFailure !== null) return state.opened ? [discard] : [];
  return asksToResume(props) ? [discard] : ways;
}

function textOf(
  words: SavedGameProps<object, LocalSession<object>>['words'],
  code: string,
  loadFailed: boolean,
  lang: Locale,
): string {
  const key = failureText(code, loadFailed);
  if (key === 'namesError') return words.namesError ?? partyCopy[lang].namesError;
  return words[key] ?? words.writeFailed;
}

function Body<Saved extends object, Session extends LocalSession<Saved>>({
  id,
  lang,
  game,
  state,
  words,
  icon,
  summary,
  over = false,
  onStep,
  children,
}: SavedGameProps<Saved, Session>) {
  const { loading, loadFailure, busy, writeFailed } = state;
  const rtl = isRtl(lang);
  if (loading) return <GameText rtl={rtl}>{words.loading}</GameText>;
  if (loadFailure !== null) {
    return (
      <>
        <GameText error rtl={rtl}>
          {textOf(words, loadFailure, true, lang)}
        </GameText>
        <GameButton disabled={busy} onPress={() => game.reload()}>
          {words.retry}
        </GameButton>
        {loadFailure === 'storage_unavailable' && (
          <GameButton disabled={busy} onPress={() => game.playUnsaved()} secondary>
            {scoreCopy[lang].playUnsaved}
          </GameButton>
        )}
      </>
    );
  }
  if (asksToResume({ state, over })) {
    return (
      <>
        <CenteredPage wide>
          <GamePanel>
            <Centered>
              {icon}
              <GameText center title>
                {words.title}
              </GameText>
              <GameText center>{words.device}</GameText>
            </Centered>
          </GamePanel>
          {summary}
        </CenteredPage>
        <GameButton
          disabled={busy || writeFailed}
          onPress={() => {
            game.resume();
            onStep?.();
          }}
          testID={`${id}-resume`}
        >
          {words.resume}
        </GameButton>
      </>
    );
  }
  return <>{children}</>;
}

type SavingLineProps = { lang: Locale; words: SessionWords; state: LocalGameState<object> };

/** Tells the players whether their last move is saved. */
export function SavingLine({ lang, words, state: { busy, writeFailed } }: SavingLineProps) {
  return (
    <GameText center rtl={isRtl(lang)} small>
      {busy ? words.saving : writeFailed ? words.writeFailed : words.saved}
    </GameText>
  );
}
