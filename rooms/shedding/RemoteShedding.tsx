/*
 * Draws the online shedding table for one player, as a running turn or as the results, and hands
 * the player's moves to `onAction`. `remoteSheddingModel` turns the room into the model that
 * decides between the two screens; without a model, a panel with a lock is all that appears.
 * `RemoteShedding` holds the cover state and the measured width and passes both to `Turn`, which
 * shows either the cover or `Hand`. Nothing here changes the game itself: the table looks
 * different only once new props come in or the player covers the hand or opens the menu.
 */
import { type PropsWithChildren, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { QuickMute } from '@/audio/QuickMute';
import { useTableScene } from '@/audio/use-scenes';
import { sheddingCommandLimit } from '@/cards/shedding';
import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { sheddingCopy } from '@/games/shedding/copy';
import type { SheddingResultsModel, SheddingTurnModel } from '@/games/shedding/screen-models';
import { ShedFanHand } from '@/games/shedding/ShedFanHand';
import { ShedFelt } from '@/games/shedding/ShedFelt';
import { ShedRulesButton } from '@/games/shedding/ShedRulesButton';
import { reasonLine } from '@/games/shedding/words';
import { tablePresentationScale } from '@/packages/ui/layout';
import { icons } from '@/packages/ui/pictures';
import { isRtl, lineStyle } from '@/packages/ui/text';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { useConcealed } from '@/rooms/card-table/use-concealed';
import { Face } from '@/rooms/score-sheets/Face';
import { TableNotice, TableRemark, TurnCue } from '@/table/bar/notices';
import { TableBar } from '@/table/bar/TableBar';
import { TABLE } from '@/table/look';
import { TableMenu, type TableMenuPage } from '@/table/menu/TableMenu';
import { tableWords } from '@/words/trick-words';

import { remoteSheddingCopy, remoteSheddingRules } from './copy';
import { remoteSheddingModel } from './model';
import { SeatStrip } from './SeatStrip';

/**
 * `Hand` builds the draw and pass names as `shedding-${move}`, so its list of moves and these
 * names must change together.
 */
type SheddingAction = 'shedding-play' | 'shedding-draw' | 'shedding-pass';

type RemoteSheddingProps = {
  room: RoomView;
  lang: Locale;
  /** Whether a move is being sent. */
  busy: boolean;
  /**
   * `cardId` comes only with `shedding-play`; drawing and passing send the type alone.
   */
  onAction: (type: SheddingAction, cardId?: string) => void;
  /** Given if the table fills the screen. */
  chrome?: RoomChrome;
};

/** The height that the bar, the text about the turn and the buttons take from the table. */
const CONTROLS = 180;

/** The online shedding table, as one seat sees it. */
export function RemoteShedding(props: RemoteSheddingProps) {
  const { room, lang, busy, chrome } = props;
  // The key names both the table and the seat, so that the cover of one seat is not taken for that
  // of another.
  const [covered, setCovered] = useConcealed(`${room.code}:${room.selfId}`);
  // Stays 0 until the first layout event. Until then `Hand` leaves out the cards, and the scale is
  // worked out for a width of 480.
  const [width, setWidth] = useState(0);
  useTableScene('shedding', musicPhase(room), `shedding:${room.code}`);

  const rtl = isRtl(lang);
  const model = remoteSheddingModel(room, rtl, busy);
  // With `chrome`, the height left for the table limits the scale as well: 700 leaves 700 - 180 =
  // 520. Without it, no height is passed.
  const scale = tablePresentationScale(width || 480, chrome && chrome.height - CONTROLS);
  // This return must stay below the hooks. A room can gain or lose its model from one render to
  // the next, and React needs the same hooks in the same order each time.
  if (!model) {
    return (
      <PrivateCover>
        <Image source={icons['ui-lock']} style={styles.icon} />
        <GameText center rtl={rtl}>
          {remoteSheddingCopy[lang].updating}
        </GameText>
      </PrivateCover>
    );
  }
  // One View measures the width for both screens. Rounding spares a render when the layout shifts
  // by a fraction: 359.6 and 360.2 both give 360. The minimum height is set only for a turn with
  // `chrome`, where the felt grows into the space that the other parts leave.
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      style={[
        styles.page,
        model.screen === 'turn' && chrome !== undefined && { minHeight: chrome.height },
      ]}
      testID={model.screen === 'turn' ? 'remote-shedding-table' : 'shedding-results'}
    >
      {model.screen === 'turn' ? (
        <Turn
          {...props}
          model={model}
          covered={covered}
          width={width}
          scale={scale}
          rtl={rtl}
          onCover={setCovered}
        />
      ) : (
        <Results lang={lang} model={model} room={room} scale={scale} />
      )}
    </View>
  );
}

