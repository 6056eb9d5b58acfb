/*
 * Shows the tables of one gathering and starts or resumes games on them. A `GatheringTables`
 * source reads the tables and sends the requests; the component observes it, hands it the current
 * page after each render and polls it on an interval. From the tables, the clock and the host's
 * role it works out what to offer: a prepared setup or suggestions, the rows of tables, and a
 * sheet with all games. Every button ends in the same `source.open`, so the busy state and a
 * refusal are shared by all of them.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import { serviceClock } from '@/account/service-clock';
import type { GatheringTable } from '@/contracts/gathering-tables';
import type { Locale } from '@/contracts/locales';
import { isCardGame, type RoomGame } from '@/contracts/table/games';
import { nuvraGamesCopy, tableGameName } from '@/gatherings/copy/games';
import { journeyCopy } from '@/gatherings/copy/journey';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { fillOne } from '@/gatherings/copy/words';
import { useInterval, useNow } from '@/gatherings/kit/use-now';
import { peopleComing } from '@/gatherings/rules/replies';
import { nuvraOver } from '@/gatherings/rules/stage';
import {
  hasChair,
  initialChoice,
  isOpen,
  type OccasionSetup,
  openTable,
  type SetupChoice,
  suggestedGames,
} from '@/gatherings/rules/tables';
import { useFontScale } from '@/packages/ui/font-scale';
import { Action, ErrorLine, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { palette } from '@/packages/ui/palette';
import { QuietAction } from '@/packages/ui/QuietAction';
import { onRefresh } from '@/packages/ui/refresh';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle } from '@/packages/ui/text';
import { useObservable } from '@/platform/observable';

import { AllGamesSheet } from './AllGamesSheet';
import { gatheringGameArt, gatheringGameIds } from './game-art';
import { GameTile } from './GameTile';
import { GatheringTables, isComing, type OpenRequest, type TablesPage } from './gathering-tables';
import { tableNews } from './table-news';
import { TableLine } from './TableLine';
import { TableSetup } from './TableSetup';
import { TileRows } from './TileRows';

/**
 * Milliseconds between two polls of the source.
 */
const READ_MS = 5000;

/**
 * The source needs both omitted fields, but here they may be missing; `Tables` fills in their
 * defaults before it passes them on.
 */
type GatheringGamesProps = Omit<TablesPage, 'hosting' | 'disabled'> & {
  lang: Locale;
  disabled?: boolean;
  /** Whether the user acts as the host; false while the host looks at the page as a guest. */
  hosting?: boolean;
  /**
   * With a setup, the host gets the setup panel in place of the suggested games.
   */
  setup?: OccasionSetup | null;
  /**
   * Reaches only the setup panel, so it has no effect without `setup`.
   */
  onNotebook?: () => void;
  /**
   * Draws the buttons of the tables less prominently, because the page already has its main button
   * above.
   */
  quiet?: boolean;
  /**
   * The user has just opened this part: it scrolls into view at once, and again when the tables are
   * read.
   */
  arriving?: boolean;
};

/** Shows the online tables of a gathering, and lets its host open new ones. */
export function GatheringGames(props: GatheringGamesProps) {
  // The key remounts everything when the page turns to another gathering. Without it, the source
  // made for the first code would live on, along with the choice and the open sheet.
  return <Tables key={props.event.code} {...props} />;
}

