/*
 * Shows a card table that can really be played, and below it a still table with the marks and
 * notices that rarely appear together. `Table` gets its hand from `usePlay` and derives seats,
 * scores, legal cards and the trick from it at every render, so a played card updates everything
 * at once. The viewer sits in seat 0 throughout. `TableKit` holds the chosen theme above both
 * parts, so a choice in the table's menu recolours the pieces as well.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { AudioProvider } from '@/audio/AudioProvider';
import { QuickMute } from '@/audio/QuickMute';
import { playable, sideTotals } from '@/cards/trick/hand';
import type { Locale } from '@/contracts/locales';
import { GameButton, GameText } from '@/games/kit/ui';
import { contentFrameWidth } from '@/packages/ui/layout';
import { isRtl } from '@/packages/ui/text';
import {
  CardCount,
  FeltNote,
  InfoPill,
  StatusLine,
  TableNotice,
  TableRemark,
  TurnCue,
  TurnPill,
} from '@/table/bar/notices';
import { SideScores, TeamScores } from '@/table/bar/scores';
import { TableBar } from '@/table/bar/TableBar';
import { CardFace } from '@/table/cards/CardFace';
import { cardName, PIP, red, suitNames } from '@/table/cards/names';
import { CardTable } from '@/table/CardTable';
import { placeOf } from '@/table/geometry';
import { FannedHand } from '@/table/hand/FannedHand';
import type { TableChrome } from '@/table/menu/chrome';
import { TableMenu, type TableMenuPage } from '@/table/menu/TableMenu';
import { barHeight } from '@/table/play-layout';
import { PlayScreen } from '@/table/PlayScreen';
import { TalkChannel } from '@/table/talk/channel';
import { TableThemeOverride, TableThemeProvider } from '@/table/themes/ThemeProvider';
import { THEME_IDS } from '@/table/themes/themes';
import { trickOnTable } from '@/table/trick/trick-on-table';
import { tableWords } from '@/words/trick-words';

import { SampleGroup } from './SampleGroup';
import { idOf, samples, sampleSeats, TRUMP, usePlay } from './table-samples';

/**
 * `theme` has the type that the menu expects: the current id and the function that changes it.
 */
type TableProps = { lang: Locale; height: number; theme: TableChrome['theme'] };

/**
 * Plays one sample hand. Pressing a card sends its id to `onPlay`, which finds the card with that
 * id in seat 0's hand and passes it to `play`. The new hand then flows back into every part of the
 * screen.
 */
