/*
 * Draws one page of the board's menu at a time, chosen by the `menu` prop. The pages hold no
 * choice of their own: a button asks the parent through `setMenu` for another page, or passes null
 * to close the menu, and the next render shows the result. The typed names are the one piece of
 * state kept here, above the pages, so they survive a visit to another page while this component
 * stays mounted. Starting a new game, ending early and renaming are all left to callbacks from the
 * parent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { INK, rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText } from '@/games/kit/notebook';
import type { BoardMenuProps } from '@/scorebook/board/board-props';
import { restoreEntry } from '@/scorebook/engine/entry/entry';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { NamesPage, type TypedNames } from './NamesPage';
import { RulesPage } from './RulesPage';

/** The board's menu, for what is seldom needed during a game. */
export function BoardMenu(props: BoardMenuProps) {
  // The names typed on the names page. They are discarded when the menu is closed.
  const [names, setNames] = useState(() => namesOf(props.sheet));
  switch (props.menu) {
    case 'menu':
      return <MainPage {...props} />;
    case 'names':
      return <NamesPage {...props} names={names} onNames={setNames} />;
    case 'rules':
      return <RulesPage {...props} />;
    case 'end':
      return <EndPage {...props} />;
  }
}

/**
 * Copies the sheet's names into editable text, players keyed by id and teams by index. A missing
 * team, or a team without a name of its own, becomes an empty string, because a text field needs a
 * string; the names page turns an empty team name back into null when it saves. The copy is taken
 * once, on mounting, so later changes to the sheet do not overwrite what is being typed.
 */
const namesOf = ({ players, teams }: ScoreSheet): TypedNames => ({
  players: Object.fromEntries(players.map(({ id, name }) => [id, name])),
  teams: [teams?.[0].name ?? '', teams?.[1].name ?? ''],
});

function MainPage({ lang, sheet, setMenu, onNewGame }: BoardMenuProps) {
  const copy = scoreCopy[lang];
  // Ending early needs at least one scored round and nothing pending. With no scored rounds, or
  // while `pending` is set, the button is left out rather than disabled.
  const mayEnd = sheet.rounds.some(isScored) && !sheet.pending;
  const page = { compact: true, kind: 'secondary', lang } as const;
  return (
    <SheetCard testID="board-menu-panel">
      <SheetButton
        {...page}
        label={copy.names}
        onPress={() => setMenu('names')}
        testID="menu-names-open"
      />
      <SheetButton
        {...page}
        label={copy.rulesMenu}
        onPress={() => setMenu('rules')}
        testID="menu-rules-open"
      />
      {mayEnd && (
        <SheetButton
          {...page}
          label={copy.endHere}
          onPress={() => setMenu('end')}
          testID="menu-end-open"
        />
      )}
      <SheetButton
        {...page}
        kind="danger"
        label={copy.newGame}
        onPress={() => {
          setMenu(null);
          onNewGame();
        }}
        testID="menu-new"
      />
    </SheetCard>
  );
}

function EndPage({ lang, sheet, undone, busy, setMenu, onRecord, onEndEarly }: BoardMenuProps) {
  const copy = scoreCopy[lang];
  // A non-null entry means that the draft holds a round already begun, which the players can go
  // back to with the continue button.
  const isBegun = restoreEntry(sheet, sheet.draft) !== null;
  // The warning appears for a begun round and also for an undone round that was scored, since
  // neither would count in the final result. The number it shows is one past the scored rounds:
  // with three scored, it names round 4. Only a begun round gets the continue button.
  const isMissing = isBegun || undone.some(({ round }) => isScored(round));
  return (
    <SheetCard edge={INK.coral} testID="menu-end">
      <SheetText lang={lang} size={16} tone="cream">
        {copy.endSure}
      </SheetText>
      {isMissing && (
        <SheetText lang={lang} size={16} testID="end-without" tone="coral">
          {fill(copy.endWithout, { n: sheet.rounds.filter(isScored).length + 1 })}
        </SheetText>
      )}
      {isBegun && (
        <SheetButton
          compact
          label={copy.continueRound}
          lang={lang}
          onPress={onRecord}
          testID="end-continue"
        />
      )}
      <View style={[styles.choice, rowOf(lang)]}>
        <SheetButton
          compact
          disabled={busy}
          label={copy.endYes}
          lang={lang}
          onPress={() => {
            // The confirmation closes before the game is ended, so it does not stay open over the
            // result.
            setMenu(null);
            onEndEarly();
          }}
          testID="end-yes"
        />
        <SheetButton
          compact
          kind="quiet"
          label={copy.back}
          lang={lang}
          onPress={() => setMenu(null)}
          testID="end-back"
        />
      </View>
    </SheetCard>
  );
}

const styles = StyleSheet.create({ choice: { flexWrap: 'wrap', gap: 8 } });