/**
 * Picks the phase for the table's music. The room's own phase decides only about the lobby; after
 * that the phase of the game's view counts, and a room without `shedding` gives 'playing'.
 */
function musicPhase({ phase, shedding }: RoomView) {
  if (phase === 'lobby') return 'lobby';
  return shedding?.view.phase === 'finished' ? 'result' : 'playing';
}

/**
 * Used both when there is no model and when the player has covered the hand, so the same test id
 * marks either case.
 */
function PrivateCover({ children }: PropsWithChildren) {
  return (
    <View testID="shedding-private-cover">
      <GamePanel>{children}</GamePanel>
    </View>
  );
}

type ResultsProps = {
  model: SheddingResultsModel;
  room: RoomView;
  lang: Locale;
  scale: number;
};

/**
 * Shows the winners, the final felt and the seats. The model has no pictures of the winners, so
 * `seat` serves as an index into `room.players`, and the two must number the players alike. One
 * winner gets the singular heading, any other number the plural.
 */
function Results({ model, room, lang, scale }: ResultsProps) {
  const copy = sheddingCopy[lang];
  const rtl = isRtl(lang);
  const { table, winners, reason } = model;
  return (
    <>
      <GamePanel>
        <Image source={icons['ui-trophy']} style={styles.icon} />
        <GameText center rtl={rtl} title>
          {copy.results}
        </GameText>
        <GameText center rtl={rtl}>
          {reasonLine(copy, reason)}
        </GameText>
        <GameText center rtl={rtl}>
          {winners.length === 1 ? copy.winner : copy.winners}
        </GameText>
        <View style={[styles.winners, lineStyle(rtl)]}>
          {winners.map(({ id, name, seat }) => (
            <View key={id} style={styles.winner}>
              <Face id={room.players[seat].avatarId} ring={TABLE.gold} size={48} />
              <GameText center title>
                {name}
              </GameText>
            </View>
          ))}
        </View>
      </GamePanel>
      <View style={styles.finalFelt}>
        <ShedFelt compact copy={copy} final table={table} />
      </View>
      <SeatStrip copy={copy} lang={lang} room={room} scale={scale} table={table} />
    </>
  );
}

/**
 * Includes all props of the whole table, because `Turn` passes everything it gets on to `Hand`.
 */
type TurnProps = RemoteSheddingProps & {
  model: SheddingTurnModel;
  covered: boolean;
  onCover: (covered: boolean) => void;
  width: number;
  scale: number;
  rtl: boolean;
};

