/*
 * Renders a card for each open game, in the order of the rows it is given, with a delete that
 * takes two taps. The first tap only stores the row's id in local state, which swaps that card's
 * buttons for a question; the second hands the id to the caller. Resuming and deleting are left to
 * the callbacks, so a card goes away only when the caller passes rows without it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { roundsCount } from '@/games/history/titles';
import { INK } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { GameHead } from './GameHead';
import type { OpenSheetRow } from './open-games';
import { SideLine } from './SideLine';
import { lastSavedTime } from './times';

type OpenGamesProps = {
  lang: Locale;
  open: readonly OpenSheetRow[];
  /** For games that stand below the new ones: the buttons that continue them are not red. */
  quiet?: boolean;
  /**
   * Disables the buttons that resume or delete. The one that keeps a game still works, since it
   * changes nothing but local state.
   */
  busy: boolean;
  onResume: (id: string) => void;
  onDelete: (id: string) => void;
};

/** Open games on this device, with buttons to continue or delete them. */
export function OpenGames({ lang, open, quiet, busy, onResume, onDelete }: OpenGamesProps) {
  const copy = scoreCopy[lang];
  // The initialiser runs only on the first render, so all cards, on every later render too,
  // measure "today" against the moment the list was mounted.
  const [now] = useState(() => new Date());
  // The id of the one card that asks, or null. A single id instead of a flag per card means that
  // tapping delete on a second card moves the question there and gives the first its normal
  // buttons back.
  const [confirmingDelete, setConfirmingDelete] = useState<string | null>(null);
  useTapGuard('harm', confirmingDelete);

  return (
    <View style={styles.list} testID="open-games">
      <SheetTitle lang={lang} size={20}>
        {copy.openTitle}
      </SheetTitle>
      {open.map(({ id, game, teams, status, rounds, updatedAt, sides }) => {
        // An ended game has no next round but still waits for its result to be confirmed, so its
        // card offers the result, and its line says that it ended instead of counting rounds.
        const isEnded = status === 'ended';
        const name = copy.games[game];
        const saved = fill(copy.lastSaved, { time: lastSavedTime(updatedAt, now, lang) });
        return (
          <SheetCard
            key={id}
            edge={confirmingDelete === id ? INK.coral : INK.mint}
            testID={`open-game-${id}`}
          >
            <GameHead
              game={game}
              lang={lang}
              line={`${isEnded ? copy.openEnded : roundsCount(rounds, lang)} · ${saved}`}
              title={teams ? `${name} · ${copy.teams}` : name}
            />
            {sides.slice(0, 4).map((side, index) => (
              <SideLine key={index} lang={lang} side={side} />
            ))}
            {confirmingDelete === id ? (
              <>
                <SheetText lang={lang} size={15} tone="coral">
                  {fill(copy.openDeleteSure, { game: name })}
                </SheetText>
                <SheetButton
                  disabled={busy}
                  kind="danger"
                  label={copy.openDelete}
                  lang={lang}
                  onPress={() => {
                    // Closes the question before telling the caller, so a row that stays in the
                    // list shows its normal buttons again.
                    setConfirmingDelete(null);
                    onDelete(id);
                  }}
                  testID={`open-delete-yes-${id}`}
                />
                <SheetButton
                  compact
                  kind="quiet"
                  label={copy.openKeep}
                  lang={lang}
                  onPress={() => setConfirmingDelete(null)}
                  testID={`open-delete-no-${id}`}
                />
              </>
            ) : (
              <>
                <SheetButton
                  disabled={busy}
                  kind={quiet ? 'secondary' : 'primary'}
                  label={isEnded ? copy.seeResult : copy.resume}
                  lang={lang}
                  onPress={() => onResume(id)}
                  testID={`open-resume-${id}`}
                />
                <SheetButton
                  compact
                  disabled={busy}
                  kind="quiet"
                  label={copy.openDelete}
                  lang={lang}
                  onPress={() => setConfirmingDelete(id)}
                  testID={`open-delete-${id}`}
                />
              </>
            )}
          </SheetCard>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 12 } });
