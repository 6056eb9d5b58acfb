/*
 * Shows one menu page at a time in a sheet and carries a chosen theme through to its announcement.
 * The parent owns the page: presses call `onPage`, and null closes the menu. A choice goes out
 * through the table's `onChoose` if there is one, otherwise to the player's own settings. It is
 * kept as a pick until the announcement has run, or dropped if the table ends its request without
 * taking the theme over. The component must therefore stay mounted while the menu is closed.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { fonts } from '@/packages/ui/palette';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { TABLE, withDirectionMark } from '@/table/look';
import { pickerLine } from '@/table/picker/picker-layout';
import { ThemePicker } from '@/table/picker/ThemePicker';
import { themeWords } from '@/table/themes/copy';
import { useThemeChoice } from '@/table/themes/ThemeProvider';
import { tableTheme } from '@/table/themes/themes';
import { tableWords } from '@/words/trick-words';

import type { Confirmation, TableChrome } from './chrome';
import { MenuEntry } from './MenuEntry';
import { MenuSheet } from './MenuSheet';
import { ThemeApplied } from './ThemeApplied';

/** Null while the menu is closed. */
export type TableMenuPage = 'list' | 'sheet' | 'rules' | 'theme' | 'leave' | 'close' | null;

type TableMenuProps = {
  page: TableMenuPage;
  onPage: (page: TableMenuPage) => void;
  rtl: boolean;
  lang: Locale;
  chrome: TableChrome;
  /** The score sheet, if the game has one. */
  sheet?: ReactNode;
  rules: ReactNode;
  /**
   * While true, leaving and closing cannot be confirmed. The change back to false settles a pick
   * that waits for the table.
   */
  busy: boolean;
};

/**
 * The theme that the user has picked; `awaited` if an online table must first take it over for
 * everyone.
 */
type PickedTheme = { id: TableThemeId; at: number; awaited: boolean };

/**
 * The menu of a card table, with pages for the score sheet, the rules, the theme and for leaving.
 */
export function TableMenu({ page, onPage, rtl, lang, chrome, sheet, rules, busy }: TableMenuProps) {
  const { choose } = useThemeChoice();
  const [pick, setPick] = useState<PickedTheme | null>(null);
  const { theme, leave, close } = chrome;
  const words = tableWords[lang];
  const dismiss = () => onPage(null);
  useTapGuard('harm', page === 'leave' || page === 'close');

  // A pick that need not wait counts at once; an awaited one counts only when the shared theme has
  // the same id.
  const applied = pick !== null && (!pick.awaited || theme.id === pick.id);
  const [wasBusy, setWasBusy] = useState(busy);
  // State is set during rendering, so React renders again before it shows anything. `setWasBusy`
  // must run whenever the two differ, or the condition would stay true and the rendering would not
  // end.
  if (busy !== wasBusy) {
    setWasBusy(busy);
    // The request is over and the table has kept its old theme: there is nothing to announce.
    if (!busy && pick && !applied) setPick(null);
  }

  // If a host at a classic table picks roof, `isInUse` is false and `awaited` is true, so the
  // announcement waits for the table. Without `onChoose` a pick is never awaited, since the
  // player's own theme depends on nobody else.
  const chooseTheme = (id: TableThemeId, shownAlready: boolean) => {
    dismiss();
    // Until the host has chosen a theme for everyone, each player sees their own.
    const isInUse = theme.onChoose ? id === theme.id : shownAlready;
    // The time becomes the key of the announcement, so picking again mounts a new one with its
    // full time.
    setPick({ id, at: Date.now(), awaited: theme.onChoose !== undefined && !isInUse });
    // Lets the menu close first, because a new theme draws the whole table again.
    if (!isInUse) setTimeout(theme.onChoose ?? choose, 0, id);
  };

  // `onChoose` is tested first, because a host can have it before any theme is shared.
  const themeTitle =
    themeWords[lang][theme.onChoose ? 'shared' : theme.id !== undefined ? 'title' : 'personal'];
  const titles = {
    list: words.menu,
    sheet: words.sheet,
    rules: words.rules,
    theme: themeTitle,
    leave: leave?.label ?? '',
    close: close?.label ?? '',
  };
  // Without a question this gives undefined, and the page stays empty.
  const confirmation = (question: Confirmation | undefined) =>
    question && <Confirm busy={busy} dismiss={dismiss} question={question} rtl={rtl} />;

  // These are functions, so that only the open page is built.
  const pages = {
    list: () => (
      <MenuList
        busy={busy}
        chrome={chrome}
        dismiss={dismiss}
        onPage={onPage}
        rtl={rtl}
        titles={titles}
        withSheet={Boolean(sheet)}
      />
    ),
    sheet: () => <ScrollView style={styles.scroll}>{sheet}</ScrollView>,
    rules: () => (
      <ScrollView contentContainerStyle={styles.rules} style={styles.scroll}>
        {rules}
      </ScrollView>
    ),
    theme: () => (
      <ThemePicker
        busy={busy}
        lang={lang}
        notice={chrome.notice}
        onChoose={chooseTheme}
        readOnly={theme.id !== undefined && !theme.onChoose}
        rtl={rtl}
        sharedId={theme.id}
      />
    ),
    leave: () => confirmation(leave),
    close: () => confirmation(close),
  };

  const toList = { label: words.menu, onPress: () => onPage('list') };
  // The theme page leads back to the table, not to the list, so the new look can be seen.
  const away = { label: words.dismiss, onPress: dismiss };
  // The announcement stands beside the sheet, not in it, because choosing a theme closes the sheet
  // first.
  return (
    <>
      <MenuSheet
        back={page === 'list' ? undefined : page === 'theme' ? away : toList}
        dismissLabel={words.dismiss}
        onDismiss={dismiss}
        rtl={rtl}
        title={page ? titles[page] : ''}
        visible={page !== null}
      >
        {page && pages[page]()}
      </MenuSheet>
      {applied && (
        <ThemeApplied
          key={pick.at}
          onDone={() => setPick(null)}
          rtl={rtl}
          text={pickerLine(themeWords[lang].applied, { name: tableTheme(pick.id).names[lang] })}
        />
      )}
    </>
  );
}