function Turn(props: TurnProps) {
  const { room, lang, busy, chrome, model, covered, onCover, width, scale, rtl } = props;
  // Shared by the bar and the menu: the bar's menu button sets 'list', its title sets 'rules', and
  // `TableMenu` shows the page and can change it. Without `chrome`, neither of them is drawn.
  const [page, setPage] = useState<TableMenuPage>(null);
  const copy = sheddingCopy[lang];
  const words = remoteSheddingCopy[lang];
  // The `!` holds only as long as `remoteSheddingModel` gives no turn model for a room without
  // `shedding`.
  const limit = sheddingCommandLimit(room.shedding!.view.ruleset);
  const { table, viewer } = model;
  // If there is no current player, this is false and the cue says that the player is waiting.
  const ownTurn = table.currentPlayer?.id === viewer.id;
  // The cover replaces `Hand` as a whole, so the draw and pass buttons go away together with the
  // cards, while the turn, the seats and the felt stay in view. The rules are reached through the
  // menu if there is `chrome`, and otherwise through a button of their own.
  return (
    <>
      {chrome && (
        <TableBar
          audio={<QuickMute compact lang={lang} />}
          menuLabel={tableWords[lang].menu}
          onMenu={() => setPage('list')}
          onTitle={() => setPage('rules')}
          rtl={rtl}
          title={copy.title}
          titleHint={copy.rulesInfo}
        />
      )}
      {chrome?.notice && <TableNotice retry={chrome.retry} rtl={rtl} text={chrome.notice} />}
      {chrome?.remark && <TableRemark {...chrome.remark} rtl={rtl} />}
      <TurnCue
        mine={ownTurn}
        rtl={rtl}
        testID="shedding-turn"
        text={ownTurn ? words.yourTurn : words.waiting}
      />
      <SeatStrip copy={copy} lang={lang} room={room} scale={scale} table={table} />
      <View style={chrome ? styles.filling : styles.felt}>
        <ShedFelt compact={width < 600} copy={copy} table={table} />
      </View>
      {covered ? (
        <PrivateCover>
          <GameText center rtl={rtl}>
            {words.hidden}
          </GameText>
          <GameButton onPress={() => onCover(false)} secondary testID="shedding-private-reveal">
            {words.reveal}
          </GameButton>
        </PrivateCover>
      ) : (
        <Hand {...props} />
      )}
      {chrome ? (
        <TableMenu
          busy={busy}
          chrome={chrome}
          lang={lang}
          onPage={setPage}
          page={page}
          rtl={rtl}
          rules={<GameText rtl={rtl}>{remoteSheddingRules(words, limit)}</GameText>}
        />
      ) : (
        <ShedRulesButton copy={copy} lang={lang} limit={limit} />
      )}
    </>
  );
}

/** The player's own cards, and the buttons to draw or pass. */
function Hand({ model, lang, onAction, onCover, width, scale, rtl }: TurnProps) {
  const copy = sheddingCopy[lang];
  const { hand, controls } = model;
  // Looks the card up in the current hand before sending it. An id that is not in the hand, or
  // whose card is not marked `legal`, is dropped without a message.
  const play = (cardId: string) => {
    if (hand.some((card) => card.cardId === cardId && card.legal)) {
      onAction('shedding-play', cardId);
    }
  };
  // The model is built with `busy`, and its `controls` decide whether the buttons can be pressed.
  // The fan is laid out from the measured width, so it waits until that is known. Its cards are 64
  // wide at a scale of 1, and 48 at 0.75.
  return (
    <>
      <View style={[styles.row, lineStyle(rtl)]}>
        <View style={styles.rest}>
          <GameText rtl={rtl}>{copy.yourHand}</GameText>
        </View>
        <GameButton onPress={() => onCover(true)} secondary testID="shedding-private-hide">
          {copy.hide}
        </GameButton>
      </View>
      <View style={[styles.row, lineStyle(rtl)]}>
        {(['draw', 'pass'] as const).map((move) => (
          <View key={move} style={styles.action}>
            <GameButton
              disabled={!controls[move].enabled}
              onPress={() => onAction(`shedding-${move}`)}
              secondary
              testID={`shedding-${move}`}
            >
              {copy[move]}
            </GameButton>
          </View>
        ))}
      </View>
      {width > 0 && (
        <ShedFanHand
          cardSize={Math.round(64 * scale)}
          copy={copy}
          hand={hand}
          onPlay={play}
          rtl={rtl}
          width={width}
        />
      )}
    </>
  );
}

/**
 * `filling` starts from a height of 0 and takes what is left over, but keeps at least 150; `felt`
 * has the same minimum and does not grow. In a row, `rest` pushes the hide button to the far end,
 * and the `action` boxes share the width equally.
 */
const styles = StyleSheet.create({
  // In a browser, a mouse that misses a card would select the texts of the whole page.
  page: { gap: 8, userSelect: 'none' },
  icon: { width: 54, height: 54, alignSelf: 'center' },
  winners: { flexWrap: 'wrap', justifyContent: 'center', gap: 14 },
  winner: { alignItems: 'center', gap: 4 },
  finalFelt: { minHeight: 160 },
  felt: { minHeight: 150 },
  filling: { flexGrow: 1, flexBasis: 0, minHeight: 150 },
  row: { alignItems: 'center', gap: 8 },
  rest: { flex: 1 },
  action: { flexGrow: 1, flexBasis: 104 },
});
