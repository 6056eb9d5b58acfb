/*
 * Lets the player browse badges by family and read about one at a time. Two pieces of state drive
 * the page: the chosen family and the id of the tapped badge. On each render the family narrows
 * the profile's badges, the badge to explain is picked from the narrowed list, and the page width
 * sets the number of columns and the emblem size. Taps on chips and cells change only this state;
 * the profile is read, not written.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge, ProgressionProfile } from '@/contracts/progression';
import { Press } from '@/packages/ui/Press';
import { fillPlain, isRtl, labelFit, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { badgeCount, FAMILIES, focusBadge, TIERS } from '@/progression/badges';
import { isolate } from '@/progression/isolate';
import { BadgeEmblem } from '@/progression/kit/BadgeEmblem';
import { PageBar, Pill } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { useLevelColumn } from '@/progression/kit/use-level-column';
import { levelWords } from '@/progression/level-copy';
import { badgeName, familyName, tierName } from '@/progression/words';

import { badgeStatus } from './badge-status';
import { BadgeDetail } from './BadgeDetail';

/**
 * `as const` keeps this a tuple of literals, so `Filter` follows from it: 'all' plus whatever
 * `FAMILIES` holds. A new family gets its chip without a change here.
 */
const FILTERS = ['all', ...FAMILIES] as const;
type Filter = (typeof FILTERS)[number];

/**
 * Gradient stops for the swatches in the legend, from the top left corner to the bottom right.
 * They are looked up by the entries of `TIERS`, so a new tier needs a key here too.
 */
const tierColours = {
  bronze: ['#FFD9B4', '#8A4A1E'],
  silver: ['#FFFFFF', '#8A94AC'],
  gold: ['#FFF8D0', '#C9901E'],
  legend: [C.mintHi, '#8F7BFF', C.coralHi, C.goldHi],
} as const;

type BadgesPageProps = {
  lang: Locale;
  profile: Pick<ProgressionProfile, 'badges'>;
  onBack: () => void;
  onScrollTop?: () => void;
};