function Tables(props: GatheringGamesProps) {
  const { event, lang, onOpenGame, onHeld, onNotebook, setup = null, disabled = false } = props;
  // A missing `hosting` follows the event, but an explicit false wins over it, as when the host
  // looks at the page as a guest.
  const { hosting = event.isHost === true, quiet = false, arriving = false } = props;
  // The initializer runs once per mount, so rendering again does not start a second source.
  const [source] = useState(() => new GatheringTables(event.code, connection, serviceClock.now));
  const { tables, loading, failed, busy, refusal } = useObservable(source);
  // Null means that the user has not chosen yet, and the initial choice applies.
  const [chosen, setChosen] = useState<SetupChoice | null>(null);
  const [sheet, setSheet] = useState(false);
  const now = useNow();

  // Has no dependency list on purpose: the source gets the newest props and callbacks after each
  // render. It must also stay above the next effect, because effects run in order and the source
  // should know its page before it is shown.
  useEffect(() => source.setPage({ event, hosting, disabled, onOpenGame, onHeld }));
  useEffect(() => source.show(), [source]);
  // `read` is handed over without its object, so it has to work when called on its own.
  useEffect(() => onRefresh(source.read), [source]);
  // Tables that are listed here count as seen, so each new list is reported.
  useEffect(() => tableNews.markSeen(tables ?? []), [tables]);
  useInterval(READ_MS, () => source.poll());

  const words = nuvraGamesCopy[lang];
  const page = nuvraPageCopy[lang];
  const ended = nuvraOver(event, now);
  const coming = isComing({ event, hosting });
  const mayOpen = hosting && !ended;
  // After the end, the setup is dropped too. Its table then returns to the list below, unless it
  // is still in the lobby.
  const offered = mayOpen ? setup : null;
  // The user's own choice goes first. The initial one depends on the tables, so there is none
  // until they have been read.
  const choice = offered && (chosen ?? (tables && initialChoice(offered, tables)));
  const setupTable = choice && openTable(tables ?? [], choice);
  // The setup panel already shows its own table, so the list leaves it out. The comparison is by
  // identity, so `openTable` has to return the very object from `tables`. Once the gathering is
  // over, tables still in the lobby disappear as well, while the others stay as rows without a
  // button.
  const listed = (tables ?? []).filter(
    (table) => table !== setupTable && !(ended && table.phase === 'lobby'),
  );
  // Covers a running request too. The link to all games looks only at `disabled`, so the sheet can
  // be opened meanwhile, but its tiles stay locked.
  const locked = disabled || busy;
  // Shown in one place only: in the setup panel if there is one, otherwise in the list's panel.
  const error = refusal ? journeyCopy[lang][refusal] : '';
  const open = (request: OpenRequest) => void source.open(request);
  // The sheet closes before the answer comes, so a refusal is seen on the page behind it.
  const openListed = (game: RoomGame) => {
    setSheet(false);
    open({ game });
  };

  // The step changes once the first read has succeeded or failed, and this change makes the page
  // scroll again.
  const part = tables || failed ? 'tables' : 'title';
  return (
    <ScrollIntoView step={arriving ? part : null} style={ui.stack}>
      {offered && (
        <TableSetup
          choice={choice}
          disabled={locked}
          error={error}
          lang={lang}
          onChoose={setChosen}
          onNotebook={onNotebook}
          onOpen={open}
          ready={tables !== null}
          setup={offered}
          table={setupTable}
        />
      )}
      <Panel>
        <Heading lang={lang} small>
          {words.title}
        </Heading>
        <Paragraph accent={ended} lang={lang}>
          {ended ? words.ended : words.intro}
        </Paragraph>
        {loading && !tables && <Paragraph lang={lang}>{words.loading}</Paragraph>}
        {failed && <Paragraph lang={lang}>{words.error}</Paragraph>}
        {!offered && <ErrorLine lang={lang}>{error}</ErrorLine>}
        {tables?.length === 0 && !hosting && !ended && (
          <Paragraph lang={lang}>{words.empty}</Paragraph>
        )}
        {listed.map((table) => (
          <TableRow
            coming={coming}
            disabled={locked}
            ended={ended}
            key={table.code}
            lang={lang}
            onOpen={open}
            quiet={quiet}
            table={table}
            waits={table.phase === 'lobby' && !hosting && !ended}
          />
        ))}
        {mayOpen && !setup && (
          <Suggestions
            busy={busy}
            disabled={locked}
            lang={lang}
            onOpen={openListed}
            people={peopleComing(event.guests)}
          />
        )}
        {mayOpen && (
          <LinkRow
            disabled={disabled}
            icon="ui-dice"
            lang={lang}
            onPress={() => setSheet(true)}
            title={fillOne(page.allGames, 'n', gatheringGameIds.length)}
          />
        )}
      </Panel>
      <AllGamesSheet lang={lang} onClose={() => setSheet(false)} visible={sheet}>
        <TileRows columns={2} lang={lang}>
          {gatheringGameIds.map((game) => (
            <GameTile
              art={gatheringGameArt(game)}
              disabled={locked}
              key={game}
              lang={lang}
              name={tableGameName(lang, game)}
              onPress={() => openListed(game)}
            />
          ))}
        </TileRows>
      </AllGamesSheet>
    </ScrollIntoView>
  );
}

type TableRowProps = {
  lang: Locale;
  table: GatheringTable;
  /** Whether the table waits for players, and the user sees it as a guest. */
  waits: boolean;
  /**
   * Comes from `isComing`; a guest for whom it is false does not ask for a seat when opening a
   * table.
   */
  coming: boolean;
  disabled: boolean;
  ended: boolean;
  quiet: boolean;
  onOpen: (request: OpenRequest) => void;
};

