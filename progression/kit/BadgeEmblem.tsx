/*
 * Draws a badge as a stack of layers: a progress ring at the back, the emblem's picture with the
 * badge's icon on it, and a lock or a count in front. `badgeState` decides which layers appear and
 * how far the picture is dimmed. Picture and icon position both follow the art family, so they fit
 * together even for a family drawn with another one's art.
 */
import { Image, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import type { ProgressionBadge } from '@/contracts/progression';
import { icons } from '@/packages/ui/pictures';
import { Text } from '@/packages/ui/text-views';
import { type ArtFamily, artFamily, badgeState, emblemKey } from '@/progression/badges';

import { badgeIcon, emblemArt } from './emblem-art';
import { C, FONT } from './looks';

/** The vertical centre of a badge's icon, as a share of the emblem's height. */
const iconCentres: Record<ArtFamily, number> = {
  host: 0.44,
  attend: 0.44,
  games: 0.45,
  online: 0.46,
  streak: 0.45,
  social: 0.45,
  season: 0.44,
};

/**
 * Applied to the view around picture and icon, so ring, lock and count keep their full colours.
 * Locked and untracked badges are equally dark, but only a locked one gets the lock.
 */
const filters = {
  earned: undefined,
  progress: 'saturate(0.6) brightness(0.85)',
  locked: 'grayscale(1) brightness(0.42) contrast(1.1)',
  untracked: 'grayscale(1) brightness(0.42) contrast(1.1)',
};

/**
 * In units of the 100 wide view box. With half the stroke, 1.7, the ring reaches 48.7 from the
 * centre; beyond 50 it would be cut off.
 */
const RING_RADIUS = 47;
const RING_LENGTH = 2 * Math.PI * RING_RADIUS;

/** The arc starts at the top and runs clockwise. */
function ProgressRing({ size, fraction }: { size: number; fraction: number }) {
  // The ring is larger than the emblem and centred on it by negative offsets: for a size of 100 it
  // is 118 wide and starts at -9.
  const side = Math.round(size * 1.18);
  const ring = { cx: 50, cy: 50, r: RING_RADIUS, fill: 'none', strokeWidth: 3.4 };
  // The arc is a single dash, followed by a gap as long as the whole circle so that no second dash
  // appears. A fraction of 0.3 gives a dash of 88.6 out of 295.3. SVG begins a circle at its
  // right, hence the quarter turn back.
  return (
    <Svg
      height={side}
      style={[styles.ring, { top: (size - side) / 2, left: (size - side) / 2 }]}
      viewBox="0 0 100 100"
      width={side}
    >
      <Circle {...ring} stroke="#FFFFFF" strokeOpacity={0.12} />
      <Circle
        {...ring}
        stroke={C.mint}
        strokeDasharray={`${(RING_LENGTH * fraction).toFixed(1)} ${RING_LENGTH.toFixed(1)}`}
        strokeLinecap="round"
        transform="rotate(-90 50 50)"
      />
    </Svg>
  );
}

type BadgeEmblemProps = {
  badge: Omit<ProgressionBadge, 'id'>;
  size: number;
  /** Whether a badge in progress shows how far the player has come, as in "3/10". */
  progressLabel?: boolean;
};

/**
 * The ring stops at a full circle, while the count shows the numbers as they are, so 12 of 10
 * would read "12/10".
 */
export function BadgeEmblem({ badge, size, progressLabel = true }: BadgeEmblemProps) {
  const state = badgeState(badge);
  // The state `progress` implies a number above 0, so the fallback never reaches the ring or the
  // count.
  const progress = badge.progress ?? 0;
  const art = emblemArt[emblemKey(badge.family, badge.tier)];
  // The icon is placed by its centre: for `host` at size 100 that is 44, and with an icon 44 high
  // its top lies at 22.
  const iconCentre = size * iconCentres[artFamily(badge.family)];
  const iconSide = Math.round(size * 0.44);
  const lockSide = Math.round(size * 0.34);
  return (
    <View style={{ width: size, height: size }}>
      {state === 'progress' && (
        <ProgressRing fraction={Math.min(progress / badge.target, 1)} size={size} />
      )}
      <View style={[StyleSheet.absoluteFill, { filter: filters[state] }]}>
        {art && <Image source={art} style={{ width: size, height: size }} />}
        <Image
          source={badgeIcon(badge.icon)}
          style={[
            styles.over,
            {
              width: iconSide,
              height: iconSide,
              left: (size - iconSide) / 2,
              top: iconCentre - iconSide / 2,
            },
          ]}
        />
      </View>
      {state === 'locked' && (
        <Image
          source={icons['ui-lock']}
          style={[
            styles.over,
            { width: lockSide, height: lockSide, right: size * -0.02, bottom: size * 0.06 },
          ]}
        />
      )}
      {state === 'progress' && progressLabel && (
        <View style={styles.countStrip}>
          <View style={styles.count}>
            <Text style={styles.countText}>{`${progress}/${badge.target}`}</Text>
          </View>
        </View>
      )}
    </View>
  );
}

/**
 * The count's strip is wider than the emblem by 12 on each side, which leaves room for long counts
 * on small emblems. It lets touches through to what lies beneath.
 */
const styles = StyleSheet.create({
  ring: { position: 'absolute' },
  over: { position: 'absolute' },
  countStrip: {
    position: 'absolute',
    left: -12,
    right: -12,
    bottom: -6,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  count: {
    paddingHorizontal: 7,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: C.mint,
    backgroundColor: '#0A2A22',
  },
  countText: { fontFamily: FONT.display, fontSize: 11, lineHeight: 16, color: C.mintHi },
});