/** Lists the badges, and shows one of them with the rule for earning it. */
export function BadgesPage({ lang, profile, onBack, onScrollTop }: BadgesPageProps) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const width = useLevelColumn();
  const [filter, setFilter] = useState<Filter>('all');
  // An id and not the badge itself, so the choice still matches when the profile arrives again
  // with new objects.
  const [selected, setSelected] = useState<string | null>(null);

  const { badges } = profile;
  const shown = badges.filter(({ family }) => filter === 'all' || family === filter);
  // Searches the narrowed list, so a tapped badge of another family is not explained. Without a
  // match `focusBadge` chooses, and if it gives nothing, no detail is drawn. The grid marks the
  // explained cell by comparing objects, so `focusBadge` has to return an element of the list it
  // gets.
  const detail = shown.find(({ id }) => id === selected) ?? focusBadge(shown);
  // Counts the whole list, so the pill keeps its numbers when a family is chosen.
  const { earned, total } = badgeCount(badges);
  const columns = width >= 520 ? 4 : 3;
  // The emblem takes its column less 26 for the space around it, held between 64 and 92. A width
  // of 320 gives 320 / 3 - 26, rounded to 81; a width of 360 gives 94, cut to 92.
  const size = Math.round(Math.max(64, Math.min(92, width / columns - 26)));

  return (
    <View style={styles.page}>
      <PageBar
        end={
          <Pill
            live
            rtl={rtl}
            text={fillPlain(words.of, { a: isolate(earned, rtl), b: isolate(total, rtl) })}
          />
        }
        lang={lang}
        onBack={onBack}
        title={words.badges}
      />
      {detail && <BadgeDetail badge={detail} lang={lang} />}
      <View role="radiogroup" aria-label={words.badges} style={[styles.filters, lineStyle(lang)]}>
        {FILTERS.map((one) => (
          <FilterChip
            checked={one === filter}
            key={one}
            label={one === 'all' ? words.all : familyName(one, lang)}
            onPress={() => {
              setFilter(one);
              // Without this, a badge tapped under 'all' would be explained again after a detour
              // through another family.
              setSelected(null);
            }}
          />
        ))}
      </View>
      <View style={[styles.grid, lineStyle(lang)]}>
        {shown.map((badge) => (
          <BadgeCell
            badge={badge}
            key={badge.id}
            lang={lang}
            onPress={() => {
              setSelected(badge.id);
              // The detail stands above the grid, so after a tap far down the page the change
              // would be out of view.
              onScrollTop?.();
            }}
            selected={badge === detail}
            share={1 / columns}
            size={size}
          />
        ))}
      </View>
      <View style={[styles.legend, lineStyle(lang)]}>
        {TIERS.map((tier) => (
          <View key={tier} style={[styles.tier, lineStyle(lang)]}>
            <LinearGradient
              colors={tierColours[tier]}
              end={{ x: 1, y: 1 }}
              start={{ x: 0, y: 0 }}
              style={styles.swatch}
            />
            <Text style={levelStyles.tiny}>{tierName(tier, lang)}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

type FilterChipProps = { label: string; checked: boolean; onPress: () => void };

/**
 * The outer `Press` carries the radio role and the touch area, while the inner view draws the
 * chip. The choice is held by the page, so a chip shows only what `checked` says.
 */
function FilterChip({ label, checked, onPress }: FilterChipProps) {
  return (
    <Press role="radio" aria-checked={checked} onPress={onPress} style={styles.filter}>
      <View style={[styles.chip, checked && styles.checkedChip]}>
        <Text style={[styles.chipText, checked && styles.checkedText]}>{label}</Text>
      </View>
    </Press>
  );
}

type BadgeCellProps = {
  lang: Locale;
  badge: ProgressionBadge;
  selected: boolean;
  onPress: () => void;
  size: number;
  /** The width of the cell, as a share of its row. */
  share: number;
};

/**
 * The label joins name, tier and status, so a screen reader gets the status, which is not written
 * out as text in the cell. A share of 1/4 becomes a width of 25%.
 */
function BadgeCell({ lang, badge, selected, onPress, size, share }: BadgeCellProps) {
  const name = badgeName(badge.id, lang);
  const tier = tierName(badge.tier, lang);
  return (
    <Press
      role="button"
      aria-label={[name, tier, badgeStatus(badge, lang)].join(' · ')}
      aria-selected={selected}
      onPress={onPress}
      style={[styles.cell, { width: `${share * 100}%` }, selected && styles.selectedCell]}
    >
      <BadgeEmblem badge={badge} size={size} />
      <Text {...labelFit(name)} style={styles.name}>
        {name}
      </Text>
      <Text style={levelStyles.tiny}>{tier}</Text>
    </Press>
  );
}

/**
 * The grid has a gap between rows but none between columns: the cells' shares already add up to
 * the full row, so a column gap would push the last cell onto the next line. Space at the sides
 * comes from the padding of the cell.
 */
const styles = StyleSheet.create({
  page: { gap: 12 },
  filters: { flexWrap: 'wrap', columnGap: 7 },
  // The area that can be pressed is higher than the chip drawn in it.
  filter: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  chip: {
    alignItems: 'center',
    paddingHorizontal: 13,
    paddingVertical: 6,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
  },
  checkedChip: { borderColor: C.mint, backgroundColor: `${C.mint}22` },
  chipText: { fontFamily: FONT.semi, fontSize: 12.5, lineHeight: 20, color: C.muted },
  checkedText: { color: C.cream },
  grid: { flexWrap: 'wrap', rowGap: 12 },
  cell: { alignItems: 'center', paddingHorizontal: 4, paddingVertical: 10, borderRadius: 16 },
  selectedCell: { backgroundColor: '#FFFFFF0D' },
  name: {
    marginTop: 10,
    fontFamily: FONT.semi,
    fontSize: 12,
    lineHeight: 17,
    color: C.cream,
    textAlign: 'center',
  },
  legend: { flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
  tier: { alignItems: 'center', gap: 5 },
  swatch: { width: 12, height: 12, borderRadius: 6 },
});
