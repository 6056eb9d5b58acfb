/*
 * Lays out the form that comes before a game: the rules, the way to online play, the list of
 * players and the start button. It keeps no state of its own. Edits to the names go up through
 * `onChange` and come back as `names`, and the parent decides whether a start succeeds and reports
 * a refusal through `refused`.
 */
import { View } from 'react-native';

import { SHEDDING_COMMAND_LIMITS, SHEDDING_RULESET_V2_NAME } from '@/cards/shedding';
import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { GameRoster } from '@/games/kit/GameRoster';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { isRtl, lineStyle } from '@/packages/ui/text';

import { sheddingCopy } from './copy';
import { SHEDDING_PLAYER_MAX, SHEDDING_PLAYER_MIN } from './names';
import { savedWords } from './saved-copy';
import { ShedRulesButton } from './ShedRulesButton';

type SheddingSetupProps = {
  lang: Locale;
  names: readonly string[];
  /**
   * True after a start failed because of the names; the error then appears between the roster and
   * the start button.
   */
  refused: boolean;
  /**
   * Selects the wording of the note about keeping the game on this device.
   */
  unsaved: boolean;
  onChange: (names: string[]) => void;
  onStart: () => void;
  onExit: () => void;
  onRemote?: () => void;
};

/** Asks who plays, before the first deal. */
export function SheddingSetup(props: SheddingSetupProps) {
  const { lang, names, refused, unsaved, onChange, onStart, onExit, onRemote } = props;
  const copy = sheddingCopy[lang];
  const rtl = isRtl(lang);
  // The rules button gets the limit of the V2 ruleset because a new game is created with that
  // ruleset. Once a game exists, the screens take the limit from the saved game instead, which may
  // have been started under another ruleset.
  return (
    <View style={gameStyles.page}>
      <View style={[gameStyles.row, lineStyle(lang)]}>
        <ArtIcon name="game-shedding" size={52} />
        <View style={{ flex: 1 }}>
          <GameText rtl={rtl} title>
            {copy.title}
          </GameText>
          <GameText rtl={rtl}>{copy.reviewNotice}</GameText>
        </View>
        <ShedRulesButton
          copy={copy}
          lang={lang}
          limit={SHEDDING_COMMAND_LIMITS[SHEDDING_RULESET_V2_NAME]}
        />
      </View>
      <PlayOnline lang={lang} onPress={onRemote} testID="shedding-remote" />
      <View>
        <GameText rtl={rtl}>{copy.setupIntro}</GameText>
        <GameText rtl={rtl} small>
          {savedWords(lang, unsaved).deviceNote}
        </GameText>
      </View>
      <GameText rtl={rtl} title>
        {copy.players}
      </GameText>
      <GameRoster
        lang={lang}
        max={SHEDDING_PLAYER_MAX}
        min={SHEDDING_PLAYER_MIN}
        names={names}
        onChange={onChange}
        own={{ player: copy.player, add: copy.addPlayer, remove: copy.removePlayer }}
      />
      {refused && (
        <GameText error rtl={rtl}>
          {copy.setupError}
        </GameText>
      )}
      <GameButton onPress={onStart} testID="shedding-start">
        {copy.start}
      </GameButton>
      <ExitActions lang={lang} actions={[{ label: copy.back, onPress: onExit }]} />
    </View>
  );
}
