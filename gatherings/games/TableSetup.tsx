/*
 * Draws the host's panel for picking a game and then shows what fits the choice: the score book, a
 * way back to the game's open table, or the settings for a new one. The choice, the tables and the
 * error come from the parent; only the settings and a tap count are kept here. A tap on a tile
 * goes up through `onChoose` and returns as `choice` and `table`. Both table buttons end in
 * `onOpen`, with a room code for a known table or with `create` for a new one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { GatheringTable } from '@/contracts/gathering-tables';
import type { Locale } from '@/contracts/locales';
import { nuvraGamesCopy, tableGameName } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { fillOne } from '@/gatherings/copy/words';
import {
  computerNote,
  type OccasionSetup,
  offersComputer,
  peopleOnlyNote,
  type SetupChoice,
} from '@/gatherings/rules/tables';
import { Choices } from '@/packages/ui/Choices';
import { Action, ArtIcon, ErrorLine, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { SwitchRow } from '@/packages/ui/SwitchRow';
import { lineStyle } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { scoreCopy } from '@/words/score/score-copy';
import { trixModeCopy } from '@/words/trix-mode';

import { gatheringGameArt, notebookArt } from './game-art';
import { GameTile } from './GameTile';
import type { OpenRequest } from './gathering-tables';
import { TableLine } from './TableLine';
import { TileRows } from './TileRows';

type TableSetupProps = {
  lang: Locale;
  setup: OccasionSetup;
  /** Null until the tables are read, unless the host has already chosen. */
  choice: SetupChoice | null;
  /**
   * The panel does not store the choice itself: a tile looks chosen only once the parent passes it
   * back as `choice`.
   */
  onChoose: (choice: SetupChoice) => void;
  /**
   * Whether the tables are read. Before that, no new one can be opened, since there may be one
   * already.
   */
  ready: boolean;
  /** The open table of the chosen game. */
  table: GatheringTable | null;
  /**
   * Locks the tiles, settings and buttons together, while `ready` holds back only the button for a
   * new table.
   */
  disabled: boolean;
  error: string;
  onOpen: (request: OpenRequest) => void;
  /**
   * Without this, the score book is not offered, even if `setup.notebook` is set. The
   * `onNotebook!` below relies on that.
   */
  onNotebook?: () => void;
};

/** Lets the host of a card night or a match choose a game and open its table. */
export function TableSetup(props: TableSetupProps) {
  const { lang, setup, choice, onChoose, ready, table, disabled, error } = props;
  const { onOpen, onNotebook } = props;
  // Held here and not in `NewTable`, which unmounts when the score book or a game with an open
  // table is chosen and would lose the settings.
  const [options, setOptions] = useState<TableOptions>({ computer: true, partners: false });
  /** How often the host has tapped a game, or the score book. */
  const [taps, setTaps] = useState(0);
  // The page scrolls after each of these taps: one more would choose another game or open a table.
  useTapGuard('harm', taps);
  const words = hostPageCopy[lang];
  const cards = setup.kind === 'cards';
  // Copied because the score book may be pushed onto it, which must not change the caller's
  // `setup.games`.
  const choices: SetupChoice[] = [...setup.games];
  // Counts towards the layout too: two games and the score book make one row of three, while four
  // choices make two rows of two.
  if (setup.notebook && onNotebook) choices.push('notebook');

  return (
    <Panel>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name={cards ? 'tpl-cards' : 'tpl-match'} />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {cards ? words.setupTitle : words.matchTitle}
          </Heading>
        </View>
      </View>
      <Paragraph lang={lang}>{cards ? words.setupBody : words.matchBody}</Paragraph>
      <View role="radiogroup">
        <TileRows columns={choices.length === 3 ? 3 : 2} lang={lang}>
          {choices.map((option) => (
            <GameTile
              art={option === 'notebook' ? notebookArt : gatheringGameArt(option)}
              chosen={option === choice}
              disabled={disabled}
              key={option}
              lang={lang}
              name={option === 'notebook' ? scoreCopy[lang].title : tableGameName(lang, option)}
              onPress={() => {
                // Counts taps instead of watching `choice`, so a second tap on the chosen game
                // also gives the tap guard and `ScrollIntoView` a new value. At 0, before the
                // first tap, `ScrollIntoView` gets null.
                setTaps(taps + 1);
                onChoose(option);
              }}
            />
          ))}
        </TileRows>
      </View>
      {choice === 'notebook' && (
        <>
          <Paragraph lang={lang}>{words.notebookNote}</Paragraph>
          <Action disabled={disabled} icon="tpl-cards" lang={lang} onPress={onNotebook!}>
            {words.openNotebook}
          </Action>
        </>
      )}
      {table && (
        <View style={styles.table}>
          <TableLine
            lang={lang}
            table={table}
            title={fillOne(words.tableOpen, 'game', tableGameName(lang, table.game))}
          />
          <Action
            disabled={disabled}
            icon="ui-cards"
            lang={lang}
            onPress={() => onOpen({ game: table.game, roomCode: table.code })}
          >
            {words.backToTable}
          </Action>
        </View>
      )}
      {choice && choice !== 'notebook' && !table && (
        <NewTable
          disabled={disabled}
          game={choice}
          lang={lang}
          options={options}
          onChange={setOptions}
          onOpen={onOpen}
          ready={ready}
          setup={setup}
        />
      )}
      {/* The end of the panel, where the button for the chosen game stands. */}
      <ScrollIntoView step={taps || null}>
        <ErrorLine lang={lang}>{error}</ErrorLine>
      </ScrollIntoView>
    </Panel>
  );
}

