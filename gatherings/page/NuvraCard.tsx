/*
 * Draws a gathering as one card: a picture with the title, the time and the guests' faces laid
 * over it, then the reply counts and a button. The texts arrive ready to show, and a section whose
 * optional prop is missing is left out. The width of the window and the font scale are followed at
 * each render, whereas its height counts once, on mounting. `FaceRow` overlaps the faces, and the
 * style sheet keeps the picture behind the text.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import {
  Image,
  type ImageSourcePropType,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';

import { GUEST_STATUSES, type GuestStatus } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { joinParts } from '@/gatherings/copy/words';
import { GuestFace } from '@/gatherings/kit/GuestFace';
import { useFontScale } from '@/packages/ui/font-scale';
import { Action, Note, ui } from '@/packages/ui/kit';
import { isNarrow } from '@/packages/ui/layout';
import { fonts, gradients, palette } from '@/packages/ui/palette';
import type { IconName } from '@/packages/ui/pictures';
import { isRtl, labelFit, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { Shade } from './Shade';

type NuvraCardProps = {
  lang: Locale;
  art: ImageSourcePropType;
  /** The button that leads back. It stands on the picture, to leave more of the page in sight. */
  back?: ReactNode;
  /** A short text that says how far off the gathering is; `live` shows it in red. */
  chip: string;
  live: boolean;
  roleLine: string;
  name: string;
  occasion: string;
  whenLine: string;
  /**
   * Missing hides the whole row of counts; an object full of zeros still shows it.
   */
  counts?: Record<GuestStatus, number>;
  faces?: readonly { name: string; avatarId: number }[];
  /**
   * Drawn beside the faces, so it does not appear when `faces` is empty.
   */
  facesLine?: string;
  /**
   * Its absence hides `actionNote` as well, which stands under the button.
   */
  action?: { label: string; icon: IconName; disabled: boolean; onPress: () => void };
  actionNote?: string;
};

/**
 * The counts look up their colour by status, so each entry of `GUEST_STATUSES` needs one here.
 */
const countInk = { coming: palette.mint, maybe: palette.gold, no: palette.cream };
/**
 * Faces beyond the sixth are dropped without a mark, so a total has to come from `facesLine`.
 */
const MOST_FACES = 6;
/** In a window of at least this height, guests see more of the picture above the title. */
const HIGH_WINDOW = 760;

/** Shows a gathering at a glance, with a button for what to do next. */
export function NuvraCard(props: NuvraCardProps) {
  const { lang, art, back, chip, live, roleLine, name, occasion, whenLine } = props;
  const { counts, faces = [], facesLine, action, actionNote } = props;
  const { width, height } = useWindowDimensions();
  const narrow = isNarrow(width);
  // Read only once: a browser's window becomes lower when the keyboard opens, which would move the
  // field that the guest has just tapped.
  const [isHigh] = useState(height >= HIGH_WINDOW);
  // Larger letters take more room, so the scale enters the width that `facesLine` asks for: 40
  // letters ask for 40 × 3.7 = 148 at scale 1, and for 222 at 1.5. Where that does not fit beside
  // the faces, the row wraps and the text goes below them; `flexGrow` lets it fill the space left
  // over.
  const fontScale = useFontScale();
  const text = textStyle(lang);
  // Faces in a high window outrank a narrow width: with three faces and a height of 800, the
  // picture gets 250 however narrow the window is. In the other cases a narrow window gets 176 and
  // a wider one 196. It is a minimum, so a long title can still make the picture taller.
  const minHeight = faces.length > 0 && isHigh ? 250 : narrow ? 176 : 196;
  // With neither counts nor a button, the picture is the last thing on the card, so the padding
  // drops to 0 and lets it reach the lower edge.
  return (
    <LinearGradient
      colors={gradients.panel}
      style={[styles.card, { paddingBottom: counts || action ? 10 : 0 }]}
    >
      <View style={[styles.hero, { minHeight }]}>
        <Image resizeMode="cover" source={art} style={styles.art} />
        <View style={ui.shine} />
        <View style={[styles.top, lineStyle(lang)]}>
          {back}
          <Text style={[styles.chip, live && styles.live]}>{chip}</Text>
        </View>
        <View style={styles.title}>
          <Shade />
          <Text style={[styles.role, text]}>{joinParts(roleLine, occasion)}</Text>
          <Text
            numberOfLines={3}
            role="heading"
            style={[styles.name, nameStyle(lang), narrow && styles.narrowName]}
          >
            {name}
          </Text>
          <Text style={[styles.when, text]}>{whenLine}</Text>
          {faces.length > 0 && (
            <View style={[styles.people, lineStyle(lang)]}>
              <FaceRow faces={faces} lang={lang} />
              {facesLine !== undefined && (
                <Text
                  style={[
                    styles.when,
                    text,
                    { flexGrow: 1, flexBasis: facesLine.length * HALF_LETTER * fontScale },
                  ]}
                >
                  {facesLine}
                </Text>
              )}
            </View>
          )}
        </View>
      </View>

      {counts && (
        <View style={[styles.counts, lineStyle(lang)]}>
          {GUEST_STATUSES.map((status) => {
            const label = hostPageCopy[lang][status];
            return (
              <View key={status} style={styles.count}>
                <Text style={[styles.number, { color: countInk[status] }]}>{counts[status]}</Text>
                <Text {...labelFit(label, 14)} style={styles.countLabel}>
                  {label}
                </Text>
              </View>
            );
          })}
        </View>
      )}
      {action && (
        <View style={styles.action}>
          <Action {...action} lang={lang}>
            {action.label}
          </Action>
          {actionNote !== undefined && <Note lang={lang}>{actionNote}</Note>}
        </View>
      )}
    </LinearGradient>
  );
}

