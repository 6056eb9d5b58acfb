/*
 * Builds the card that sums up the latest hand of a match. The newest record in `match.hands`
 * supplies the winning side, the points and the pips per seat, while `game` supplies the names,
 * the seat order and the tiles left over. `handSummary` turns both into finished sentences, and
 * the card only places and colours them. `game` and `match` therefore have to describe the same
 * hand, or names and tiles would stand beside the pips of another one. Nothing is stored here;
 * each render derives everything from the props.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { fillPlain, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { dominoCopy } from './copy';
import { DominoTile } from './DominoTile';
import { Points } from './Points';
import type { DominoMatch } from './rules/match';
import { dominoSides, type DominoState, seatsInTurn, seatsOfSide } from './rules/state';
import { handSummary, sideInk, teamWords } from './words';

type HandCardProps = {
  lang: Locale;
  /** The game as it stood when the hand ended. */
  game: DominoState;
  match: DominoMatch;
  /** Whether another hand follows; the card then tells who leads it. */
  next?: boolean;
};

/**
 * The result of the last hand: how it ended, who takes the points, and which tiles each player
 * still held.
 */
export function HandCard({ lang, game, match, next = false }: HandCardProps) {
  // The number of recorded hands is also the number of the latest one: with three records, the
  // title says 3 and the record is at index 2. At least one hand must be recorded, because an
  // empty list gives no record to take `side`, `points` and `pips` from.
  const hand = match.hands.length;
  const record = match.hands[hand - 1];
  const copy = dominoCopy[lang];
  const teams = teamWords(lang);
  const { reason, taker, leader } = handSummary(game, record, copy, teams);
  // `pips` is indexed by seat, not by side. In team games the pair sum adds the seats of a side,
  // so two partners left with 7 and 12 show 19.
  const { side, points, pips } = record;
  // `side` is null when nobody takes the hand. The card then turns gold and leaves out the points,
  // since there is no side to credit them to.
  const accent = side === null ? INK.gold : sideInk(game, side);
  // Maps each seat to its side, so that partners get the same name colour.
  const sides = dominoSides(game);
  return (
    <SheetCard edge={accent} glow style={styles.card} testID="domino-hand-result">
      <SheetTitle lang={lang} size={20}>
        {fillPlain(copy.handNo, { n: hand })}
      </SheetTitle>
      <SheetText lang={lang} size={15} testID="domino-hand-reason" tone="cream">
        {reason}
      </SheetText>
      <View style={[styles.line, rowOf(lang)]}>
        <Text
          style={[font.title, styles.taker, alignOf(lang), { color: accent }]}
          testID="domino-hand-taker"
        >
          {taker}
        </Text>
        {side !== null && <Points size={22} testID="domino-hand-points" value={points} won />}
      </View>
      {seatsInTurn(game).map((seat) => (
        <View key={seat} style={styles.seat} testID={`domino-pips-${seat}`}>
          <View style={[styles.line, rowOf(lang)]}>
            <Text
              {...nameFit}
              style={[
                font.strong,
                styles.name,
                nameStyle(lang),
                { color: sideInk(game, sides[seat]) },
              ]}
            >
              {game.players[seat]}
            </Text>
            <Points size={16} value={pips[seat]} />
            <SheetText lang={lang}>{copy.remaining}</SheetText>
          </View>
          {game.hands[seat].length > 0 && <Tiles lang={lang} tiles={game.hands[seat]} />}
        </View>
      ))}
      {game.mode === 'teams' &&
        teams.map((team, pair) => (
          <View key={team} style={[styles.line, rowOf(lang)]} testID={`domino-pair-sum-${pair}`}>
            <Text style={[font.strong, styles.name, alignOf(lang), { color: teamInk(pair) }]}>
              {fillPlain(copy.pairSum, { team })}
            </Text>
            <Points
              color={teamInk(pair)}
              size={16}
              value={seatsOfSide(game, pair).reduce((sum, seat) => sum + pips[seat], 0)}
            />
          </View>
        ))}
      {next && (
        <SheetText lang={lang} size={14} testID="domino-next-leader" tone="gold">
          {leader}
        </SheetText>
      )}
    </SheetCard>
  );
}

type TilesProps = { lang: Locale; tiles: DominoState['board'] };

/** The tiles that a player still held at the end. */
export function Tiles({ lang, tiles }: TilesProps) {
  return (
    <View style={[styles.tiles, rowOf(lang)]}>
      {tiles.map((tile) => (
        <DominoTile key={tile.id} small tile={tile} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the button below it when four players still hold tiles.
  card: { gap: 6, padding: 14 },
  line: { alignItems: 'center', gap: 8 },
  taker: { flex: 1, fontSize: 17, lineHeight: 27 },
  seat: { gap: 6 },
  name: { flex: 1, fontSize: 14, lineHeight: 23 },
  tiles: { flexWrap: 'wrap', gap: 5 },
});
