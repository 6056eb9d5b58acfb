import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { QuickMute } from '@/audio/QuickMute';
import type { Locale } from '@/contracts/locales';
import { isRtl } from '@/packages/ui/text';
import { TableNotice, TableRemark } from '@/table/bar/notices';
import { TableBar } from '@/table/bar/TableBar';
import { TableMenu } from '@/table/menu/TableMenu';
import { barHeight } from '@/table/play-layout';
import { PlayScreen } from '@/table/PlayScreen';
import { tableWords } from '@/words/trick-words';

import type { RoomChrome } from './room-chrome';
import type { TableMenuView } from './use-seat-view';

/** The height of a table without `chrome`. */
const INLINE = 760;

/** The parts of the bar that depend on the game. */
export type CardTableBar = Pick<
  ComponentProps<typeof TableBar>,
  'title' | 'glyph' | 'cost' | 'scores' | 'below'
>;
type Rows = Pick<
  ComponentProps<typeof PlayScreen>,
  'table' | 'cue' | 'hand' | 'minHand' | 'overlay' | 'resultOnly'
>;

type CardTableScreenProps = Rows & {
  lang: Locale;
  busy: boolean;
  menu: TableMenuView;
  /** Missing when a running game is only a part of the page: there is no menu then. */
  chrome?: RoomChrome;
  bar: CardTableBar;
  rules: ReactNode;
  /** The score sheet, if the game has one. */
  sheet?: ReactNode;
  /** Further sheets that open over the table. */
  children?: ReactNode;
  testID?: string;
};

/**
 * Draws a card table or its lobby: the bar, the table itself, the hand or buttons below it, and the
 * menu.
 */
export function CardTableScreen({
  lang,
  busy,
  menu: { page, open },
  chrome,
  bar,
  rules,
  sheet,
  children,
  testID,
  ...rows
}: CardTableScreenProps) {
  const rtl = isRtl(lang);
  const { height = INLINE, notice, retry, prompts, remark } = chrome ?? {};
  const { menu, rules: titleHint } = tableWords[lang];
  return (
    <View style={{ height }} testID={testID}>
      <PlayScreen
        {...rows}
        bar={
          <TableBar
            {...bar}
            audio={<QuickMute compact lang={lang} />}
            menuLabel={menu}
            onMenu={() => open('list')}
            onTitle={chrome && (() => open('rules'))}
            rtl={rtl}
            titleHint={titleHint}
          />
        }
        barHeight={barHeight({ scores: Boolean(bar.scores), strip: Boolean(bar.below) })}
        dock={
          (remark || prompts) && (
            <View style={styles.dock}>
              {remark && <TableRemark {...remark} rtl={rtl} />}
              {prompts}
            </View>
          )
        }
        height={height}
        notice={notice && <TableNotice retry={retry} rtl={rtl} text={notice} />}
      />
      {children}
      {chrome && (
        <TableMenu
          busy={busy}
          chrome={chrome}
          lang={lang}
          onPage={open}
          page={page}
          rtl={rtl}
          rules={rules}
          sheet={sheet}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ dock: { gap: 6 } });
