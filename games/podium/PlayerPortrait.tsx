/*
 * Draws a player's avatar inside a coloured ring and adds a mark, labelled in the given language,
 * if the player is a bot.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import { BotMark } from '@/games/kit/BotMark';
import { Avatar } from '@/packages/ui/Avatar';
import { lobbyCopy } from '@/words/lobby';

type PlayerPortraitProps = {
  player: ResultPlayer;
  lang: Locale;
  size: number;
  /**
   * The colour of the border; the podium passes the one that belongs to the player's place.
   */
  ring: string;
  ringWidth: number;
  /**
   * Only affects bots, as other players have no mark.
   */
  botSize?: number;
  /** The text for screen readers; without it, they skip the picture. */
  label?: string;
};

export function PlayerPortrait(props: PlayerPortraitProps) {
  const { player, lang, size, ring, ringWidth, botSize, label } = props;
  return (
    <View>
      <Avatar
        id={player.avatarId}
        label={label}
        size={size}
        style={{ borderWidth: ringWidth, borderColor: ring }}
      />
      {player.bot && <BotMark label={lobbyCopy[lang].botTag} size={botSize} />}
    </View>
  );
}
