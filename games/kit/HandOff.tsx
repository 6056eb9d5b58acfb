/*
 * Draws the page between two turns: a centred request with one player's face and name, and a
 * single button below it. It keeps no state of its own: the caller decides when it appears, and
 * `onReady` tells the caller that the button was pressed.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ArtIcon } from '@/packages/ui/kit';
import type { IconName } from '@/packages/ui/pictures';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import { CenteredPage } from './Centered';
import { PlayerFace } from './GameIdentity';
import { gameStyles } from './styles';
import { GameButton, GameText } from './ui';

type HandOffProps = {
  lang: Locale;
  icon?: IconName;
  /** The text that asks to pass the phone on. */
  children: string;
  /**
   * Counts from zero and picks only the face. The name is passed separately, so both must belong
   * to the same player.
   */
  seat: number;
  name: string;
  onReady: () => void;
};

/** Shown while the phone changes hands, so that no player sees another one's secrets. */
export function HandOff({ lang, icon, children, seat, name, onReady }: HandOffProps) {
  return (
    <>
      <CenteredPage>
        {icon !== undefined && <ArtIcon name={icon} size={70} />}
        <Text style={[gameStyles.rowTitle, styles.request]}>{children}</Text>
        <PlayerFace index={seat} size={112} />
        <GameText center title>
          {name}
        </GameText>
      </CenteredPage>
      <GameButton onPress={onReady}>{partyCopy[lang].ready}</GameButton>
    </>
  );
}

const styles = StyleSheet.create({ request: { textAlign: 'center' } });