const FACE = 26;
/**
 * Half the usual width of a letter: `facesLine` stands beside the faces if two lines are enough
 * there.
 */
const HALF_LETTER = 3.7;

/**
 * The place in the row serves as the key, because the faces carry no id and two guests may share
 * both name and avatar.
 */
function FaceRow({ faces, lang }: { faces: NonNullable<NuvraCardProps['faces']>; lang: Locale }) {
  // Each face after the first slides over the one before it by a quarter of its size, 26 / 4 =
  // 6.5, so six faces take 26 + 5 × 19.5 = 123.5 instead of 156. The margin belongs on the side of
  // the previous face, which is the right side in a right-to-left language.
  const overlap = { [isRtl(lang) ? 'marginRight' : 'marginLeft']: -FACE / 4 };
  return (
    <View style={lineStyle(lang)}>
      {faces.slice(0, MOST_FACES).map(({ name, avatarId }, place) => (
        <View key={place} style={place > 0 && overlap}>
          <GuestFace avatarId={avatarId} label={name} ring={palette.indigo} size={FACE} />
        </View>
      ))}
    </View>
  );
}

/**
 * `CC` and `80` after a palette colour are hex for an opacity of about 80% and 50%, which works as
 * long as that colour is written with six hex digits. The card's hidden overflow clips the picture
 * to the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: 24,
    borderWidth: 1,
    borderColor: palette.line,
    overflow: 'hidden',
    gap: 10,
  },
  art: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  hero: { justifyContent: 'space-between' },
  /** Above the shade of the title, which would darken the button. */
  top: { zIndex: 1, alignItems: 'center', gap: 8, padding: 8, paddingBottom: 0 },
  chip: {
    flexShrink: 1,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
    overflow: 'hidden',
    backgroundColor: `${palette.night}CC`,
    fontFamily: fonts.label,
    fontSize: 12,
    lineHeight: 20,
    color: palette.cream,
  },
  live: { borderColor: '#FF9A8B', backgroundColor: '#B8392D' },
  title: { paddingHorizontal: 16, paddingBottom: 8 },
  role: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.mint },
  name: { fontFamily: fonts.bold, fontSize: 25, lineHeight: 35, color: palette.cream },
  narrowName: { fontSize: 22, lineHeight: 32 },
  when: { fontFamily: fonts.text, fontSize: 13, lineHeight: 21, color: palette.cream },
  counts: { gap: 8, paddingHorizontal: 16 },
  count: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 8,
    borderRadius: 14,
    backgroundColor: `${palette.night}80`,
  },
  number: { fontFamily: fonts.bold, fontSize: 24, lineHeight: 32, fontVariant: ['tabular-nums'] },
  countLabel: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: palette.lavender,
    textAlign: 'center',
  },
  people: {
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    paddingTop: 3,
  },
  action: { gap: 8, paddingHorizontal: 16 },
});
