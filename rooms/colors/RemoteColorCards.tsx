/*
 * Draws an online colour-card table from the room's state, for the player who looks at it. The
 * view, words and sender of actions are bundled once and handed down to the bar, the hand, the
 * centre and the result, and a player's move goes back up through the same sender. Two conditions
 * steer what appears: whether the phase is playing, and whether the intro still runs. While both
 * allow it the felt is live; once play has stopped, the result takes its place. A cover, when
 * there is one, replaces the whole screen.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { isRtl } from '@/packages/ui/text';
import { CardTableScreen } from '@/rooms/card-table/CardTableScreen';
import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { absenceText, talkSeats } from '@/rooms/card-table/plates';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { useSeatView } from '@/rooms/card-table/use-seat-view';
import { isHost } from '@/rooms/room-view/is-host';
import type { TableFinish } from '@/rooms/score-sheets/GameOver';
import { TurnCue } from '@/table/bar/notices';
import { CardTable } from '@/table/CardTable';
import { useTableTalk } from '@/table/talk/use-table-talk';
import { tarneebCopy } from '@/words/tarneeb';

import { ActionRow } from './ActionRow';
import { colorBar } from './color-bar';
import { ColorCentre } from './ColorCentre';
import { ColorFanHand } from './ColorFanHand';
import { colorCardsCopy } from './copy';
import { markOf } from './events';
import { sortColorHand } from './hand';
import { colorFeltSpots, HAND_ROW, handRowHeight } from './layout';
import { LiveLayer } from './LiveLayer';
import { RulesPage, SheetPage } from './menu-pages';
import { colorResult } from './result';
import { ResultCard } from './ResultCard';
import { colorCardName, turnText } from './say';
import { colorSeats } from './seats';
import { colorPlaceOf } from './sides';
import { type ColorPieceProps, nameIn, type SendColorAction } from './table-props';
import { colorTalkState } from './talk';
import { useCardPick } from './use-card-pick';
import { useColorAudio, useColorMoments } from './use-color-audio';
import { useColorIntro } from './use-color-intro';

type RemoteColorCardsProps = {
  room: RoomView;
  lang: Locale;
  /** Whether an action is being sent to the service. */
  busy: boolean;
  onAction: SendColorAction;
  chrome: RoomChrome;
  finish?: TableFinish;
};

/** An online colour-card table, as one player sees it. */
export function RemoteColorCards(props: RemoteColorCardsProps) {
  const { colorCards } = props.room;
  // The hooks sit in a child, so they run just while there is a colour-card view. When the view
  // goes away, the child unmounts and its state, such as the opened mark, is dropped with it.
  return colorCards ? <ColorTable {...props} view={colorCards} /> : null;
}

