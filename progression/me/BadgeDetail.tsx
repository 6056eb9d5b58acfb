/*
 * Draws the card of one badge: its emblem, name, status tag, family, tier and rule. The state from
 * badgeState decides both the colours of the tag and whether a progress bar appears, while the
 * wording comes from helpers that take the language.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge } from '@/contracts/progression';
import { hues } from '@/packages/ui/palette';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { badgeState } from '@/progression/badges';
import { BadgeEmblem } from '@/progression/kit/BadgeEmblem';
import { LevelCard, XpBar } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { badgeName, badgeRule, familyName, tierName } from '@/progression/words';

import { badgeStatus } from './badge-status';
import { SpreadRow } from './SpreadRow';

/**
 * Shared by the locked and untracked states, so only the text of the tag can tell these two apart.
 */
const dark = { fill: '#00000030', border: '#FFFFFF22', ink: C.muted2 };

/**
 * Needs an entry for each state that badgeState can return, as the card destructures the result
 * directly. The two digits added to a colour are its opacity: 26 is 38 of 255, about 15%, and 55
 * is about 33%. This works only with colours written as six hex digits.
 */
const tagLooks = {
  earned: { fill: `${C.gold}26`, border: `${C.gold}55`, ink: C.goldHi },
  progress: { fill: `${hues.cobalt}26`, border: `${hues.cobalt}55`, ink: '#A9BEFF' },
  locked: dark,
  untracked: dark,
};

/** A single badge with the rule for earning it. */
export function BadgeDetail({ lang, badge }: { lang: Locale; badge: ProgressionBadge }) {
  const rtl = isRtl(lang);
  const state = badgeState(badge);
  const { fill, border, ink } = tagLooks[state];
  // The bar is drawn only in the progress state. Missing progress counts as 0, and 3 of a target
  // of 12 fills a quarter.
  return (
    <LevelCard style={[styles.card, lineStyle(lang)]}>
      <BadgeEmblem badge={badge} progressLabel={false} size={92} />
      <View style={styles.words}>
        <SpreadRow lang={lang}>
          <Text style={[levelStyles.h2, styles.name, textStyle(lang)]}>
            {badgeName(badge.id, lang)}
          </Text>
          <View style={[styles.tag, { backgroundColor: fill, borderColor: border }]}>
            <Text style={[styles.tagText, { color: ink }]}>{badgeStatus(badge, lang)}</Text>
          </View>
        </SpreadRow>
        <Text style={[levelStyles.tiny, textStyle(lang)]}>
          {`${familyName(badge.family, lang)} · ${tierName(badge.tier, lang)}`}
        </Text>
        <Text style={[levelStyles.small, styles.rule, textStyle(lang)]}>
          {badgeRule(badge.id, lang)}
        </Text>
        {state === 'progress' && (
          <XpBar fraction={(badge.progress ?? 0) / badge.target} height={9} rtl={rtl} />
        )}
      </View>
    </LevelCard>
  );
}

/**
 * The radius of 999 is far more than half the height of the tag, which gives it fully round ends
 * at any text length.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12, padding: 12 },
  words: { flex: 1, gap: 4 },
  name: { fontSize: 17, lineHeight: 26 },
  tag: { paddingHorizontal: 9, paddingVertical: 2, borderRadius: 999, borderWidth: 1 },
  tagText: { fontFamily: FONT.semi, fontSize: 11, lineHeight: 17 },
  rule: { color: C.cream },
});
