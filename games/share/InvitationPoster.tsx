/*
 * Draws the text, badge and QR code of an invitation poster in one of two layouts, chosen by
 * `story`. The invitation data is first turned into a time line and a short link, which are then
 * placed at fixed positions. Nearly all blocks are positioned absolutely, so nothing moves aside
 * when a text grows; sizes are therefore chosen from the length of the text.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import type { Locale, Template } from '@/contracts/locales';
import type { InvitationShareData } from '@/contracts/share-data';
import { zoneLabel } from '@/contracts/zones';
import { fonts, hues } from '@/packages/ui/palette';
import { icons } from '@/packages/ui/pictures';
import { lineStyle } from '@/packages/ui/text';

import { shareCopy } from './copy';
import { posterTime } from './dates';
import { FaintText, lineSize, POSTER_INK, PosterText } from './poster-kit';
import { Qr } from './Qr';

/** Two occasions have no icon of their own. */
export function templateIcon(template: Template) {
  if (template === 'newyear') return icons['ui-confetti'];
  if (template === 'christmas') return icons['ui-gift'];
  // A new template needs a `tpl-` picture under its own name, or a branch above.
  return icons[`tpl-${template}`];
}

/**
 * Longer names get smaller type, and the longest limit must be tested first: 43 characters give
 * 28, 29 to 42 give 36. The layout matters only up to 28 characters. An emoji counts as two or
 * more.
 */
function nameSize(name: string, story: boolean): number {
  if (name.length > 42) return 28;
  if (name.length > 28) return 36;
  return story ? 50 : 42;
}

/** A little less than the width that the poster has for the time. */
const LINE_WIDTH = 455;

/**
 * `preview` shortens the printed link and is handed on to the QR code; it does not affect the
 * other texts.
 */
type InvitationPosterProps = {
  data: InvitationShareData;
  story: boolean;
  lang: Locale;
  preview: boolean;
};

export function InvitationPoster({ data, story, lang, preview }: InvitationPosterProps) {
  const { name, startsAt, timezone, placeKind, city, url } = data;
  const clock = posterTime(startsAt, timezone, lang);
  // Guests of an online gathering may live in other time zones, so the poster names the zone.
  const time = placeKind === 'online' ? `${clock} (${zoneLabel(timezone, lang, startsAt)})` : clock;
  const words = shareCopy[lang];
  // `URL` throws on a relative or malformed address, so `url` must be absolute. Only host and path
  // are printed; a query would be left out.
  const { host, pathname } = new URL(url);
  const link = host + (preview ? '/s/…' : pathname);
  // Equal insets on both sides keep a block centred and fix its width, so a long text has to wrap
  // or shrink rather than widen it.
  const at = (top: number, inset: number) => [styles.block, { top, left: inset, right: inset }];

  // The vertical positions depend on each other. Without `story`, the time block starts at 218 and
  // the badge at 298, which leaves 80 for the time, a gap of 10 and the city; with it, 330 to 425
  // leaves 95. Moving one block or enlarging its text means checking its neighbours in both
  // layouts.
  return (
    <>
      <View style={at(story ? 190 : 100, 48)}>
        <PosterText size={nameSize(name, story)}>{name}</PosterText>
      </View>
      <View style={[at(story ? 330 : 218, 38), { gap: 10 }]}>
        {/* A second line would push the city into the badge. */}
        <PosterText
          size={lineSize(time, LINE_WIDTH, story ? 22 : 20)}
          style={{ fontFamily: fonts.text }}
        >
          {time}
        </PosterText>
        <FaintText size={story ? 22 : 19}>{city}</FaintText>
      </View>
      <LinearGradient
        colors={[hues.foam, POSTER_INK.mint]}
        style={[styles.badge, story ? { top: 425, right: 58 } : { top: 298, right: 44 }]}
      >
        <PosterText size={26} style={{ color: POSTER_INK.navy }}>
          {words.coming}
        </PosterText>
      </LinearGradient>

      {story ? (
        <View style={[styles.bottomRow, lineStyle(lang)]}>
          <Qr preview={preview} size={100} url={url} />
          <View style={styles.scan}>
            <PosterText size={20}>{words.scan}</PosterText>
            <PosterText size={17} style={[styles.link, { textAlign: 'left' }]}>
              {link}
            </PosterText>
          </View>
        </View>
      ) : (
        <>
          <View style={styles.cornerCode}>
            <Qr preview={preview} size={96} url={url} />
          </View>
          <View style={styles.bottomLink}>
            <PosterText size={18} style={styles.link}>
              {link}
            </PosterText>
          </View>
        </>
      )}
    </>
  );
}

/**
 * The badge has no left edge or width here, so it grows leftwards from its `right` value with the
 * translated word. `link` forces left-to-right writing, because an address would otherwise be
 * reordered in a right-to-left language.
 */
const styles = StyleSheet.create({
  block: { position: 'absolute' },
  badge: {
    position: 'absolute',
    paddingHorizontal: 30,
    paddingVertical: 8,
    borderRadius: 32,
    borderTopWidth: 1,
    borderTopColor: '#FFFFFF99',
  },
  bottomRow: {
    position: 'absolute',
    bottom: 42,
    left: 38,
    right: 38,
    alignItems: 'center',
    gap: 18,
  },
  scan: { flex: 1, gap: 10 },
  link: { writingDirection: 'ltr' },
  cornerCode: { position: 'absolute', top: 370, right: 55 },
  bottomLink: { position: 'absolute', bottom: 24, left: 32, right: 32 },
});
