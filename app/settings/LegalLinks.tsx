/*
 * Shows a wrapping row of links, one for each legal page. A press opens the web origin followed by
 * the language and the page name, so 'terms' in German leads to the path /de/terms.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { openAddress } from '@/platform/links';
import { settings } from '@/platform/settings';

/**
 * Each entry is both the last part of the address and the key of its label, so renaming one
 * changes the link too.
 */
const PAGES = ['privacy', 'terms', 'imprint'] as const;

/**
 * The type demands every page in every language; a new page or locale does not compile until its
 * labels exist.
 */
const labels: Record<Locale, Record<(typeof PAGES)[number], string>> = {
  ar: { privacy: 'الخصوصية', terms: 'الشروط', imprint: 'بيانات الناشر' },
  en: { privacy: 'Privacy', terms: 'Terms', imprint: 'Imprint' },
  nl: { privacy: 'Privacy', terms: 'Voorwaarden', imprint: 'Bedrijfsgegevens' },
  de: { privacy: 'Datenschutz', terms: 'Bedingungen', imprint: 'Impressum' },
  fr: { privacy: 'Confidentialité', terms: 'Conditions', imprint: 'Mentions légales' },
};

/** Links to the legal pages of the website, in the language of the app. */
export function LegalLinks({ lang }: { lang: Locale }) {
  return (
    <View style={[styles.row, lineStyle(lang)]}>
      {PAGES.map((page) => (
        <Press
          key={page}
          onPress={() => {
            // On a phone without a browser, the link does nothing.
            openAddress(`${settings.webOrigin}/${lang}/${page}`).catch(() => undefined);
          }}
          role="link"
          style={[ui.frameless, styles.link]}
        >
          <Text style={styles.label}>{labels[lang][page]}</Text>
        </Press>
      ))}
    </View>
  );
}

/**
 * The minimum of 44 by 44 keeps the touch area larger than the small text.
 */
const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', gap: 18 },
  link: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  label: {
    fontFamily: fonts.text,
    fontSize: 12.5,
    lineHeight: 20,
    color: palette.mint,
    textDecorationLine: 'underline',
  },
});
