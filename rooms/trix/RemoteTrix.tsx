/*
 * Draws one room view as a full trix screen and turns the player's choices into calls of
 * `onAction`. The order of precedence is the cover, then the result of a finished game, then the
 * table in play. Moves are not applied here: the next `room` from the parent shows their effect,
 * and nearly everything drawn is derived from it again at each render. The only state held
 * directly is the measured height of the question, which keeps other things on the felt clear of
 * it. While the intro plays, the cue, the question and the cards on the felt are held back.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomActionType } from '@/contracts/table/action';
import type { RoomView } from '@/contracts/table/view';
import { hues } from '@/packages/ui/palette';
import { fill, isRtl } from '@/packages/ui/text';
import { CardTableScreen } from '@/rooms/card-table/CardTableScreen';
import { trickPauseMs } from '@/rooms/card-table/last-cards';
import { talkSeats } from '@/rooms/card-table/plates';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { useSeatView } from '@/rooms/card-table/use-seat-view';
import { nameAt } from '@/rooms/intro/caption-of';
import { useTableIntro } from '@/rooms/intro/use-table-intro';
import { ContractChooser } from '@/rooms/score-sheets/ContractChooser';
import { CONTRACTS } from '@/rooms/score-sheets/contracts';
import type { TableFinish } from '@/rooms/score-sheets/GameOver';
import { useCardAudio } from '@/table/audio/use-card-audio';
import { FeltNote, TurnCue } from '@/table/bar/notices';
import { CardTable } from '@/table/CardTable';
import { ONE_ROW_WIDTH, placeOf, type TableGeometry } from '@/table/geometry';
import { FannedHand } from '@/table/hand/FannedHand';
import type { TableBubble } from '@/table/seat/bubbles';
import { GAME_OVER_TALK } from '@/table/talk/situations';
import type { TalkSaid } from '@/table/talk/table-talk';
import { useTableTalk } from '@/table/talk/use-table-talk';
import { contractNames } from '@/words/trick-words';

import { ContractRules } from './ContractRules';
import { trixCopy } from './copy';
import { costTexts } from './costs';
import { doublingState } from './doubling';
import { feltCards } from './felt-cards';
import { ladderLeavesSpeech } from './ladder-stacks';
import { LadderBoard } from './LadderBoard';
import { PassPanel } from './PassPanel';
import { trixSeats } from './seat-models';
import { trixBar } from './trix-bar';
import { isTrixRoom, lastSettled, ownTargets, type TrixRoom } from './trix-room';
import { trixTalkState } from './trix-talk-state';
import { TrixDoubling } from './TrixDoubling';
import { TrixGameOver } from './TrixGameOver';
import { hasRecord, TrixScores, TrixStories } from './TrixRecord';
import { turnCue } from './turn-cue';
import { useTwosNote } from './use-twos-note';

/**
 * A call and a doubling fill `choice`, a played card fills `cardId`, and a pass is sent without
 * any payload.
 */
type TrixPayload = { choice?: number; cardId?: string };

type RemoteTrixProps = {
  room: RoomView;
  lang: Locale;
  /** Whether a move is being sent. */
  busy: boolean;
  onAction: (type: RoomActionType, payload?: TrixPayload) => void;
  /** Given if the table fills the screen. */
  chrome?: RoomChrome;
  /**
   * Handed on to the result screen only; the table in play doesn't use it.
   */
  finish?: TableFinish;
};

/** An online table of trix, as one seat sees it. */
export function RemoteTrix({ room, ...props }: RemoteTrixProps) {
  // The check sits in a component of its own so that the hooks of `TrixTable` can rely on a trix
  // room. Any other room draws nothing.
  return isTrixRoom(room) ? <TrixTable room={room} {...props} /> : null;
}