function Table({ lang, height, theme }: TableProps) {
  const rtl = isRtl(lang);
  const words = samples[lang];
  // Null until the bar's menu button asks for "list" or its title for "rules". `TableMenu` changes
  // it through the same setter.
  const [page, setPage] = useState<TableMenuPage>(null);
  // State is used here to keep one channel for as long as the table is mounted. A channel made
  // directly in the body would be a new one at each render, and remarks could go to one that the
  // table no longer has.
  const [channel] = useState(() => new TalkChannel());
  // The callback runs with the seat that won a trick, and lets that seat say something.
  const { hand, since, play, dealAgain } = usePlay((winner) => {
    if (winner === 0) return;
    // `bubble` further down reads `seat`, `text` and `id`, so these must stay. The cast to `never`
    // switches off the check of this object's shape, so the compiler will not report a field that
    // is missing. The clock gives each remark an id of its own, as tricks end more than a
    // millisecond apart.
    channel.say({
      seat: winner,
      kind: 'wonTrick',
      id: String(Date.now()),
      text: words.said,
      accessibilityText: words.said,
    } as never);
  });
  // Decides whether the fan reacts, which cards are legal and what the cue says.
  const mine = hand.turn === 0;
  const seats = sampleSeats(hand, since, lang);
  // Partners sit opposite each other. Totals come back in the order of the pairs, so the viewer's
  // side must be listed first to land in `us`.
  const [us, them] = sideTotals(hand, [
    [0, 2],
    [1, 3],
  ]);
  // Gets the last finished trick along with the cards of the current one. Before the first trick
  // is complete, `at(-1)` is undefined and becomes null.
  const trick = trickOnTable(hand.played, hand.history.at(-1) ?? null);
  // Empty while another seat has the turn, which marks all cards in the fan as not legal.
  // `includes` below compares objects, not suit and rank, so these must be the very cards of the
  // hand and not copies.
  const legal = mine ? playable(hand) : [];
  const title = suitNames[lang][TRUMP];

  // Names in the score bar follow the pairs above: bottom and top for `us`, right and left for
  // `them`. `barHeight` is told that there are scores and no strip, and has to agree with the bar
  // that is passed. The `!` in `onPlay` holds because the ids offered to the fan come from the
  // same hand that is searched. `CardTable` gets its size from `PlayScreen`, which works it out
  // from `height`.
  return (
    <View style={{ gap: 12 }}>
      <PlayScreen
        bar={
          <TableBar
            audio={<QuickMute lang={lang} />}
            cost={{ text: '7', tone: 'gold' }}
            glyph={<CardFace rank={14} size="mini" suit={TRUMP} />}
            menuLabel={tableWords[lang].menu}
            onMenu={() => setPage('list')}
            onTitle={() => setPage('rules')}
            rtl={rtl}
            scores={
              <TeamScores
                rtl={rtl}
                them={{
                  label: words.them,
                  value: them,
                  names: `${seats.right.name} · ${seats.left.name}`,
                }}
                us={{
                  label: words.us,
                  value: us,
                  names: `${seats.bottom.name} · ${seats.top.name}`,
                }}
              />
            }
            title={title}
            titleHint={tableWords[lang].rules}
          />
        }
        barHeight={barHeight({ scores: true, strip: false })}
        cue={
          <TurnCue
            mine={mine}
            rtl={rtl}
            text={mine ? words.mine : `${words.turn} ${seats[placeOf(hand.turn, 0)].name}`}
          />
        }
        hand={(card) => (
          <FannedHand
            busy={false}
            card={card}
            cards={hand.hands[0].map((one) => ({
              ...one,
              id: idOf(one),
              legal: legal.includes(one),
            }))}
            interactive={mine}
            lang={lang}
            onPlay={(id) => play(hand.hands[0].find((one) => idOf(one) === id)!)}
          />
        )}
        height={height}
        table={(size) => (
          <CardTable
            cards={trick.cards.map(({ seat, card }) => ({
              ...card,
              id: idOf(card),
              place: placeOf(seat, 0),
              won: seat === trick.winner,
              label: cardName(lang, card.suit, card.rank),
            }))}
            {...size}
            lang={lang}
            rtl={rtl}
            seats={seats}
            talk={{
              channel,
              // Turns the seat of a remark into a side of the screen as seen from seat 0, the same
              // way as for the cards, so the bubble appears beside its speaker.
              bubble: ({ seat, text, id }) => ({ place: placeOf(seat, 0), text, id }),
            }}
            watermark={{ pip: PIP[TRUMP], red: red(TRUMP) }}
          />
        )}
      />
      <TableMenu
        busy={false}
        chrome={{
          theme,
          back: { label: 'Back to games', onPress: noWay },
          leave: {
            label: 'Leave the table',
            ask: 'Leave this table?',
            confirm: 'Yes, leave',
            cancel: 'Stay',
            onConfirm: noWay,
          },
        }}
        lang={lang}
        onPage={setPage}
        page={page}
        rtl={rtl}
        rules={<GameText rtl={rtl}>{words.said}</GameText>}
      />
      <GameButton onPress={dealAgain}>Deal again</GameButton>
    </View>
  );
}

/**
 * Can stand below `Table`, which uses it, because that function body runs only at rendering, when
 * the whole module has been evaluated.
 */
const noWay = () => undefined;

/**
 * Shows seats with their various marks, at a table with narrow sides, and the small pieces around a
 * table.
 */
