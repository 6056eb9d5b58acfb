/*
 * Puts the Tarneeb table together as a full screen by filling the slots of CardTableScreen: bar,
 * cue, hand, table, rules and score sheet. What it shows comes from one TarneebTable, which the
 * helpers below read for the title, the bid, the cue and the sheet. The intro runs alongside and
 * decides what is held back while it plays. The component has no state of its own; a played card
 * leaves through onAction.
 */
import { StyleSheet, View } from 'react-native';

import { TARNEEB_DEFAULTS } from '@/cards/trick/tarneeb/score';
import { GameText } from '@/games/kit/ui';
import { fill } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { CardTableScreen } from '@/rooms/card-table/CardTableScreen';
import { absenceText } from '@/rooms/card-table/plates';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import type { TableMenuView } from '@/rooms/card-table/use-seat-view';
import { introCopy } from '@/rooms/intro/copy';
import { tarneebSaid, tarneebTitle } from '@/rooms/score-sheets/lines';
import { TableResults } from '@/rooms/score-sheets/TableResults';
import { TurnCue } from '@/table/bar/notices';
import { TeamScores } from '@/table/bar/scores';
import { PIP, red, suitNames } from '@/table/cards/names';
import { CardTable } from '@/table/CardTable';
import { FannedHand } from '@/table/hand/FannedHand';
import { TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';
import { inSentence } from '@/words/trick-words';

import { feltOf, type LayoutProps, sideScores } from './felt';
import { tarneebStatus } from './status';
import { resultLinesOf, type TarneebTable } from './table';
import { TarneebScoreSheet } from './TarneebScoreSheet';

type FullScreenTableProps = LayoutProps & { chrome: RoomChrome; menu: TableMenuView };

/** The table as a screen of its own. */
export function FullScreenTable({ chrome, menu, ...props }: FullScreenTableProps) {
  // The props are also kept whole, because feltOf takes all of them.
  const { table, busy, onAction, intro } = props;
  const { room, view, words, lang, rtl, mine } = table;
  // There is no contract until the bidding has settled one, so the trump card and the bid in the
  // bar depend on it.
  const { contract, phase, target, hand } = view;
  const felt = feltOf(props, true);
  // Spread after felt, so while the intro plays these empty values hide the cards, slot and centre
  // of the real game. Otherwise it is false, and spreading false adds nothing.
  const still = intro.playing && { cards: [], slot: undefined, center: undefined };
  // The target score fills both the intro title and the note beside the team scores.
  const to = { n: target };

  // Until the intro reaches lead, the bar names the target instead of the state of the game, and
  // the cue stays away for as long as the intro plays. The hand is wrapped by intro.hand even when
  // empty, but cards can be played only in the playing phase and on the player's own turn. The
  // sheet exists only once the room has a Tarneeb log.
  return (
    <CardTableScreen
      bar={{
        title: intro.reached('lead') ? titleOf(table) : fill(introCopy[lang].tarneeb, to),
        glyph: contract && <TrumpCard trump={contract.trump} />,
        cost: contract ? { text: bidText(table, contract.tricks), tone: 'gold' } : undefined,
        scores: <TeamScores {...sideScores(table)} note={fill(words.to, to)} rtl={rtl} />,
      }}
      busy={busy}
      chrome={chrome}
      cue={!intro.playing && <Cue table={table} />}
      hand={(card) =>
        intro.hand(
          hand.length > 0 && (
            <FannedHand
              busy={busy}
              card={card}
              cards={hand}
              interactive={phase === 'playing' && mine}
              lang={lang}
              onPlay={(cardId) => onAction('tarneeb-play', { cardId })}
            />
          ),
        )
      }
      lang={lang}
      menu={menu}
      overlay={intro.skip}
      resultOnly={phase === 'hand-over'}
      rules={
        <View style={styles.page}>
          <GameText rtl={rtl}>{lobbyCopy[lang].rulesTarneeb}</GameText>
          <GameText rtl={rtl}>{words.bidHint}</GameText>
          <GameText rtl={rtl}>{scoringText(words.scoring)}</GameText>
          <GameText rtl={rtl}>{words.trumpRule}</GameText>
        </View>
      }
      sheet={room.tarneebLog && <SheetPage table={table} />}
      table={(size) => (
        <CardTable
          {...felt}
          {...still}
          {...size}
          intro={intro.layer}
          rtl={rtl}
          seatStyle={intro.seatStyle}
        />
      )}
    />
  );
}

/**
 * The failed score is stored with its sign and the text names it as a loss, so it is negated: a
 * stored -5 would be filled in as 5.
 */
function scoringText(scoring: string): string {
  const { sweep, kabout, kaboutFailed } = TARNEEB_DEFAULTS;
  return fill(scoring, { sweep, kabout, lost: -kaboutFailed });
}

/** Returns the bid without the number of tricks, for which the bar has no room. */
const bidText = ({ words, lang }: TarneebTable, tricks: number): string =>
  fill(words.bidPart.replace(/\s*\(\{tricks\}\)/, ''), { n: tarneebSaid(tricks, lang) });

/**
 * The order of the cases matters: a contract decides the title whatever the phase is, and only
 * without one do the phase and the last hand count.
 */
function titleOf(table: TarneebTable): string {
  const { view, words, lang, last, own } = table;
  const { contract, phase } = view;
  if (contract)
    return fill(words.trumpPart, { suit: inSentence(lang, suitNames[lang][contract.trump]) });
  // The assertion relies on tarneebStatus having a status in both of these phases; if it returned
  // none, reading main would throw.
  if (phase === 'trump' || phase === 'bidding') return tarneebStatus(table)!.main;
  // With no contract and no bidding, the title tells how the last hand ended, or that everybody
  // passed if there is no last hand.
  return last ? tarneebTitle(last, own, lang) : words.allPassed;
}

/** Tells what the table waits for, or that the computer took this player's turn. */
function Cue({ table }: { table: TarneebTable }) {
  const { room, words, lang, rtl, mine, dealerMatch } = table;
  // Looked up only when it is not this player's turn, and for the player's own id, not for the one
  // on turn.
  const away = mine ? undefined : absenceText(room, room.selfId, lang);
  // The absence text comes before the dealer match, and that before the usual status. Only the
  // absence text makes the cue an alert; with no text at all nothing is drawn.
  const text = away ?? (dealerMatch ? words.dealerMatch : tarneebStatus(table)?.main);
  return text ? <TurnCue alert={away !== undefined} mine={mine} rtl={rtl} text={text} /> : null;
}

/**
 * The card is fixed at 22 by 30, so the pip ignores the system's text size; a larger glyph would
 * not fit.
 */
function TrumpCard({ trump }: { trump: keyof typeof PIP }) {
  return (
    <View style={styles.card}>
      <Text
        allowFontScaling={false}
        style={[styles.pip, { color: red(trump) ? TABLE.redInk : TABLE.blackInk }]}
      >
        {PIP[trump]}
      </Text>
    </View>
  );
}

/**
 * Shows the result lines above the score sheet, both taken from the same table so that they agree.
 */
function SheetPage({ table }: { table: TarneebTable }) {
  const { view, lang, names, faces } = table;
  return (
    <View style={styles.page}>
      <TableResults
        faces={faces}
        lang={lang}
        lines={resultLinesOf(table)}
        names={names}
        selfSeat={view.selfSeat}
      />
      <TarneebScoreSheet table={table} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  card: {
    width: 22,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: TABLE.card,
  },
  pip: { fontSize: 17, lineHeight: 23 },
});