function TrixTable({
  room,
  lang,
  busy,
  onAction,
  chrome,
  finish,
}: RemoteTrixProps & { room: TrixRoom }) {
  // What remains after `cover` and `receivedAt` are taken out is passed to the screen as its
  // `menu`.
  const { cover, receivedAt, ...menu } = useSeatView(room, lang, trixCopy[lang]);
  // Stays 0 until the question has been laid out once, and is then used by `over` to place it. On
  // a felt 400 high with the player's seat starting at 300, a question of 250 gets a bottom of
  // min(102, 150) = 102. One of 330 gets min(102, 70) = 70 and so keeps its top edge on the felt.
  // The bottom never goes below 4.
  const [questionHeight, setQuestionHeight] = useState(0);
  const twosNote = useTwosNote(room);
  const costs = costTexts(lang);
  const intro = useTableIntro(room, lang, { costOf: (contract) => costs[contract] });
  const { playing } = intro;

  // The talk of the players is switched on only while this is false, so that it doesn't compete
  // with the intro, a note, a prompt or the announcement of the twos.
  const quiet = playing || intro.note !== undefined || Boolean(chrome?.prompts) || twosNote;
  const channel = useTableTalk(trixTalkState(room), talkSeats(room), lang, !quiet, room.tableSpeed);
  useCardAudio(room, Boolean(cover || chrome?.notice), playing);

  // The cover is checked before the end of the game, so a finished table is hidden too. Both
  // returns have to stay below the hooks above, which React needs to run in the same order at
  // every render.
  if (cover) return cover;
  if (room.trix.phase === 'finished')
    return <TrixGameOver room={room} lang={lang} channel={channel} finish={finish} />;

  const { trix } = room;
  const { phase, selfSeat, callable, canPass, hand } = trix;
  const words = trixCopy[lang];
  const rtl = isRtl(lang);
  const ladder = phase === 'ladder';
  const myTurn = trix.turn === selfSeat;
  // Besides swapping the cue for `PassPanel`, this also locks the hand, so a player who has to
  // pass can't play a card.
  const passing = ladder && myTurn && canPass;
  const deciding = doublingState(room).kind === 'decide';
  const targets = ownTargets(room);
  const cue = turnCue(room, lang);

  // Talk about the end of the game gets no bubble, as `TrixGameOver` shows it in a line of its
  // own. On the ladder a bubble is hidden when the board and the player's targets leave no space
  // for it in this box.
  const bubble = (said: TalkSaid, { box }: TableGeometry): TableBubble | null =>
    GAME_OVER_TALK.has(said.kind)
      ? null
      : {
          id: said.id,
          place: placeOf(said.seat, selfSeat),
          text: said.text,
          accessibilityText: `${nameAt(room, said.seat)}: ${said.accessibilityText}`,
          hidden: ladder && !ladderLeavesSpeech(trix.board, targets, box),
        };

  // Doubling goes before calling, and the result is `false` if there is nothing to ask. A called
  // contract is sent as its index in `CONTRACTS`, with diamonds as 2, so changing the order of
  // that array changes what is sent.
  const question = deciding ? (
    <TrixDoubling
      busy={busy}
      lang={lang}
      onDouble={(choice) => onAction('trix-double', { choice })}
      room={room}
    />
  ) : (
    phase === 'calling' &&
    callable.length > 0 && (
      <ContractChooser
        busy={busy}
        callable={callable}
        costs={costs}
        doneWord={words.played}
        lang={lang}
        names={contractNames[lang]}
        onCall={(contract) => onAction('trix-call', { choice: CONTRACTS.indexOf(contract) })}
        rtl={rtl}
        title={words.callPrompt}
      />
    )
  );
  // Both the question and the space kept free for it depend on this, so the felt doesn't leave a
  // gap during the intro.
  const asked = !playing && question;
  // Adds a gap of 8 to the measured height: a question of 180 keeps 188 free under the text in the
  // centre and under the note.
  const floor = asked ? questionHeight + 8 : 0;
  // Places the question above the player's own seat, where their clock runs meanwhile, and on a wide
  // felt between the seats at the sides, where their scores stand, if there is enough room.
  const over = ({ height, seats, box }: TableGeometry) => (
    <View
      onLayout={({ nativeEvent }) => setQuestionHeight(Math.ceil(nativeEvent.layout.height))}
      style={[
        styles.question,
        box.width >= ONE_ROW_WIDTH && { left: box.left, right: box.left },
        { bottom: Math.max(4, Math.min(height - seats.bottom.top + 2, height - questionHeight)) },
      ]}
    >
      {question}
    </View>
  );

  // The hand can be seen in any phase but played from only on the player's own turn, in the ladder
  // or while tricks are played. The slot that says it is their turn needs at least one card in the
  // trick, so it doesn't appear when the player leads.
  return (
    <CardTableScreen
      bar={trixBar(room, lang, intro.crowned)}
      busy={busy}
      chrome={chrome}
      cue={
        !playing &&
        (passing ? (
          <PassPanel busy={busy} lang={lang} onPass={() => onAction('trix-pass')} />
        ) : (
          cue && <TurnCue {...cue} rtl={rtl} />
        ))
      }
      hand={(card) =>
        intro.hand(
          hand.length > 0 && (
            <FannedHand
              busy={busy}
              card={card}
              cards={hand}
              interactive={myTurn && !passing && (ladder || phase === 'playing')}
              lang={lang}
              onPlay={(cardId) => onAction('trix-play', { cardId })}
            />
          ),
        )
      }
      lang={lang}
      menu={menu}
      overlay={intro.skip}
      rules={<ContractRules contract={trix.contract} lang={lang} partners={trix.partners} />}
      sheet={
        hasRecord(room) && (
          <View style={styles.sheet}>
            <TrixStories lang={lang} room={room} />
            <TrixScores lang={lang} room={room} />
          </View>
        )
      }
      table={(size) => (
        <CardTable
          cards={playing ? [] : feltCards(room, lang)}
          center={
            playing
              ? undefined
              : (box) =>
                  ladder ? (
                    <LadderBoard
                      board={trix.board}
                      box={box}
                      lang={lang}
                      targets={targets}
                      twos={twosNote}
                    />
                  ) : (
                    <View style={{ paddingBottom: floor }}>
                      <LastContract lang={lang} room={room} />
                    </View>
                  )
          }
          {...size}
          intro={intro.layer}
          lang={lang}
          narrowSides={ladder}
          note={intro.note}
          noteFloor={floor}
          over={asked ? over : undefined}
          roomCode={room.code}
          rtl={rtl}
          seatStyle={intro.seatStyle}
          seats={trixSeats(room, lang, {
            led: intro.reached('lead'),
            crowned: intro.crowned,
            clocks: !playing,
            receivedAt,
          })}
          slot={
            !playing && phase === 'playing' && myTurn && trix.played.length > 0
              ? words.yourTurn
              : undefined
          }
          talk={{ channel, bubble }}
          trickStays={trickPauseMs(room)}
        />
      )}
    />
  );
}

/** Tells which contract has ended, while the next one is being called. */
function LastContract({ room, lang }: { room: TrixRoom; lang: Locale }) {
  const last = lastSettled(room);
  // Before the first contract has ended there is nothing to tell, even while one is being called.
  if (room.trix.phase !== 'calling' || !last) return null;
  const contract = contractNames[lang][last.contract];
  return <FeltNote rtl={isRtl(lang)} text={fill(trixCopy[lang].lastDone, { contract })} />;
}

/**
 * `left` and `right` are 0 for a narrow felt; on a wide one `over` replaces both with `box.left`,
 * which keeps the question centred. The alpha `D9` is 217 / 255, about 85 %, so the felt shines
 * through a little.
 */
const styles = StyleSheet.create({
  question: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderRadius: 18,
    backgroundColor: `${hues.abyss}D9`,
  },
  sheet: { gap: 14 },
});
