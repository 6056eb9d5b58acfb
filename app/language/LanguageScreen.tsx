/*
 * Lets the user try a language on this screen before saving it. A tap on a row changes only local
 * state, from which the screen takes its texts and direction. Saving hands that choice to
 * `setLanguage`, and the screen closes only if this reports success; going back closes it without
 * saving.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { languageNames } from '@/contracts/language-names';
import { LOCALES, type Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { languageCopy } from './copy';
import type { DeviceLanguage } from './use-device-language';

/** Describes each language in that language, whatever language the screen is in. */
const rows: Record<Locale, { code: string; note: string }> = {
  ar: { code: 'ع', note: 'شامي واضح، مفهوم للكل' },
  en: { code: 'EN', note: 'Casual, short, warm' },
  nl: { code: 'NL', note: 'Informeel, je en jij' },
  de: { code: 'DE', note: 'Locker, du statt Sie' },
  fr: { code: 'FR', note: 'Simple et chaleureux' },
};

/**
 * `onExit` serves both ways out: after a successful save and from the back button.
 */
type LanguageScreenProps = { language: DeviceLanguage; onExit: () => void };

/** Appears in the chosen language at once; the rest of the app changes when the user saves. */
export function LanguageScreen({ language, onExit }: LanguageScreenProps) {
  // The saved language is only the starting value. If `language.lang` changes while the screen is
  // open, the user's choice stays as it is.
  const [chosen, setChosen] = useState(language.lang);
  const { busy, setLanguage } = language;
  const copy = languageCopy[chosen];
  const rtl = isRtl(chosen);

  // When `setLanguage` returns false, the screen stays open with the choice still marked, so the
  // user can press save again.
  const save = async () => {
    if (await setLanguage(chosen)) onExit();
  };

  // While a save runs, `busy` disables the rows and both buttons, so the choice can't change and
  // the screen can't be left by them until the result is known.
  return (
    <View style={gameStyles.page}>
      <GameText rtl={rtl} title>
        {copy.title}
      </GameText>
      <GameText rtl={rtl}>{copy.lead}</GameText>
      <View style={styles.art}>
        <ArtIcon name="ui-language" size={52} />
      </View>

      <View role="radiogroup" style={styles.rows}>
        {LOCALES.map((locale) => {
          // `rows` is typed by `Locale`, so a language added there without a row here fails the
          // type check.
          const { code, note } = rows[locale];
          const name = languageNames[locale];
          const checked = locale === chosen;
          // The label gives a screen reader the language's name alone, without the code and the
          // note. The row follows the direction of the chosen language, not of the language it
          // offers. `checkedRow` comes last so that its border colour wins.
          return (
            <Press
              key={locale}
              role="radio"
              aria-checked={checked}
              aria-label={name}
              disabled={busy}
              onPress={() => setChosen(locale)}
              style={[styles.row, lineStyle(chosen), checked && styles.checkedRow]}
            >
              <Text style={styles.code}>{code}</Text>
              <View style={styles.names}>
                <Text style={[gameStyles.rowTitle, textStyle(chosen)]}>{name}</Text>
                <Text style={[gameStyles.small, textStyle(chosen)]}>{note}</Text>
              </View>
              <View style={[styles.mark, checked && styles.checkedMark]} />
            </Press>
          );
        })}
      </View>

      <GameButton disabled={busy} onPress={() => void save()}>
        {copy.save}
      </GameButton>
      <GameButton disabled={busy} onPress={onExit} secondary>
        {copy.back}
      </GameButton>
    </View>
  );
}

/**
 * The checked styles change colours only, so choosing another row moves nothing. The radius of
 * `mark` is half its size, which makes it a circle.
 */
const styles = StyleSheet.create({
  art: { alignItems: 'center' },
  rows: { gap: 8 },
  row: {
    minHeight: 68,
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  checkedRow: { borderColor: palette.mint },
  code: {
    width: 44,
    paddingVertical: 8,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: palette.indigo,
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 20,
    color: palette.cream,
    textAlign: 'center',
  },
  names: { flex: 1 },
  mark: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: palette.faint,
  },
  checkedMark: { borderColor: palette.mint, backgroundColor: palette.mint },
});
