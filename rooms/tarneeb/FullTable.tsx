/*
 * Lays out the Tarneeb table at the height given by chrome, as a play screen with a menu beside
 * it. The bar, cue, hand and felt are computed from one TarneebTable, and the intro decides what
 * is held back while it plays. The one piece of state is the open page of the menu: the bar sets
 * it, and the menu reads it and can change it. Played cards leave through onAction.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { QuickMute } from '@/audio/QuickMute';
import { GameText } from '@/games/kit/ui';
import { Text } from '@/packages/ui/ink';
import { fill } from '@/packages/ui/text';
import { awayText } from '@/rooms/colors/seats';
import { introCopy } from '@/rooms/intro/copy';
import { tarneebSaid, tarneebTitle } from '@/rooms/record/lines';
import { TableResults } from '@/rooms/record/TableResults';
import type { RoomChrome } from '@/rooms/room-chrome';
import { TableNotice, TurnCue } from '@/table/bar/notices';
import { TeamScores } from '@/table/bar/scores';
import { TableBar } from '@/table/bar/TableBar';
import { PIP, red, suitNames } from '@/table/cards/names';
import { CardTable } from '@/table/CardTable';
import { FannedHand } from '@/table/hand/FannedHand';
import { TABLE } from '@/table/look';
import { TableMenu, type TableMenuPage } from '@/table/menu/TableMenu';
import { barHeight } from '@/table/play-layout';
import { PlayScreen } from '@/table/PlayScreen';
import { lobbyCopy } from '@/words/lobby';
import { tableWords } from '@/words/trick-words';

import { feltOf, type LayoutProps, sideScores } from './felt';
import { tarneebStatus } from './status';
import { resultLinesOf, type TarneebTable } from './table';
import { TarneebScoreSheet } from './TarneebScoreSheet';

/** The table as a screen of its own. */
export function FullTable({ chrome, ...props }: LayoutProps & { chrome: RoomChrome }) {
  // The props without chrome stay together because feltOf takes them whole.
  const { table, busy, onAction, intro } = props;
  const { room, view, words, lang, rtl, mine } = table;
  // The contract is absent until the bidding settles one; the bar then leaves out the trump card
  // and the bid.
  const { contract, phase, target, hand } = view;
  // Starts as null. The menu button of the bar sets list and a press on the title sets rules, so
  // the title leads straight to the rules.
  const [page, setPage] = useState<TableMenuPage>(null);
  const felt = feltOf(props, true);
  // While the intro plays, these empty values override those of felt, because they are spread
  // later. When it is not playing the value is false, which spreads to nothing, and the real
  // cards, slot and centre show.
  const still = intro.playing && { cards: [], slot: undefined, center: undefined };

  // The outer view and PlayScreen get the same height, and the table takes the height that
  // PlayScreen hands back to it. The title names the target until the intro reaches lead, and no
  // cue shows while the intro plays. A card can be played only in the playing phase on the
  // player's own turn. Without a Tarneeb log in the room the menu gets no sheet.
  return (
    <View style={{ height: chrome.height }}>
      <PlayScreen
        bar={
          <TableBar
            audio={<QuickMute compact lang={lang} />}
            cost={contract ? { text: bidText(table, contract.tricks), tone: 'gold' } : undefined}
            glyph={contract && <TrumpCard trump={contract.trump} />}
            menuLabel={tableWords[lang].menu}
            onMenu={() => setPage('list')}
            onTitle={() => setPage('rules')}
            rtl={rtl}
            scores={
              <TeamScores {...sideScores(table)} note={fill(words.to, { n: target })} rtl={rtl} />
            }
            title={
              intro.reached('lead') ? titleOf(table) : fill(introCopy[lang].tarneeb, { n: target })
            }
            titleHint={tableWords[lang].rules}
          />
        }
        barHeight={barHeight({ scores: true, strip: false })}
        cue={!intro.playing && <Cue table={table} />}
        dock={chrome.prompts}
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
        height={chrome.height}
        notice={
          chrome.notice && <TableNotice retry={chrome.retry} rtl={rtl} text={chrome.notice} />
        }
        overlay={intro.skip}
        resultOnly={phase === 'hand-over'}
        table={({ height }) => (
          <CardTable
            {...felt}
            {...still}
            height={height}
            intro={intro.layer}
            rtl={rtl}
            seatStyle={intro.seatStyle}
          />
        )}
      />
      <TableMenu
        busy={busy}
        chrome={chrome}
        lang={lang}
        onPage={setPage}
        page={page}
        rtl={rtl}
        rules={
          <View style={styles.page}>
            <GameText rtl={rtl}>{lobbyCopy[lang].rulesTarneeb}</GameText>
            <GameText rtl={rtl}>{words.bidHint}</GameText>
          </View>
        }
        sheet={room.tarneebLog && <SheetPage table={table} />}
      />
    </View>
  );
}

/** The bid without its tricks, which the bar has no room for. */
const bidText = ({ words, lang }: TarneebTable, tricks: number): string =>
  fill(words.bidPart.replace(/\s*\(\{tricks\}\)/, ''), { n: tarneebSaid(tricks, lang) });

/**
 * Checks the contract first, so once trump is known the title names the suit in any phase.
 */
function titleOf(table: TarneebTable): string {
  const { view, words, lang, last, own } = table;
  const { contract, phase } = view;
  if (contract) return fill(words.trumpPart, { suit: suitNames[lang][contract.trump] });
  // Both phases need a status from tarneebStatus, since main is read without a check and a missing
  // status would throw.
  if (phase === 'trump' || phase === 'bidding') return tarneebStatus(table)!.main;
  // Reached without a contract and outside the bidding: the last hand gives the title if there is
  // one, otherwise the text says that all passed.
  return last ? tarneebTitle(last, own, lang) : words.allPassed;
}

/** What the player has to do, or why the computer does it. */
function Cue({ table }: { table: TarneebTable }) {
  const { room, words, lang, rtl, mine, dealerMatch } = table;
  // Asks about the player's own id, and only off turn; on turn the status text is wanted instead.
  const away = mine ? undefined : awayText(room, room.selfId, lang);
  // The first text found wins: absence, then the dealer match, then the status. The cue alerts
  // only for absence, and without any text the component draws nothing.
  const text = away ?? (dealerMatch ? words.dealerMatch : tarneebStatus(table)?.main);
  return text ? <TurnCue alert={away !== undefined} mine={mine} rtl={rtl} text={text} /> : null;
}

/**
 * The type of trump allows only suits that have a pip. Font scaling is off because the pip has a
 * line height of 23 inside a card 30 high, and a larger system text size would push it out.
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
 * Used as the sheet page of the menu. The lines of the result and the score sheet below them read
 * the same table, so both show the same state.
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

/**
 * The card style has a fixed size and belongs with pip: a change to one needs a look at the other.
 */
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
