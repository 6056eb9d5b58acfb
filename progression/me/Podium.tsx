/*
 * Draws the leading players of a board side by side, each with a face, a name, their XP and a
 * pedestal. They appear in the order in which `podium` lists them; `place` only picks colours and
 * sizes from `looks`. A screen reader meets each player as one picture, so the label has to carry
 * what the texts inside show.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';

import type { Locale } from '@/contracts/locales';
import { formatNumber } from '@/packages/ui/numbers';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { PodiumPlace } from '@/progression/board';
import { isolate } from '@/progression/isolate';
import { C, FONT } from '@/progression/kit/looks';
import { levelWords } from '@/progression/level-copy';

import { BoardFace, BoardName, boardName } from './board-player';

/**
 * Keyed by place. `share` is a flex weight: with all three places filled, the first gets 1.15 /
 * 3.15, about 37%, of the width left after the gaps, and the others about 32% each.
 */
const looks = {
  1: {
    share: 1.15,
    face: 72,
    ring: C.gold,
    pedestal: ['#FFF6C8', C.gold, '#B8801E'],
    height: 86,
    ink: '#3A2600',
  },
  2: {
    share: 1,
    face: 58,
    ring: '#C8D0E0',
    pedestal: ['#FFFFFF', '#C8D0E0', '#6A7490'],
    height: 62,
    ink: '#3A2600',
  },
  3: {
    share: 1,
    face: 58,
    ring: '#D9925A',
    pedestal: ['#FFD9B4', '#D9925A', '#6A3410'],
    height: 48,
    ink: '#2A1004',
  },
} as const;

type PodiumProps = {
  lang: Locale;
  podium: readonly PodiumPlace[];
  /** The colour of the ring around the player's own face. */
  ring: string;
};

export function Podium({ lang, podium, ring }: PodiumProps) {
  const rtl = isRtl(lang);
  return (
    <View style={[styles.podium, lineStyle(lang)]}>
      {podium.map(({ entry, place }) => {
        // `place` selects the look, while the pedestal and the label show `entry.rank`, so a
        // change to one does not affect the other.
        const look = looks[place];
        // `BoardName` draws the name and "(you)" as two texts; the label needs them in one string.
        const name = boardName(entry, lang) + (entry.self ? ` ${levelWords(lang).you}` : '');
        return (
          <View
            accessible
            aria-label={`${name} · ${entry.xp} XP · ${entry.rank}`}
            key={entry.id}
            role="img"
            style={[styles.place, { flex: look.share }]}
          >
            {place === 1 && <Crown />}
            <BoardFace
              entry={entry}
              lang={lang}
              ring={entry.self ? ring : look.ring}
              size={look.face}
            />
            <BoardName entry={entry} lang={lang} style={styles.name} />
            <Text style={styles.xp}>{isolate(`${formatNumber(lang, entry.xp)} XP`, rtl)}</Text>
            <LinearGradient
              colors={look.pedestal}
              style={[styles.pedestal, { height: look.height }]}
            >
              <Text style={[styles.rank, { color: look.ink }]}>{entry.rank}</Text>
            </LinearGradient>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The drawing is 32 units wide in a box of 30, so it is scaled by 30 / 32. Screen readers skip it,
 * as the rank is in the label.
 */
function Crown() {
  return (
    <View aria-hidden style={styles.crown}>
      <Svg height={20} viewBox="0 0 32 20" width={30}>
        <Polygon
          fill={C.gold}
          points="3,17 1,4 9,10 16,1 23,10 31,4 29,17"
          stroke="#8A5A10"
          strokeLinejoin="round"
          strokeWidth={1}
        />
        <Polygon fill={C.coral} points="16,6.5 17.6,9.7 16,11.3 14.4,9.7" />
      </Svg>
    </View>
  );
}

/**
 * `flex-end` stands all pedestals on one line, so their heights show the order. The gap of 3 and
 * the crown's margin of -6 leave an overlap of 3 with the face.
 */
const styles = StyleSheet.create({
  podium: { alignItems: 'flex-end', gap: 6, paddingTop: 10 },
  place: { alignItems: 'center', gap: 3 },
  // Lowers the crown onto the head.
  crown: { marginBottom: -6, zIndex: 1 },
  name: { fontFamily: FONT.semi, fontSize: 12.5, lineHeight: 19, color: C.cream },
  xp: { fontFamily: FONT.display, fontSize: 13, lineHeight: 20, color: C.gold },
  pedestal: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    borderBottomLeftRadius: 6,
    borderBottomRightRadius: 6,
  },
  rank: { fontFamily: FONT.display, fontSize: 24, lineHeight: 34 },
});