function ColorTable(props: RemoteColorCardsProps & { view: ColorCardsView }) {
  const { room, view, lang, busy, onAction, chrome, finish } = props;
  const rtl = isRtl(lang);
  const words = colorCardsCopy[lang];
  // The newest event when the player last opened the table, or tapped to see it again: cards played
  // before do not fly in.
  const [opened, setOpened] = useState(() => markOf(view));
  // Moves the mark up to the view of the latest render; `LiveLayer` gets the new mark as `opened`.
  const look = () => setOpened(markOf(view));
  // Two fields are picked out here, and what remains is the screen's menu, including the `open`
  // that the result's leave button calls.
  const { cover, receivedAt, ...menu } = useSeatView(room, lang, tarneebCopy[lang], look);
  const concealed = Boolean(cover);
  const intro = useColorIntro(room, view, lang);
  // Sounds and moments get the same pair of flags, so both judge alike whether the table is
  // covered or the intro is running.
  const quiet = { concealed, intro: intro.playing };
  useColorAudio(room, view, quiet);
  const moments = useColorMoments(room, view, quiet);
  const playing = view.phase === 'playing';
  // The fourth argument holds only when the round is being played in plain view: a running intro,
  // a notice or a cover each turns it off.
  const channel = useTableTalk(
    colorTalkState(room.code, view),
    talkSeats(room),
    lang,
    playing && !intro.playing && !chrome.notice && !concealed,
    room.tableSpeed,
  );

  // Built anew on each render, so the parts that spread it see the same current view and the same
  // `busy`.
  const piece: ColorPieceProps = {
    view,
    words,
    lang,
    rtl,
    busy,
    onAction,
    players: room.players,
  };
  const pick = useCardPick(piece);
  // This return has to stay below the hooks. React needs the same hooks in the same order on each
  // render, and a cover can come and go while the table is mounted.
  if (cover) return cover;

  const { round, rules } = view;
  // During the intro `playing` is already true but `live` is not: the hand is laid out without
  // being interactive, and the centre is left out.
  const live = playing && !intro.playing;
  // Places depend on who looks: the seat number is worked out against the player's own seat and
  // the number of players.
  const placeOf = (seat: number) => colorPlaceOf(seat, round.selfSeat, view.playerCount);
  const nameOf = nameIn(room.players);

  return (
    <CardTableScreen
      bar={colorBar(piece)}
      busy={busy}
      chrome={chrome}
      cue={intro.playing ? null : <Cue {...piece} room={room} />}
      hand={(size) =>
        intro.hand(
          <View style={styles.hand}>
            {playing && <ActionRow {...piece} />}
            <ColorFanHand
              busy={busy || pick.asking}
              cards={sortColorHand(round.hand)}
              drawnCardId={round.drawnCardId}
              interactive={live}
              label={(card) => colorCardName(words, card)}
              mine={playing && (round.turn === round.selfSeat || rules.jumpIn)}
              onPlay={pick.tap}
              rtl={rtl}
              size={size}
            />
          </View>,
        )
      }
      lang={lang}
      menu={menu}
      minHand={handRowHeight}
      overlay={intro.skip}
      resultOnly={!playing}
      rules={<RulesPage lang={lang} view={view} />}
      sheet={view.history.length > 0 && <SheetPage rtl={rtl} view={view} words={words} />}
      table={(size) => (
        <CardTable
          center={
            live
              ? (box) => <ColorCentre {...piece} ended={isNobodyOnTurn(room)} size={box} />
              : undefined
          }
          {...size}
          intro={intro.layer}
          landingSlot={({ box }) => {
            // The position comes from `discard` and the size from `card`, the same two fields by
            // which `TopCard` places itself, so a thrown card ends where the top card is drawn,
            // without a tilt.
            const { discard, card } = colorFeltSpots(box);
            return { ...discard, ...card, rotate: 0 };
          }}
          lang={lang}
          over={(geometry) =>
            live ? (
              <LiveLayer {...piece} {...moments} geometry={geometry} opened={opened} />
            ) : (
              !playing && (
                <Result
                  {...piece}
                  back={finish?.back}
                  geometry={geometry}
                  leave={
                    chrome.leave && {
                      label: chrome.leave.label,
                      // Of `chrome.leave` just the label is used here; the press goes through the
                      // menu.
                      onPress: () => menu.open('leave'),
                    }
                  }
                  room={room}
                />
              )
            )
          }
          roomCode={room.code}
          rtl={rtl}
          seatStyle={intro.seatStyle}
          seats={playing ? colorSeats(room, view, { lang, intro: intro.playing, receivedAt }) : {}}
          talk={{
            channel,
            // Once play has stopped the table gets no seats, so no bubble is made either. The
            // spoken text starts with the name, because a listener cannot see beside which seat
            // the bubble stands.
            bubble: ({ seat, text, accessibilityText, id }) =>
              playing
                ? {
                    place: placeOf(seat),
                    text,
                    id,
                    accessibilityText: `${nameOf(seat)}: ${accessibilityText}`,
                  }
                : null,
          }}
        />
      )}
    >
      {pick.pickers}
    </CardTableScreen>
  );
}

/** Tells what the game waits for, or that the computer took this player's turn. */
function Cue({ room, view, players, words, lang, rtl }: ColorPieceProps & { room: RoomView }) {
  const mine = view.round.turn === view.round.selfSeat;
  // On the player's own turn no absence is looked up, so the cue speaks of the turn itself.
  const alert = mine ? undefined : absenceText(room, room.selfId, lang);
  // An absence text goes before the turn text. With neither, as when nobody is on turn, `text` is
  // null and no cue is drawn.
  const text = alert ?? (isNobodyOnTurn(room) ? null : turnText(words, view, nameIn(players)));
  return text && <TurnCue alert={alert !== undefined} mine={mine} rtl={rtl} text={text} />;
}

/**
 * Derived from the card's own props, less the three that `Result` fills in itself. A new required
 * prop of `ResultCard` is therefore demanded from the caller of `Result`.
 */
type ResultProps = Omit<Parameters<typeof ResultCard>[0], 'result' | 'host' | 'xpEarned'> & {
  room: RoomView;
};

function Result({ room, ...rest }: ResultProps): ReactNode {
  // Without a result for this view, nothing is drawn on the felt.
  const result = colorResult(rest.view);
  return (
    result && <ResultCard {...rest} host={isHost(room)} result={result} xpEarned={room.xpEarned} />
  );
}

/**
 * The content is pushed to the lower end of its area, so spare height is left above the action row
 * and not under the cards.
 */
const styles = StyleSheet.create({
  hand: { flex: 1, justifyContent: 'flex-end', gap: HAND_ROW.gap, paddingBottom: HAND_ROW.edge },
});