function Pieces({ lang }: { lang: Locale }) {
  const rtl = isRtl(lang);
  const words = samples[lang];
  // One side is positive and the other negative, so both forms of a score are visible.
  const us = { label: words.us, value: 41, names: 'Salma · Ziad' };
  const them = { label: words.them, value: -7, names: 'Lubna · Samir' };
  // Nothing is dealt here: seats, cards and bubble are written out, and no handler changes
  // anything. The marks are spread over the four seats, which puts the long name and the row of
  // twos on a narrow side. The bubble is passed directly instead of through a channel.
  return (
    <>
      <CardTable
        bubble={{ place: 'top', text: words.said }}
        cards={[
          { id: 'k', place: 'left', suit: 'hearts', rank: 13, cost: -75 },
          { id: 'q', place: 'top', suit: 'spades', rank: 12, doubled: '×2' },
        ]}
        lang={lang}
        narrowSides
        rtl={rtl}
        seats={{
          top: {
            name: 'Salma',
            avatarId: 9,
            tone: 'us',
            crown: words.dealer,
            score: -35,
            count: 7,
          },
          left: {
            name: 'Maximiliane',
            avatarId: 20,
            tone: 'them',
            score: 120,
            twos: [{ suit: 'hearts' }, { suit: 'clubs' }],
            twosLabel: '2',
            taken: { mark: 'queen', count: 2 },
          },
          right: {
            name: 'Ziad',
            avatarId: 31,
            tone: 'them',
            badge: { text: words.partner, tone: 'mint' },
            away: 'Auto',
            cost: -15,
          },
          bottom: {
            name: words.me,
            avatarId: 12,
            tone: 'me',
            active: true,
            result: 30,
            thinking: words.mine,
          },
        }}
        slot={words.mine}
      />
      <SideScores middle="31" rtl={rtl} them={them} us={us} />
      <InfoPill
        parts={[
          { text: words.partner, tone: 'mint' },
          { text: words.dealer },
          { text: '7', tone: 'coral' },
        ]}
        rtl={rtl}
      />
      <StatusLine main={words.mine} rtl={rtl} sub={words.said} />
      <FeltNote rtl={rtl} text={words.said} />
      <TurnCue alert mine={false} rtl={rtl} text={words.said} />
      <TurnPill heading mine rtl={rtl} text={words.mine} />
      <TableNotice retry={{ label: words.turn, onPress: noWay }} rtl={rtl} text={words.said} />
      <TableRemark
        close={{ label: tableWords[lang].dismiss, onPress: noWay }}
        rtl={rtl}
        text={words.said}
      />
      <View style={{ flexDirection: 'row', gap: 6 }}>
        <CardCount count={13} />
        <CardCount count={7} small />
      </View>
    </>
  );
}

/**
 * Reads a position in `THEME_IDS`, not a name: "?set=2" gives 2, and no parameter gives 0. Text
 * that is no number gives NaN, which `TableKit` has to catch.
 */
const asked = () => Number(new URLSearchParams(window.location.search).get('set') ?? 0);

/**
 * Sets up audio, themes and width for the samples. Inside it, `window` means the dimensions from
 * the hook and hides the browser's object, which is why the address is read by `asked` outside.
 */
export function TableKit({ lang }: { lang: Locale }) {
  const window = useWindowDimensions();
  // An index that is NaN, negative or too high finds no theme and falls back to the first. The
  // address is read once, on mounting, and choosing a theme does not write to it.
  const [set, setSet] = useState(() => THEME_IDS[asked()] ?? THEME_IDS[0]);
  // The table may be wider than the column for reading that `KitPage` puts it in. The 32 below is
  // that column's padding, 16 on each side.
  const width = contentFrameWidth(window.width, 'table');
  // Zero or less when the table is at least as wide as the column, and a negative margin widens it
  // evenly to both sides. With a column of 600 and a table of 1,000, `spill` is -200: the inner
  // 568 plus twice 200 makes 968, exactly the table's 1,000 - 32.
  const spill = (contentFrameWidth(window.width, 'reading') - width) / 2;
  // The height leaves 80 of the window free but never drops below 560: a window of 900 gives 820,
  // and one of 600 gives 560, so the page scrolls there.
  return (
    <AudioProvider>
      <TableThemeProvider>
        <TableThemeOverride id={set}>
          <View style={{ width: width - 32, marginHorizontal: spill }}>
            <Table
              height={Math.max(560, window.height - 80)}
              lang={lang}
              theme={{ id: set, onChoose: setSet }}
            />
          </View>
          <SampleGroup name="Pieces">
            <Pieces lang={lang} />
          </SampleGroup>
        </TableThemeOverride>
      </TableThemeProvider>
    </AudioProvider>
  );
}