function TableRow(props: TableRowProps) {
  const { lang, table, waits, coming, disabled, ended, quiet, onOpen } = props;
  // Tables that are no longer open get the low row, with the same props.
  if (!isOpen(table)) return <FinishedTable {...props} />;
  const words = nuvraGamesCopy[lang];
  // `sit` goes into the request, while `isReady` decides the look: the title, the border, the
  // button's text and whether it is prominent. A table in play has neither, so its button resumes
  // the game.
  const sit = waits && coming;
  const isReady = waits && hasChair(table);
  return (
    <View style={[styles.table, isReady && styles.waiting]}>
      <TableLine
        lang={lang}
        table={table}
        title={
          isReady ? fillOne(words.tableReady, 'game', tableGameName(lang, table.game)) : undefined
        }
      >
        {sit && table.mine && isCardGame(table.game) && (
          <Paragraph accent lang={lang}>
            {nuvraPageCopy[lang].yourChair}
          </Paragraph>
        )}
      </TableLine>
      {!ended && (
        <Action
          disabled={disabled}
          icon="ui-cards"
          lang={lang}
          onPress={() => onOpen({ game: table.game, roomCode: table.code, sit })}
          secondary={quiet || !isReady}
        >
          {isReady ? words.sit : words.resume}
        </Action>
      )}
    </View>
  );
}

/**
 * Rough widths at normal font size, used to estimate how much room a table's text needs.
 */
const ICON_SPACE = 32;
const LETTER_WIDTH = 8;
/** The longest word about a table's players that has to fit in any language. */
const STATUS_LETTERS = 8;

/** A low row, so that the games to play next stay in sight. */
function FinishedTable({ lang, table, disabled, ended, onOpen }: TableRowProps) {
  // Names can break at spaces and hyphens, so only the longest piece sets the width.
  const words = tableGameName(lang, table.game).split(/[\s-]/);
  // A longest word of 6 letters still counts as 8, which gives 32 + 8 × 8 = 96; one of 10 letters
  // gives 112. At a font scale of 1.5 these become 128 and 152, since only the letters grow.
  const letters = Math.max(STATUS_LETTERS, ...words.map(({ length }) => length));
  // Where the longest word does not fit beside the button, the button moves below the text.
  const flexBasis = ICON_SPACE + letters * LETTER_WIDTH * useFontScale();
  return (
    <View style={[styles.table, styles.finished, lineStyle(lang)]}>
      <View style={[styles.line, { flexBasis }]}>
        <TableLine lang={lang} smallArt table={table} />
      </View>
      {!ended && (
        <QuietAction
          disabled={disabled}
          icon="ui-cards"
          lang={lang}
          onPress={() => onOpen({ game: table.game, roomCode: table.code })}
        >
          {nuvraGamesCopy[lang].resume}
        </QuietAction>
      )}
    </View>
  );
}

type SuggestionsProps = {
  lang: Locale;
  people: number;
  /**
   * Dims the tiles while a request runs. `disabled` alone blocks them without dimming.
   */
  busy: boolean;
  disabled: boolean;
  onOpen: (game: RoomGame) => void;
};

/**
 * Takes the first suggestion as the best and gives it the badge. The others get null, not
 * undefined, so they keep the badge's place free and the pictures in a row line up.
 */
function Suggestions({ lang, people, busy, disabled, onOpen }: SuggestionsProps) {
  const { suggested, best } = nuvraPageCopy[lang];
  return (
    <>
      <Heading lang={lang} small>
        {fillOne(suggested, 'n', people)}
      </Heading>
      <TileRows columns={3} lang={lang}>
        {suggestedGames(people).map((game, place) => (
          <GameTile
            art={gatheringGameArt(game)}
            badge={place === 0 ? best : null}
            dimmed={busy}
            disabled={disabled}
            key={game}
            lang={lang}
            name={tableGameName(lang, game)}
            onPress={() => onOpen(game)}
          />
        ))}
      </TileRows>
    </>
  );
}

/**
 * `finished` and `waiting` are applied after `table` and override its values. Wrapping in
 * `finished` is what lets the button drop below when the estimated text width leaves no room
 * beside it.
 */
const styles = StyleSheet.create({
  table: {
    gap: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.night,
  },
  finished: { flexWrap: 'wrap', alignItems: 'center', gap: 8, paddingHorizontal: 10 },
  line: { flexGrow: 1, flexShrink: 1 },
  waiting: { borderWidth: 2, borderColor: palette.mint },
});