type MenuListProps = Pick<TableMenuProps, 'chrome' | 'onPage' | 'rtl' | 'busy'> & {
  titles: Record<Exclude<TableMenuPage, null>, string>;
  withSheet: boolean;
  dismiss: () => void;
};

function MenuList({ chrome, onPage, rtl, busy, titles, withSheet, dismiss }: MenuListProps) {
  const { report, back, leave, close } = chrome;
  const open = (page: keyof typeof titles) => () => onPage(page);
  // The menu is told to close before the entry's own handler runs, so the handler need not do it.
  const go = (onPress: () => void) => () => {
    dismiss();
    onPress();
  };
  return (
    <ScrollView contentContainerStyle={styles.entries} style={styles.scroll}>
      {withSheet && <MenuEntry label={titles.sheet} onPress={open('sheet')} rtl={rtl} />}
      <MenuEntry label={titles.rules} onPress={open('rules')} rtl={rtl} />
      <MenuEntry label={titles.theme} onPress={open('theme')} rtl={rtl} />
      {report && <MenuEntry label={report.label} onPress={go(report.onPress)} rtl={rtl} />}
      <MenuEntry label={back.label} onPress={go(back.onPress)} rtl={rtl} tone="mint" />
      {leave && (
        <MenuEntry
          disabled={busy}
          label={leave.label}
          onPress={open('leave')}
          rtl={rtl}
          tone="coral"
        />
      )}
      {close && (
        <MenuEntry
          disabled={busy}
          label={close.label}
          onPress={open('close')}
          rtl={rtl}
          tone="coral"
        />
      )}
    </ScrollView>
  );
}

type ConfirmProps = { question: Confirmation; rtl: boolean; busy: boolean; dismiss: () => void };

/**
 * `busy` blocks only the confirming button; the cancelling one keeps working.
 */
function Confirm({ question, rtl, busy, dismiss }: ConfirmProps) {
  const confirm = () => {
    dismiss();
    question.onConfirm();
  };
  return (
    <ScrollView contentContainerStyle={styles.entries} style={styles.scroll}>
      <Text style={[styles.ask, textStyle(rtl)]}>{withDirectionMark(question.ask, rtl)}</Text>
      <MenuEntry
        disabled={busy}
        label={question.confirm}
        onPress={confirm}
        rtl={rtl}
        tone="coral"
      />
      <MenuEntry label={question.cancel} onPress={dismiss} rtl={rtl} />
    </ScrollView>
  );
}

/**
 * The scroll view is as high as its content, and shrinks and scrolls when the sheet has less room.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  entries: { gap: 8 },
  // The letters of the last Arabic line reach below it and would be cut off.
  rules: { paddingBottom: 6 },
  ask: { fontFamily: fonts.text, fontSize: 14, lineHeight: 24, color: TABLE.cream },
});
