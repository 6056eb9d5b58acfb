import { Image, View } from 'react-native';

import { avatarIndexFromId } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import { BotMark } from '@/games/kit/BotMark';
import { avatars } from '@/packages/ui/pictures';
import { lobbyCopy } from '@/words/lobby';

type PlayerPortraitProps = {
  player: ResultPlayer;
  lang: Locale;
  size: number;
  ring: string;
  ringWidth: number;
  botSize?: number;
  /** For a face that is to be read out. */
  label?: string;
};

export function PlayerPortrait(props: PlayerPortraitProps) {
  const { player, lang, size, ring, ringWidth, botSize, label } = props;
  return (
    <View>
      <Image
        accessible={label !== undefined}
        aria-label={label}
        role={label === undefined ? undefined : 'img'}
        source={avatars[avatarIndexFromId(player.avatarId)]}
        style={{
          width: size,
          height: size,
          borderRadius: size / 2,
          borderWidth: ringWidth,
          borderColor: ring,
        }}
      />
      {player.bot && <BotMark label={lobbyCopy[lang].botTag} size={botSize} />}
    </View>
  );
}
