/*
 * Draws three blocks about the player: what they have done so far, their streak of weeks, and
 * their week among friends. `Counts` and `Streak` need only the profile. `Week` also takes the
 * board, which may be `null`, and leaves out the rows that it can't fill without one. Numbers are
 * formatted for the language first and then marked for their direction where they stand among
 * other text.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ProgressionBoard, ProgressionProfile } from '@/contracts/progression';
import { formatNumber, withSign } from '@/packages/ui/numbers';
import { icons } from '@/packages/ui/pictures';
import { fillPlain, isRtl, labelFit, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { resetDays, weekSummary } from '@/progression/board';
import { isolate } from '@/progression/isolate';
import { LevelCard } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { levelWords } from '@/progression/level-copy';
import { streakCells } from '@/progression/levels';
import { countLabel, resetWhen, streakWeeks } from '@/progression/words';

import { SpreadRow } from './SpreadRow';
import { useHour } from './use-hour';

/**
 * `key` is used twice, to read the number from `profile.counts` and to choose its label, so it has
 * to be a name that both know. The order here is the order on the page.
 */
const counts = [
  { key: 'attended', icon: 'tpl-nuvra' },
  { key: 'hosted', icon: 'ui-people' },
  { key: 'games', icon: 'ui-cards' },
] as const;

type ProfileProps = { lang: Locale; profile: ProgressionProfile };

/** How many gatherings the player has attended and hosted, and how many games they have played. */
export function Counts({ lang, profile }: ProfileProps) {
  return (
    <View style={[styles.tiles, lineStyle(lang)]}>
      {counts.map(({ key, icon }) => {
        // The number and its label are separate texts on the tile, so `aria-label` joins them to
        // be read out as one.
        const number = formatNumber(lang, profile.counts[key]);
        // The label gets the count itself and not the formatted text, because in some languages
        // the word changes with the number: in Arabic it differs between 2 and 11.
        const label = countLabel(lang, key, profile.counts[key]);
        return (
          <View
            accessible
            aria-label={`${number} ${label}`}
            key={key}
            role="img"
            style={styles.tileShare}
          >
            <LevelCard style={styles.tile}>
              <Image source={icons[icon]} style={styles.tileIcon} />
              <Text adjustsFontSizeToFit numberOfLines={1} style={styles.tileNumber}>
                {number}
              </Text>
              <Text {...labelFit(label)} style={styles.tileLabel}>
                {label}
              </Text>
            </LevelCard>
          </View>
        );
      })}
    </View>
  );
}

/**
 * How many weeks in a row the player has had a gathering. One missed week a month does not end the
 * streak.
 */
export function Streak({ lang, weeks }: { lang: Locale; weeks: number }) {
  const words = levelWords(lang);
  // Serves twice: as the heading, and as the label of the row of cells, which would otherwise have
  // nothing to read out.
  const title = fillPlain(words.streak, { weeks: streakWeeks(weeks, lang) });
  // One boolean per cell, `true` for a lit one. The last cell gets an outline as well, but only
  // when it is lit. Cells have no identity of their own, so their position is enough as a key.
  const cells = streakCells(weeks);
  return (
    <LevelCard>
      <SpreadRow lang={lang}>
        <Text style={[levelStyles.h2, textStyle(lang)]}>{title}</Text>
        <Text style={[levelStyles.tiny, textStyle(lang)]}>{words.grace}</Text>
      </SpreadRow>
      <View accessible aria-label={title} role="img" style={[styles.cells, lineStyle(lang)]}>
        {cells.map((lit, cell) => (
          <View
            key={cell}
            style={[styles.cell, lit && styles.lit, lit && cell === cells.length - 1 && styles.now]}
          >
            {lit && <LinearGradient colors={[C.coralHi, C.coral]} style={styles.litGround} />}
          </View>
        ))}
      </View>
    </LevelCard>
  );
}

/**
 * `board` is `null` as long as there is none to show; the profile has to be there.
 */
type WeekProps = ProfileProps & { board: ProgressionBoard | null };

