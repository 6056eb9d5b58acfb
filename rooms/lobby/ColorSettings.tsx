/*
 * Draws the colour-card options as sections of chips and switches, and holds no state of its own.
 * `table` is read on each render to decide what is lit, and a tap builds a small
 * `ColorTableChange` that `changeColorTable` turns into a whole new table for `onChange`. Nothing
 * on screen moves until the parent passes that table back in. Sections with a fixed set of answers
 * go through the `choice` helper, while the rule flags are drawn as separate switches.
 */
import type { Locale } from '@/contracts/locales';
import type { ColorTable } from '@/contracts/table/color-cards';
import { isRtl } from '@/packages/ui/text';
import { colorCardsCopy } from '@/rooms/colors/copy';
import { fillSigned, targetWord } from '@/rooms/colors/say';
import {
  changeColorTable,
  COLOR_FLAGS,
  COLOR_TARGETS,
  type ColorTableChange,
  presetOf,
} from '@/rooms/colors/settings';

import { Chip, Chips, Note, RuleToggle, Section } from './controls';

/**
 * `disabled` reaches each chip and switch alike, so the options stay readable while they can't be
 * changed.
 */
type ColorSettingsProps = {
  table: ColorTable;
  lang: Locale;
  disabled: boolean;
  /**
   * Receives the complete table after the change, not just the part that was tapped.
   */
  onChange: (table: ColorTable) => void;
};

/**
 * One chip in a row. `on` is worked out from the current table, and `change` is what a tap on the
 * chip asks for.
 */
type Option = {
  /**
   * Serves as the React key and, after "color-", as the test id, so it must be unique within its
   * row: "preset-classic" gives "color-preset-classic".
   */
  id: string;
  label: string;
  on: boolean;
  change: ColorTableChange;
  gold?: boolean;
};

/** The settings offered for colour cards, such as the house rules. */
export function ColorSettings({ table, lang, disabled, onChange }: ColorSettingsProps) {
  const { rules, partners, bots } = table;
  const words = colorCardsCopy[lang];
  const rtl = isRtl(lang);
  // The rules are matched to a preset on each render instead of storing which one was picked. If
  // the result is neither "default" nor "classic", both preset chips stay unlit.
  const preset = presetOf(rules);
  // Every chip and switch goes through here, so each change starts from the table of the latest
  // render.
  const change = (next: ColorTableChange) => onChange(changeColorTable(table, next));

  // `title` becomes the label of the chip group, and callers pass the same words as the section
  // title.
  const choice = (title: string, options: Option[]) => (
    <Chips label={title} rtl={rtl}>
      {options.map((option) => (
        <Chip
          disabled={disabled}
          gold={option.gold}
          key={option.id}
          label={option.label}
          on={option.on}
          onPress={() => change(option.change)}
          rtl={rtl}
          testID={`color-${option.id}`}
        />
      ))}
    </Chips>
  );

  // Chips send a fixed value, but a rule switch sends the opposite of what it shows: a flag that
  // is on sends `on: false`. A target of null or undefined has no text for an id, so `target ??
  // 'one'` makes it "target-one", and its test id "color-target-one".
  return (
    <>
      <Section rtl={rtl} title={words.rulesTitle}>
        {choice(words.rulesTitle, [
          {
            id: 'preset-default',
            label: words.presetDefault,
            on: preset === 'default',
            change: { preset: 'default' },
          },
          {
            id: 'preset-classic',
            label: words.presetClassic,
            on: preset === 'classic',
            change: { preset: 'classic' },
            gold: true,
          },
        ])}
        {COLOR_FLAGS.map((flag) => (
          <RuleToggle
            disabled={disabled}
            hint={fillSigned(words.flagHints[flag])}
            key={flag}
            label={fillSigned(words.flags[flag])}
            offWord={words.off}
            on={rules[flag]}
            onPress={() => change({ flag, on: !rules[flag] })}
            onWord={words.on}
            rtl={rtl}
            testID={`color-rule-${flag}`}
          />
        ))}
      </Section>
      <Section rtl={rtl} title={words.scoring}>
        {choice(
          words.scoring,
          (['penalties', 'award'] as const).map((scoring) => ({
            id: `scoring-${scoring}`,
            label: words[scoring],
            on: rules.scoring === scoring,
            change: { scoring },
          })),
        )}
      </Section>
      <Section rtl={rtl} title={words.length}>
        {choice(
          words.length,
          COLOR_TARGETS.map((target) => ({
            id: `target-${target ?? 'one'}`,
            label: targetWord(target, lang),
            on: rules.target === target,
            change: { target },
          })),
        )}
      </Section>
      <Section rtl={rtl} title={words.partners}>
        {choice(words.partners, [
          {
            id: 'partners-off',
            label: words.partnersOff,
            on: !partners,
            change: { partners: false },
          },
          { id: 'partners-on', label: words.partnersOn, on: partners, change: { partners: true } },
        ])}
        <Note rtl={rtl}>{words.partnersHint}</Note>
      </Section>
      <Section rtl={rtl} title={words.bots}>
        {choice(words.bots, [
          {
            id: 'bots-normal',
            label: words.botsNormal,
            on: bots === 'normal',
            change: { bots: 'normal' },
          },
          {
            id: 'bots-expert',
            label: words.botsExpert,
            on: bots === 'expert',
            change: { bots: 'expert' },
            gold: true,
          },
        ])}
      </Section>
    </>
  );
}
