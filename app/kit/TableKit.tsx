import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { AudioProvider } from '@/audio/AudioProvider';
import { QuickMute } from '@/audio/QuickMute';
import { cardId, dealFour, type PlayingCard } from '@/cards/trick/cards';
import {
  handFinished,
  playable,
  playCard,
  sideTotals,
  startHand,
  type TrickHand,
} from '@/cards/trick/hand';
import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import type { Locale } from '@/contracts/locales';
import { GameChoices } from '@/games/kit/ui';
import { contentFrameWidth } from '@/packages/ui/layout';
import { isRtl } from '@/packages/ui/text';
import { TurnCue } from '@/table/bar/notices';
import { TeamScores } from '@/table/bar/scores';
import { TableBar } from '@/table/bar/TableBar';
import { CardFace } from '@/table/cards/CardFace';
import { cardName, PIP, red, suitNames } from '@/table/cards/names';
import { CardTable } from '@/table/CardTable';
import { type Side, placeOf } from '@/table/geometry';
import { FannedHand } from '@/table/hand/FannedHand';
import { TableMenu, type TableMenuPage } from '@/table/menu/TableMenu';
import { barHeight } from '@/table/play-layout';
import { PlayScreen } from '@/table/PlayScreen';
import type { SeatModel } from '@/table/seat/seat-model';
import { TalkChannel } from '@/table/talk/channel';
import { TableThemeOverride } from '@/table/themes/ThemeProvider';
import { THEME_IDS } from '@/table/themes/themes';
import { trickOnTable } from '@/table/trick/trick-on-table';
import { tableWords } from '@/table/trick-words';

import { Section } from './Section';

const TRUMP = 'hearts';
const TURN_MS = 15_000;

const samples: Record<
  Locale,
  Record<
    'us' | 'them' | 'mine' | 'partner' | 'dealer' | 'bot' | 'clock' | 'turn' | 'me' | 'said',
    string
  >
> = {
  ar: {
    us: 'نحنا',
    them: 'هنّي',
    mine: 'دورك',
    partner: 'شريكك',
    dealer: 'بيوزّع',
    bot: 'لاعب كمبيوتر',
    clock: 'باقي {n} ثواني',
    turn: 'الدور على',
    me: 'أنا',
    said: 'هاللطش إلي!',
  },
  en: {
    us: 'Us',
    them: 'Them',
    mine: 'Your turn',
    partner: 'Partner',
    dealer: 'Deals',
    bot: 'Computer player',
    clock: '{n} seconds left',
    turn: 'To play:',
    me: 'Me',
    said: 'That one is mine!',
  },
  nl: {
    us: 'Wij',
    them: 'Zij',
    mine: 'Jij bent',
    partner: 'Partner',
    dealer: 'Deelt',
    bot: 'Computerspeler',
    clock: 'Nog {n} seconden',
    turn: 'Aan zet:',
    me: 'Ik',
    said: 'Die slag is van mij!',
  },
  de: {
    us: 'Wir',
    them: 'Gegner',
    mine: 'Du bist am Zug',
    partner: 'Partner',
    dealer: 'Gibt',
    bot: 'Computerspieler',
    clock: 'Noch {n} Sekunden',
    turn: 'Am Zug:',
    me: 'Ich',
    said: 'Der Stich gehört mir!',
  },
  fr: {
    us: 'Nous',
    them: 'Eux',
    mine: 'À toi de jouer',
    partner: 'Partenaire',
    dealer: 'Donne',
    bot: 'Joueur ordinateur',
    clock: 'Encore {n} secondes',
    turn: 'À jouer :',
    me: 'Moi',
    said: 'Ce pli est à moi !',
  },
};

const deal = () => startHand(dealFour(), TRUMP);
const idOf = (card: PlayingCard) => `tarneeb-${cardId(card)}`;

/** A hand of tarneeb that goes on by itself; the player at the screen may join in. */
function usePlay(onTrick: (winner: number) => void) {
  const [state, setState] = useState(() => ({ hand: deal(), since: Date.now() }));
  const { hand } = state;
  const play = (card: PlayingCard) => {
    const next = playCard(hand, card);
    if (next.played.length === 0) onTrick(next.turn);
    setState({ hand: next, since: Date.now() });
  };
  useEffect(() => {
    const trickShown = hand.played.length === 0 && hand.history.length > 0;
    const own = hand.turn === 0 && !handFinished(hand);
    const wait = own ? TURN_MS : trickShown ? 1800 : 1000;
    const timer = setTimeout(() => {
      if (handFinished(hand)) setState({ hand: deal(), since: Date.now() });
      else play(playable(hand)[0]);
    }, wait);
    return () => clearTimeout(timer);
  });
  return { ...state, play };
}

