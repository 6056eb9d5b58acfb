/*
 * Draws a page of samples that shows the shared interface parts in one language, in named groups
 * from texts and buttons to colours. The language passed in selects the texts from `copy` and goes
 * down to the samples, so a new `lang` redraws the page in that language. The page itself keeps no
 * state. The samples that react to the user, a leave button with its dialog, a level choice and a
 * name field, are small components with their own state, so using one doesn't render the others
 * again.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { ALL_FACES } from '@/contracts/avatars';
import { type Locale, TEMPLATES } from '@/contracts/locales';
import { LEVELS, type Level } from '@/games/packs/question-pack';
import { Avatar } from '@/packages/ui/Avatar';
import { BrandWordmark } from '@/packages/ui/BrandWordmark';
import { Choices } from '@/packages/ui/Choices';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import {
  Action,
  ArtIcon,
  ErrorLine,
  Field,
  Heading,
  Panel,
  Paragraph,
  ui,
} from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { formatNumber, formatSignedNumber } from '@/packages/ui/numbers';
import { hues, palette } from '@/packages/ui/palette';
import { icons, isIconName, occasionBackground } from '@/packages/ui/pictures';
import { BackAction, QuietAction } from '@/packages/ui/QuietAction';
import { fill, lineStyle, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import { SampleGroup } from './SampleGroup';

/**
 * Given to samples whose press has no effect here. The dialog in `Leave` gets it for `onConfirm`
 * too, so confirming there changes no state in this code.
 */
const nothing = () => undefined;

/** Names as users enter them: in Arabic or Latin letters, with an emoji, or too long. */
const names = ['ريما', 'Jean-Baptiste Vanderwalle-Schimmelpfennig', '🎲 Sami', 'عبد الرحمن الحمصي'];

/**
 * The rows of names pair each name with 1250.5 - index * 900, which gives 1250.5, 350.5, -549.5
 * and -1449.5, so both signs and a fraction appear. The names also serve as React keys and must
 * therefore differ from each other.
 */
export function UiKit({ lang }: { lang: Locale }) {
  const words = copy[lang];
  // `lineStyle` comes second because the later style wins where both set the same property.
  const row = [ui.row, lineStyle(lang)];
  // A style array may contain another one, so `row` is reused whole. Wrapping is needed where many
  // small pictures would otherwise run past the edge of the screen.
  const wrapped = [row, styles.wrapped];

  // In the text given to `fill`, `{name}` and `{n}` have no dollar sign, so they stay in the
  // string as placeholders for `fill` to replace, here with the longest name and the number 12.
  // `Object.keys` returns plain strings; filtering with `isIconName` narrows them to the names
  // that `ArtIcon` accepts. The group "Dialog" draws its dialog in the page, inside a box of fixed
  // height, while `Leave` opens one through `DeleteDialog`.
  return (
    <>
      <SampleGroup name="Text">
        <View style={row}>
          <BrandWordmark lang={lang} size={40} />
        </View>
        <Heading lang={lang}>{words.headline}</Heading>
        <Heading lang={lang} small>
          {words.emptyTitle}
        </Heading>
        <Heading lang={lang} oneLine>
          {words.emptyTitle}
        </Heading>
        <Paragraph lang={lang}>{words.emptyBody}</Paragraph>
        <Paragraph accent lang={lang}>
          {words.organizing}
        </Paragraph>
        <ErrorLine lang={lang}>{words.playerError}</ErrorLine>
      </SampleGroup>

      <SampleGroup name="Buttons">
        <BackAction lang={lang} onPress={nothing}>
          {words.back}
        </BackAction>
        <Action lang={lang} onPress={nothing}>
          {words.create}
        </Action>
        <Action icon="ui-link" lang={lang} onPress={nothing} secondary>
          {words.join}
        </Action>
        <Action disabled icon="ui-vote" lang={lang} onPress={nothing}>
          {words.voting}
        </Action>
        <Action icon="ui-people" lang={lang} onPress={nothing} secondary>
          {words.modeRemoteSub}
        </Action>
        <QuietAction lang={lang} onPress={nothing}>
          {words.guestPreview}
        </QuietAction>
        <Leave lang={lang} />
        <LinkRow
          icon="ui-people"
          lang={lang}
          line={words.modeRemoteSub}
          onPress={nothing}
          title={words.join}
        />
        <Levels lang={lang} />
      </SampleGroup>

      <SampleGroup name="Panel and fields">
        <Panel>
          <View style={row}>
            <ArtIcon name="tpl-cards" size={64} />
            <View style={styles.rest}>
              <Heading lang={lang} small>
                {words.gamesTonight}
              </Heading>
              <Paragraph lang={lang}>{words.gameBody}</Paragraph>
            </View>
          </View>
          <NameField lang={lang} />
          <Field editable={false} label={words.city} lang={lang} value="Damaskus" />
        </Panel>
      </SampleGroup>

      <SampleGroup name="Names and numbers">
        {names.map((name, index) => (
          <View key={name} style={row}>
            <Avatar index={index} size={44} />
            <Text {...nameFit} style={[ui.heading, styles.name, nameStyle(lang)]}>
              {name}
            </Text>
            <Text style={ui.heading}>{formatSignedNumber(lang, 1250.5 - index * 900)}</Text>
          </View>
        ))}
        <Paragraph lang={lang}>
          {fill(`${words.passTo} {name} · ${words.question} {n}`, {
            name: names[1],
            n: formatNumber(lang, 12),
          })}
        </Paragraph>
      </SampleGroup>

      <SampleGroup name="Dialog">
        <View style={styles.stage}>
          <View style={ui.overlay}>
            <View style={ui.dialog}>
              <Heading lang={lang} small>
                {words.endTitle}
              </Heading>
              <Paragraph lang={lang}>{words.endBody}</Paragraph>
              <Action lang={lang} onPress={nothing}>
                {words.keepPlaying}
              </Action>
              <Action lang={lang} onPress={nothing} secondary>
                {words.leave}
              </Action>
            </View>
          </View>
        </View>
      </SampleGroup>

      <SampleGroup name="Icons">
        <View style={wrapped}>
          {Object.keys(icons)
            .filter(isIconName)
            .map((name) => (
              <ArtIcon key={name} name={name} size={48} />
            ))}
        </View>
      </SampleGroup>

      <SampleGroup name="Faces">
        <View style={wrapped}>
          {ALL_FACES.map((id) => (
            <Avatar id={id} key={id} size={44} />
          ))}
        </View>
      </SampleGroup>

      <SampleGroup name="Occasions">
        <View style={wrapped}>
          {TEMPLATES.map((template) => (
            <Image key={template} source={occasionBackground(template)} style={styles.occasion} />
          ))}
        </View>
      </SampleGroup>

      <SampleGroup name="Colours">
        <Swatches colours={palette} lang={lang} />
      </SampleGroup>

      <SampleGroup name="Hues">
        <Swatches colours={hues} lang={lang} />
      </SampleGroup>
    </>
  );
}

