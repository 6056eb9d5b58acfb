/*
 * Draws the small pieces that the level pages are built from, in one language. `ProgressionKit`
 * keeps no state: its words come from the real copy for levels, and its badges are variations on
 * one sample badge. Texts and rows take their direction from the language through shared helpers.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge } from '@/contracts/progression';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { FAMILIES, TIERS } from '@/progression/badges';
import { BadgeEmblem } from '@/progression/kit/BadgeEmblem';
import { Face } from '@/progression/kit/Face';
import {
  GearGlyph,
  GhostButton,
  HeroGlow,
  IconButton,
  LevelCard,
  PageBar,
  Pill,
  TitleChip,
  XpBar,
} from '@/progression/kit/kit';
import { C, levelStyles } from '@/progression/kit/looks';
import { LevelHex, Medallion } from '@/progression/kit/Medallion';
import { levelWords } from '@/progression/level-copy';

import { SampleGroup } from './SampleGroup';

/**
 * For buttons that are shown only for their look.
 */
const nothing = () => undefined;

/**
 * Not earned, at 3 of 10. The other badges here spread it and replace a few fields. `satisfies`
 * checks it against the contract and still keeps its exact literal types.
 */
const badge = {
  id: 'trix-master',
  family: 'games',
  tier: 'gold',
  icon: 'game-trix',
  earned: false,
  progress: 3,
  target: 10,
  needsData: null,
} satisfies ProgressionBadge;

/**
 * Earned, partly done, not begun and without a known number. The first one still has a progress of
 * 3, so an emblem has to go by `earned` rather than compare progress with target. Null and 0 are
 * separate cases for the same reason. The list never changes its order, which is why the index can
 * be its key.
 */
const states: ProgressionBadge[] = [
  { ...badge, earned: true },
  badge,
  { ...badge, progress: 0 },
  { ...badge, progress: null },
];

/**
 * Samples are picked for their extremes. Levels have one, two and three digits, names are empty or
 * begin with an emoji, and a ring is either a colour of the palette or a plain colour name. The
 * bars cover both ends, 0 and 1, and also 0.01, where the filled part is hardly wider than
 * nothing.
 */
export function ProgressionKit({ lang }: { lang: Locale }) {
  // The real texts, so a change to the copy for levels shows up here as well.
  const words = levelWords(lang);
  // For pieces that take a flag instead of the language. It also sets the side of the title chip
  // by hand, because a column does not follow `lineStyle`.
  const rtl = isRtl(lang);
  // The last group is a grid with a row for each family and an emblem for each tier. All of its
  // badges are earned and share one id and one icon, so the differences that can be seen come from
  // family and tier alone. A family or tier added to the lists appears here without a change.
  return (
    <>
      <SampleGroup name="Bars, chips and buttons">
        <PageBar
          end={
            <IconButton label={words.settings} onPress={nothing}>
              <GearGlyph />
            </IconButton>
          }
          lang={lang}
          large
          title={words.me}
        />
        <PageBar lang={lang} onBack={nothing} title={`${words.friendsTitle} · ${words.track}`} />
        <View style={{ alignItems: rtl ? 'flex-end' : 'flex-start' }}>
          <TitleChip text={words.track} />
        </View>
        <View style={[styles.line, lineStyle(lang)]}>
          <Pill live rtl={rtl} text={words.week} />
          <Pill rtl={rtl} text={words.weekResets} />
        </View>
        <View style={[styles.line, lineStyle(lang)]}>
          <GhostButton label={words.track} onPress={nothing} />
          <GhostButton label={words.friends} onPress={nothing} />
        </View>
      </SampleGroup>
      <SampleGroup name="Medallion">
        <LevelCard style={styles.hero}>
          <HeroGlow />
          <Medallion avatar={17} level={12} name="" rtl={rtl} size={110} />
        </LevelCard>
        <View style={[styles.line, lineStyle(lang)]}>
          <Medallion level={128} name="ريما" ring={C.gold} rtl={rtl} size={80} />
          <Face avatar={4} name="" ring={C.coral} size={56} />
          <Face name="🎲 Sami" size={44} />
          <Face name="" ring="teal" size={30} />
          <LevelHex level={7} width={44} />
        </View>
      </SampleGroup>
      <SampleGroup name="XP">
        <LevelCard>
          <Text style={[levelStyles.h2, textStyle(lang)]}>{words.week}</Text>
          {[0, 0.01, 0.4, 1].map((fraction) => (
            <XpBar fraction={fraction} key={fraction} rtl={rtl} />
          ))}
          <Text style={[levelStyles.small, textStyle(lang)]}>{words.grace}</Text>
          <Text style={[levelStyles.tiny, textStyle(lang)]}>{words.trackNote}</Text>
          <Text style={[levelStyles.link, textStyle(lang)]}>{words.myBadges}</Text>
        </LevelCard>
      </SampleGroup>
      <SampleGroup name="Badges">
        <View style={[styles.badges, lineStyle(lang)]}>
          {states.map((shown, index) => (
            <BadgeEmblem badge={shown} key={index} size={64} />
          ))}
        </View>
        {FAMILIES.map((family) => (
          <View key={family} style={[styles.badges, lineStyle(lang)]}>
            {TIERS.map((tier) => (
              <BadgeEmblem badge={{ ...badge, family, tier, earned: true }} key={tier} size={64} />
            ))}
          </View>
        ))}
      </SampleGroup>
    </>
  );
}

/**
 * `line` and `badges` leave out the direction, which `lineStyle(lang)` adds where they are used.
 * `hero` hides what overflows, so that the glow ends at the edge of the card.
 */
const styles = StyleSheet.create({
  line: { flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  hero: { alignItems: 'center', overflow: 'hidden' },
  badges: { flexWrap: 'wrap', gap: 14 },
});