/** How the next table is played; kept while the host looks at other games. */
type TableOptions = { computer: boolean; partners: boolean };

type NewTableProps = Pick<TableSetupProps, 'lang' | 'setup' | 'ready' | 'disabled' | 'onOpen'> & {
  /**
   * Narrower than `SetupChoice`: the caller rules out `'notebook'` before it renders `NewTable`.
   */
  game: OpenRequest['game'];
  options: TableOptions;
  /**
   * Takes the whole object, so each control spreads the old options to keep the other setting.
   */
  onChange: (options: TableOptions) => void;
};

/**
 * Shown only when the chosen game has no open table. It keeps no state: the controls report
 * changes to `TableSetup`, and the button turns the current options into a request.
 */
function NewTable(props: NewTableProps) {
  const { lang, setup, game, ready, disabled, onOpen, options, onChange } = props;
  const { computer, partners } = options;
  const words = hostPageCopy[lang];
  const modes = trixModeCopy[lang];
  const withComputer = offersComputer(setup, game);
  // Options left over from another game are filtered here. If the host picks pairs for `trix` and
  // then chooses `who`, `options.partners` is still true but `create.partners` is undefined;
  // likewise `computer` is false wherever the setup does not offer it, whatever the switch last
  // said.
  const create: OpenRequest['create'] = {
    computer: withComputer && computer,
    partners: game === 'trix' && partners ? true : undefined,
  };
  return (
    <>
      {game === 'trix' && (
        <>
          <Choices
            disabled={disabled}
            label={modes.mode}
            lang={lang}
            name={(inPairs) => (inPairs ? modes.partners : modes.singles)}
            onChange={(inPairs) => onChange({ ...options, partners: inPairs })}
            options={[false, true]}
            value={partners}
          />
          <Note lang={lang}>{partners ? modes.partnersNote : modes.singlesNote}</Note>
        </>
      )}
      {withComputer && (
        <View>
          <SwitchRow
            disabled={disabled}
            label={words.computer}
            lang={lang}
            on={computer}
            onChange={(on) => onChange({ ...options, computer: on })}
          />
          <Note lang={lang}>{words[computer ? computerNote(game) : peopleOnlyNote(game)]}</Note>
        </View>
      )}
      <Action
        disabled={disabled || !ready}
        icon={setup.kind === 'cards' ? 'ui-cards' : 'ui-people'}
        lang={lang}
        onPress={() => onOpen({ game, create })}
      >
        {setup.kind === 'cards' ? words.open : nuvraGamesCopy[lang].resume}
      </Action>
    </>
  );
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  table: {
    gap: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: palette.mint,
    backgroundColor: palette.night,
  },
});
