/*
 * Draws one table as a row: the game's picture, then a title or the game's name, any children, and
 * a note with the player count and status. Nothing is stored; the note is worked out from the
 * table's phase and count at each render, so a new `table` prop is enough to update it.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { GatheringTable } from '@/contracts/gathering-tables';
import type { Locale } from '@/contracts/locales';
import { roomPlayerLimits } from '@/contracts/table/games';
import { nuvraGamesCopy, tableGameName } from '@/gatherings/copy/games';
import { isOpen } from '@/gatherings/rules/tables';
import { ArtIcon, Note, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

/**
 * Limited to these fields so that both a full `GatheringTable` and a `LiveGame` fit.
 */
type Table = Pick<GatheringTable, 'game' | 'phase' | 'playerCount'>;

/**
 * The player count matters only in the lobby. With a limit of four, three players give `lobby` and
 * four give `ready`; once the phase has moved on, the result is `playing` or `finished`, however
 * many chairs are taken.
 */
function statusText(lang: Locale, { game, phase, playerCount }: Table): string {
  const words = nuvraGamesCopy[lang];
  if (phase !== 'lobby') return isOpen({ phase }) ? words.playing : words.finished;
  return playerCount < roomPlayerLimits(game).max ? words.lobby : words.ready;
}

const countLine = (lang: Locale, table: Table): string =>
  `${nuvraGamesCopy[lang].players(table.playerCount)} · ${statusText(lang, table)}`;

type TableLineProps = PropsWithChildren<{
  lang: Locale;
  table: Table;
  /** Shown in place of the game's name. */
  title?: string;
  /** Leaves more space for the text, beside a button. */
  smallArt?: boolean;
}>;

/** Shows a table's game, its number of players, and whether the game has begun. */
export function TableLine({ lang, table, title, smallArt = false, children }: TableLineProps) {
  return (
    <View style={[ui.row, lineStyle(lang), smallArt && styles.close]}>
      <ArtIcon name={gameIconName(table.game)} size={smallArt ? 24 : 46} />
      <View style={styles.rest}>
        {title ? (
          <Text style={[styles.title, textStyle(lang)]}>{title}</Text>
        ) : (
          <Paragraph accent lang={lang}>
            {tableGameName(lang, table.game)}
          </Paragraph>
        )}
        {children}
        <Note lang={lang}>{countLine(lang, table)}</Note>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  close: { gap: 8 },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 25, color: palette.cream },
});
