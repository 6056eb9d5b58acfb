/*
 * Offers the ways out of a challenge and puts a question before the one that closes it. The first
 * tap on the close button only sets `asking`, which swaps that button for a panel, and the button
 * in the panel calls `game.close`.
 */
import { useState } from 'react';

import type { ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { Action, Panel, Paragraph } from '@/packages/ui/kit';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useObservable } from '@/platform/observable';

import type { ChallengeGame } from './challenge-game';
import { challengeCopy } from './copy';

type ChallengeActionsProps = { game: ChallengeGame; view: ChallengeView; lang: Locale };

/**
 * The buttons below a challenge: its creator can close it while it is active, and both players can
 * start a new one.
 */
export function ChallengeActions({ game, view, lang }: ChallengeActionsProps) {
  // Both the first button and the one that confirms use `words.close`, but they are not on screen
  // together.
  const words = challengeCopy[lang];
  const { busy, pending } = useObservable(game);
  const [asking, setAsking] = useState(false);
  useTapGuard('harm', asking);
  // Once the phase is no longer `active`, this turns false and removes the panel as well, even if
  // `asking` is still true.
  const closes = view.phase === 'active' && view.hostId === view.selfId;
  // Closing has to wait while an earlier action is pending. Cancelling is possible at any time, as
  // it only changes local state.
  const disabled = busy || pending;
  return (
    <>
      {closes && asking && (
        <Panel>
          <Paragraph lang={lang}>{words.closeAsk}</Paragraph>
          <Action disabled={disabled} lang={lang} onPress={() => void game.close()}>
            {words.close}
          </Action>
          <Action lang={lang} onPress={() => setAsking(false)} secondary>
            {words.cancel}
          </Action>
        </Panel>
      )}
      <ExitActions
        lang={lang}
        actions={[
          ...(closes && !asking
            ? [{ label: words.close, onPress: () => setAsking(true), disabled, deletes: true }]
            : []),
          {
            label: words.new,
            icon: 'tpl-nuvra',
            // Blocked by `busy` alone, so a player whose last action is still pending can leave
            // for another challenge.
            onPress: () => game.leaveForAnother(),
            disabled: busy,
          },
        ]}
      />
    </>
  );
}