function seatsOf(hand: TrickHand, since: number, lang: Locale): Record<Side, SeatModel> {
  const words = samples[lang];
  const seats = [0, 1, 2, 3].map((seat): [Side, SeatModel] => {
    const { names } = COMPUTER_PLAYERS[seat * 3];
    const active = hand.turn === seat;
    return [
      placeOf(seat, 0),
      {
        name: seat === 0 ? words.me : lang === 'ar' ? names.ar : names.latin,
        avatarId: seat * 7 + 3,
        tone: seat === 0 ? 'me' : seat === 2 ? 'us' : 'them',
        active,
        clock:
          active && seat === 0
            ? {
                deadline: since + TURN_MS,
                serverNow: since,
                total: TURN_MS,
                receivedAt: since,
                label: words.clock,
              }
            : undefined,
        bot: seat === 1 || seat === 3 ? words.bot : undefined,
        level: { value: 12, label: '12' },
        partner: seat === 2 ? words.partner : undefined,
        dealer: seat === 3 ? words.dealer : undefined,
        bid: seat === 0 ? `7 ${PIP[TRUMP]}` : undefined,
        taken: hand.taken[seat] > 0 ? { mark: 'trick', count: hand.taken[seat] } : null,
        count: seat === 0 ? undefined : hand.hands[seat].length,
      },
    ];
  });
  return Object.fromEntries(seats) as Record<Side, SeatModel>;
}

function Table({ lang, height }: { lang: Locale; height: number }) {
  const rtl = isRtl(lang);
  const words = samples[lang];
  const [page, setPage] = useState<TableMenuPage>(null);
  const [channel] = useState(() => new TalkChannel());
  const { hand, since, play } = usePlay((winner) => {
    if (winner === 0) return;
    channel.say({
      seat: winner,
      kind: 'wonTrick',
      id: String(Date.now()),
      text: words.said,
      accessibilityText: words.said,
    } as never);
  });
  const mine = hand.turn === 0;
  const seats = seatsOf(hand, since, lang);
  const [us, them] = sideTotals(hand, [
    [0, 2],
    [1, 3],
  ]);
  const trick = trickOnTable(hand.played, hand.history.at(-1) ?? null);
  const legal = mine ? playable(hand) : [];
  const title = suitNames[lang][TRUMP];

  return (
    <View style={{ height }}>
      <PlayScreen
        bar={
          <TableBar
            audio={<QuickMute compact lang={lang} />}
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
            height={size.height}
            lang={lang}
            rtl={rtl}
            seats={seats}
            talk={{
              channel,
              bubble: ({ seat, text, id }) => ({ place: placeOf(seat, 0), text, id }),
            }}
            watermark={{ pip: PIP[TRUMP], red: red(TRUMP) }}
          />
        )}
      />
      <TableMenu
        busy={false}
        chrome={{ theme: {}, back: { label: 'Back', onPress: () => undefined } }}
        lang={lang}
        onPage={setPage}
        page={page}
        rtl={rtl}
        rules={null}
      />
    </View>
  );
}

const asked = () => Number(new URLSearchParams(window.location.search).get('set') ?? 0);

export function TableKit({ lang }: { lang: Locale }) {
  const window = useWindowDimensions();
  const [set, setSet] = useState(() => THEME_IDS[asked()] ?? THEME_IDS[0]);
  const width = contentFrameWidth(window.width, 'table');
  const spill = (contentFrameWidth(window.width, 'reading') - width) / 2;
  return (
    <AudioProvider>
      <TableThemeOverride id={set}>
        <View style={{ width: width - 32, marginHorizontal: spill }}>
          <Table height={Math.max(560, window.height - 80)} lang={lang} />
        </View>
      </TableThemeOverride>
      <Section name="Sets">
        <GameChoices
          lang="en"
          onChange={setSet}
          options={THEME_IDS.map((id) => ({ value: id, label: id }))}
          value={set}
        />
      </Section>
    </AudioProvider>
  );
}