/** The player's XP and rank among friends this week. */
export function Week({ lang, profile, board }: WeekProps) {
  // The hour is exact enough for a countdown in days, and it stays the same between two drawings
  // within one hour, unlike the exact time.
  const now = useHour();
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const summary = weekSummary(board);
  const apart = (value: string | number) => isolate(value, rtl);
  const number = (value: number) => formatNumber(lang, value);

  // The value of the rank row, or `null` to leave the row out.
  const place = () => {
    // A player who is on the board but has no friends there has nobody to be ranked among. A
    // hidden player passes this line even without friends, and is told below that they are hidden.
    if (!summary || (!summary.hidden && summary.friends === 0)) return null;
    // After this line the rank is a number. A rank of 2 among 5 fills the text with 2 and 5.
    if (summary.hidden || summary.rank === null) return words.weekHidden;
    return fillPlain(words.of, { a: apart(summary.rank), b: apart(summary.of) });
  };
  // A value of `null` removes its row. Without a board, the rank and the reset are both `null`,
  // and only the bonus is left, as it comes from the profile.
  const rows = [
    { icon: 'ui-trophy', label: words.weekRank, value: place() },
    {
      icon: 'ui-calendar',
      label: words.weekBonus,
      value: apart(`×${number(profile.streak.multiplier)}`),
    },
    {
      icon: 'ui-timer',
      label: words.weekResets,
      value: board && resetWhen(resetDays(board.weekEndsAt, now), lang),
    },
  ] as const;

  // `!= null` covers a missing summary and a summary without XP, but lets 0 through, so a week
  // without any XP still shows its number. The icons differ from row to row, which makes them
  // usable as keys.
  return (
    <LevelCard>
      <SpreadRow lang={lang}>
        <Text style={[levelStyles.h2, textStyle(lang)]}>{words.week}</Text>
        {summary?.xp != null && (
          <Text style={[levelStyles.h2, levelStyles.gold]}>
            {apart(`${withSign(summary.xp, number(summary.xp))} XP`)}
          </Text>
        )}
      </SpreadRow>
      {rows
        .filter(({ value }) => value !== null)
        .map(({ icon, label, value }) => (
          <View key={icon} style={[styles.row, lineStyle(lang)]}>
            <Image source={icons[icon]} style={styles.rowIcon} />
            <Text style={[styles.rowLabel, textStyle(lang)]}>{label}</Text>
            <Text style={[styles.rowValue, textStyle(lang)]}>{value}</Text>
          </View>
        ))}
    </LevelCard>
  );
}

/**
 * `tileShare` divides the width, so the card inside needs no flex of its own. `litGround` has a
 * radius of 7 because it lies inside the border of 1 of a cell with 8. The mark of the current
 * week is an outline and not a border, so it takes no room from the cell.
 */
const styles = StyleSheet.create({
  tiles: { gap: 8 },
  tileShare: { flex: 1 },
  tile: {
    alignItems: 'center',
    gap: 0,
    paddingHorizontal: 4,
    paddingVertical: 8,
    borderRadius: 18,
    boxShadow: '0 10px 20px #00000055',
  },
  tileIcon: { width: 40, height: 40 },
  tileNumber: { fontFamily: FONT.display, fontSize: 22, lineHeight: 30, color: C.cream },
  tileLabel: { fontFamily: FONT.body, fontSize: 11, lineHeight: 16, color: C.muted },
  cells: { gap: 5 },
  cell: {
    flex: 1,
    height: 26,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#FFFFFF1C',
    backgroundColor: '#FFFFFF10',
  },
  lit: { borderColor: '#FFB8AD88', boxShadow: `0 0 10px ${C.coral}66` },
  litGround: { flex: 1, borderRadius: 7 },
  now: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: C.cream, outlineOffset: 1 },
  row: { alignItems: 'center', gap: 8 },
  rowIcon: { width: 28, height: 28 },
  rowLabel: {
    flex: 1,
    fontFamily: FONT.body,
    fontSize: 13,
    lineHeight: 20,
    color: C.cream,
  },
  rowValue: { fontFamily: FONT.display, fontSize: 14, lineHeight: 21, color: C.gold },
});