/**
 * Takes any record of colour names, so `palette` and `hues` share it. The swatches follow the
 * order of the record, and its keys are unique, which makes them fit as React keys. An empty
 * record gives an empty row.
 */
function Swatches({ lang, colours }: { lang: Locale; colours: Record<string, string> }) {
  return (
    <View style={[ui.row, lineStyle(lang), styles.wrapped]}>
      {Object.entries(colours).map(([name, colour]) => (
        <View key={name} style={styles.colour}>
          <View style={[styles.swatch, { backgroundColor: colour }]} />
          <Text style={ui.body}>{name}</Text>
        </View>
      ))}
    </View>
  );
}

/** A button that asks in a dialog before anything is lost. */
function Leave({ lang }: { lang: Locale }) {
  const words = copy[lang];
  // Only the quiet button sets this to true, and only the dialog's `onClose` sets it back.
  const [asks, setAsks] = useState(false);
  return (
    <>
      <QuietAction deletes lang={lang} onPress={() => setAsks(true)}>
        {words.leave}
      </QuietAction>
      <DeleteDialog
        busy={false}
        cancel={words.keepPlaying}
        confirm={words.leave}
        lang={lang}
        onClose={() => setAsks(false)}
        onConfirm={nothing}
        question={words.endTitle}
        visible={asks}
      >
        <Paragraph lang={lang}>{words.endBody}</Paragraph>
      </DeleteDialog>
    </>
  );
}

/**
 * Shows a choice in which some options are closed: `canChoose` accepts 1 and 2 and refuses 3 and
 * above.
 */
function Levels({ lang }: { lang: Locale }) {
  // The type argument is needed: from the bare 1, TypeScript would infer `number`, and `value`
  // would no longer be a `Level`.
  const [level, setLevel] = useState<Level>(1);
  // The name of an option is looked up by a key built from its number, so option 2 reads `level2`.
  // A new level therefore needs a text under such a key in each language.
  return (
    <Choices
      canChoose={(option) => option < 3}
      label={copy[lang].levelLabel}
      lang={lang}
      name={(option) => copy[lang][`level${option}`]}
      onChange={setLevel}
      options={LEVELS}
      value={level}
    />
  );
}

/**
 * The field shows what this state holds, so each change has to come back through `setName`. The
 * limit of 40 is just below the second sample name, which has 41 characters and can't be typed
 * here in full.
 */
function NameField({ lang }: { lang: Locale }) {
  // Starts empty so that the placeholder, the first sample name, is visible.
  const [name, setName] = useState('');
  return (
    <Field
      label={copy[lang].yourName}
      lang={lang}
      maxLength={40}
      onChangeText={setName}
      placeholder={names[0]}
      value={name}
    />
  );
}

/**
 * `rest` and `name` take the width that their neighbours in the row leave over. `name` follows
 * `ui.heading` in its style list, so its font size of 18 replaces the heading's. A swatch of 52 in
 * a column of 72 leaves 10 on either side, and its border keeps it visible when its colour equals
 * the background.
 */
const styles = StyleSheet.create({
  wrapped: { flexWrap: 'wrap' },
  rest: { flex: 1 },
  name: { flex: 1, fontSize: 18 },
  stage: { height: 420 },
  occasion: { width: 150, height: 100, borderRadius: 14 },
  colour: { width: 72, alignItems: 'center' },
  swatch: { width: 52, height: 52, borderRadius: 14, borderWidth: 1, borderColor: palette.line },
});
