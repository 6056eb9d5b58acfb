import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { roomPlayerLimits } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { Avatar } from '@/packages/ui/Avatar';
import { ArtIcon } from '@/packages/ui/kit';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { formatProgress } from '@/packages/ui/numbers';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { pairInk } from '@/rooms/panels/pair-ink';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { roomCopy } from '@/words/room';

const HEIGHT = 300;
const DISC = 190;
const RADIUS = 126;
const CHAIR = 88;
/** How far the middle of a player's face lies below the top of their chair. */
const FACE_MIDDLE = 38;
const COLORS = [
  hues.coral,
  hues.jade,
  hues.cobalt,
  hues.ochre,
  '#B48CFF',
  '#FF3B6B',
  hues.jade,
  hues.cobalt,
];

/** The first chair stands at the top, the others follow clockwise. */
function chairPlace(chair: number, chairs: number, width: number) {
  const angle = ((chair / chairs) * 360 - 90) * (Math.PI / 180);
  const across = Math.min(RADIUS, width / 2 - 27);
  return {
    left: width / 2 + Math.cos(angle) * across - CHAIR / 2,
    top: HEIGHT / 2 + Math.sin(angle) * RADIUS - FACE_MIDDLE,
  };
}

const fixed = { maxFontSizeMultiplier: FIXED_TEXT_SCALE };

type WaitingRingProps = {
  room: RoomView;
  lang: Locale;
  /** Whether the game is played in pairs, each player with the one opposite. */
  pairs?: boolean;
};

/** Shows the players who have joined and the free chairs, in a ring around the game's icon. */
export function WaitingRing({ room, lang, pairs = false }: WaitingRingProps) {
  const [width, setWidth] = useState(320);
  const { players, game } = room;
  const { max } = roomPlayerLimits(game);
  const { waiting, joined } = roomCopy[lang];
  const own = ownSeat(room);
  const colorOf = (chair: number) => (pairs ? pairInk((chair - own) % 2 === 0) : COLORS[chair]);

  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.ring}>
      <View style={[styles.disc, { left: (width - DISC) / 2 }]}>
        <ArtIcon name={gameIconName(game)} size={52} />
        <Text {...fixed} style={styles.title}>
          {waiting}
        </Text>
        <Text {...fixed} style={styles.count}>
          {`${formatProgress(lang, players.length, max)} ${joined}`}
        </Text>
      </View>
      {Array.from({ length: max }, (_, chair) => {
        const player = players[chair];
        return (
          <View key={chair} style={[styles.chair, chairPlace(chair, max, width)]}>
            <View style={player && styles.plate}>
              <Text {...nameFit} {...fixed} style={styles.name}>
                {player?.name ?? ''}
              </Text>
            </View>
            {player ? (
              <Avatar
                id={player.avatarId}
                label={player.name}
                size={48}
                style={{ borderWidth: 2, borderColor: colorOf(chair) }}
              />
            ) : (
              <View style={[styles.face, styles.free]}>
                <Text {...fixed} style={styles.plus}>
                  +
                </Text>
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { top: 8, height: HEIGHT },
  disc: {
    position: 'absolute',
    top: (HEIGHT - DISC) / 2,
    width: DISC,
    height: DISC,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: DISC / 2,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.indigo,
  },
  title: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24, color: palette.cream },
  count: { fontFamily: fonts.text, fontSize: 12, lineHeight: 20, color: palette.lavender },
  chair: { position: 'absolute', width: CHAIR, alignItems: 'center' },
  name: {
    minHeight: 14,
    fontFamily: fonts.label,
    fontSize: 10,
    lineHeight: 14,
    color: palette.cream,
    textAlign: 'center',
  },
  /**
   * The name at the lowest chair overlaps the edge of the disc, and needs a background to be
   * legible there.
   */
  plate: {
    maxWidth: '100%',
    // The dots of Arabic letters reach out of the line, but the player's face stays in its place.
    marginBottom: -2.5,
    paddingHorizontal: 5,
    paddingBottom: 2.5,
    borderRadius: 7,
    backgroundColor: palette.night,
  },
  face: { width: 48, height: 48, borderRadius: 24, borderWidth: 2 },
  free: {
    alignItems: 'center',
    justifyContent: 'center',
    borderStyle: 'dashed',
    borderColor: palette.line,
  },
  plus: { fontFamily: fonts.text, fontSize: 18, lineHeight: 24, color: palette.faint },
});
