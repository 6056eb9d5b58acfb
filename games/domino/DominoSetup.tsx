/*
 * Leads through the setup of a match, one step at a time. The draft belongs to the parent: each
 * step receives it and reports a changed copy through `onChange`, and the step stored in it
 * decides which page is drawn. Solo play goes from the mode to the players and starts there, while
 * pairs go on to the teams page. The only state kept here is whether the player has already tried
 * to go on.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GameRoster } from '@/games/kit/GameRoster';
import { INK, rowOf } from '@/games/kit/ink';
import { MiniTable } from '@/games/kit/MiniTable';
import { ModePill, SheetAlert, SheetButton, SheetText, SheetTitle } from '@/games/kit/notebook';
import { RulesText } from '@/games/kit/RulesText';
import { ArtIcon } from '@/packages/ui/kit';
import { Press } from '@/packages/ui/Press';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, keepRanges } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';

import { dominoCopy } from './copy';
import { DominoTile } from './DominoTile';
import { chooseMode, goBack, namesReady, renamed } from './draft';
import type { DominoSetupProps } from './setup-props';
import { TargetChoice } from './TargetChoice';
import { TeamsStep } from './TeamsStep';

/**
 * The setup of a match in two or three steps: its mode, its players and, when they play in pairs,
 * the teams.
 */
export function DominoSetup(props: DominoSetupProps) {
  const { lang, draft, onChange } = props;
  // Keeps the names error away until the first press on the button of the players step, so that
  // nobody is warned before typing. It is held here so that the back button can clear it as well.
  const [tried, setTried] = useState(false);
  const words = scoreCopy[lang];
  // Stays above the early return, because hooks must run in the same order in each render. The
  // mode step passes null, as it does not attach the ref.
  const beginning = useScrollToTop(draft.step === 'mode' ? null : draft.step);
  // A draft without a mode also lands here, whatever its step, so the code below can count on a
  // mode being set.
  if (draft.step === 'mode' || draft.mode === null) return <ModeStep {...props} />;

  const teams = draft.step === 'teams';
  return (
    <View ref={beginning} style={styles.step} testID={`domino-setup-${draft.step}`}>
      <View style={rowOf(lang)}>
        <SheetButton
          compact
          kind="quiet"
          label={words.back}
          lang={lang}
          onPress={() => {
            // Without this, returning to the names would show the error at once, before a new try.
            setTried(false);
            onChange(goBack(draft));
          }}
          testID="domino-setup-back"
        />
      </View>
      <SheetTitle lang={lang}>{teams ? words.stepTeams : words.stepPlayers}</SheetTitle>
      <View testID="domino-mode-pill">
        <ModePill text={draft.mode === 'teams' ? words.modeTeams : words.modeSolo} />
      </View>
      {teams ? (
        <TeamsStep {...props} />
      ) : (
        <PlayersStep {...props} onTry={() => setTried(true)} tried={tried} />
      )}
    </View>
  );
}

/**
 * A tap on a card both picks the mode and moves the draft on, so this page has no button for the
 * next step.
 */
function ModeStep({ lang, draft, onChange }: DominoSetupProps) {
  const copy = dominoCopy[lang];
  const words = scoreCopy[lang];
  // `as const` keeps the modes as the literals `solo` and `teams`; as plain strings they would
  // lose the type that `chooseMode` and the comparison below work with.
  const modes = [
    { mode: 'solo', title: words.modeSolo, line: copy.soloLine, edge: INK.mint },
    { mode: 'teams', title: words.modeTeams, line: copy.teamsLine, edge: INK.coral },
  ] as const;
  return (
    <View style={styles.step} testID="domino-setup-mode">
      <LinearGradient colors={['#24506A', INK.panel]} style={styles.band}>
        <DominoTile tile={{ a: 6, b: 6 }} />
        <ArtIcon name="game-domino" size={48} />
        <DominoTile tile={{ a: 4, b: 6 }} />
      </LinearGradient>
      <RulesText lang={lang}>{copy.rules}</RulesText>
      <SheetTitle lang={lang}>{words.stepMode}</SheetTitle>
      {modes.map(({ mode, title, line, edge }) => (
        <Press
          key={mode}
          aria-label={`${title} · ${line}`}
          onPress={() => onChange(chooseMode(draft, mode))}
          role="button"
          style={({ pressed }) => [
            styles.mode,
            rowOf(lang),
            { borderColor: edge, opacity: pressed ? 0.75 : 1 },
          ]}
          testID={`domino-mode-${mode}`}
        >
          <MiniTable lang={lang} teams={mode === 'teams'} />
          <View style={styles.rest}>
            <SheetTitle lang={lang} size={16}>
              {title}
            </SheetTitle>
            <SheetText lang={lang}>{isRtl(lang) ? keepRanges(line) : line}</SheetText>
          </View>
        </Press>
      ))}
    </View>
  );
}

type PlayersStepProps = DominoSetupProps & { tried: boolean; onTry: () => void };

/**
 * Serves both modes. Pairs need exactly four names and leave the target for the next page. Solo
 * play takes two to four names, and offers the target and the start right here.
 */
function PlayersStep({ lang, draft, busy, onChange, onStart, tried, onTry }: PlayersStepProps) {
  const { mode, names } = draft;
  const ready = namesReady(names);
  const pairs = mode === 'teams';
  // The button stays enabled with unfinished names, and a press then explains what is missing. The
  // try is therefore recorded before the check, or the early return would leave the player without
  // an answer.
  const goOn = () => {
    onTry();
    if (!ready) return;
    // Only pairs change the step here. Solo play has its names and target by now, so the match
    // starts directly from the draft.
    if (pairs) onChange({ ...draft, step: 'teams' });
    else onStart();
  };
  // The error disappears as soon as the names are ready, without another press, because `ready` is
  // worked out again for each change of the draft.
  return (
    <SideBySide lang={lang}>
      <>
        <GameRoster
          lang={lang}
          max={4}
          min={pairs ? 4 : 2}
          names={names}
          onChange={(next) => onChange(renamed(draft, next))}
        />
        {tried && !ready && (
          <View testID="domino-names-error">
            <SheetAlert lang={lang}>{dominoCopy[lang].namesNeeded}</SheetAlert>
          </View>
        )}
      </>
      <>
        {!pairs && <TargetChoice draft={draft} lang={lang} onChange={onChange} />}
        <SheetButton
          disabled={busy}
          label={pairs ? scoreCopy[lang].next : partyCopy[lang].start}
          lang={lang}
          onPress={goOn}
          testID={pairs ? 'domino-next' : 'domino-start'}
        />
      </>
    </SideBySide>
  );
}

/**
 * `rest` takes the width left beside the small table, so a long line of text wraps inside the
 * card. The border colour of a mode card is set where it is drawn, as it differs between the two.
 */
const styles = StyleSheet.create({
  step: { gap: 16 },
  rest: { flex: 1 },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    padding: 8,
    borderRadius: 20,
  },
  mode: {
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1.5,
    backgroundColor: INK.panel,
  },
});
