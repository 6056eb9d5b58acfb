/*
 * Draws a card table before its game starts and offers what the viewer may do there. From the room
 * and the handlers it was given, the component works out the chairs, the settings and the main
 * next step, then hands them to the code strip, the table, the foot and the sheets. It does not
 * change the room itself: actions leave through the handlers, and the result comes back as a new
 * `room`. What is tapped is kept by `useChairTaps` and shared by the table and the foot, so the
 * foot's buttons and the shuffle let go of it before they act.
 */
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { isNarrow, lobbyBottomHeight } from '@/packages/ui/layout';
import { isRtl } from '@/packages/ui/text';
import { CardTableScreen } from '@/rooms/card-table/CardTableScreen';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { isHost } from '@/rooms/room-view/is-host';
import { useCardAudio } from '@/table/audio/use-card-audio';
import { TurnCue } from '@/table/bar/notices';
import { CardTable } from '@/table/CardTable';
import type { TableMenuPage } from '@/table/menu/TableMenu';
import { lobbyCopy } from '@/words/lobby';

import { CodeStrip } from './bars';
import { heldNames } from './chairs';
import { ChairsOnTable } from './ChairsOnTable';
import { invitesFirst, lobbyPrimary, lobbySettings } from './choices';
import type { InvitedGuest } from './invite';
import { InvitePanel } from './InvitePanel';
import type { OnColorTable, OnSeat } from './lobby-actions';
import { lobbyTitle, primaryNote, settingsSummary } from './lobby-words';
import { LobbyFoot } from './LobbyFoot';
import { LobbyRules } from './LobbyRules';
import { LobbySheet } from './LobbySheet';
import { lobbySeats } from './seat-models';
import { SettingsSheet } from './SettingsSheet';
import { useChairTaps } from './use-chair-taps';

/**
 * Extra height for the foot when the start button comes with the offer to fill the free chairs.
 */
const FILL_TOO = 50;
/**
 * Extra height for the foot when it names the guests whose chairs are reserved.
 */
const HELD_NOTE = 42;
/**
 * One shared array, so that the default is the same object on each render.
 */
const NO_GUESTS: readonly InvitedGuest[] = [];

/**
 * Which handlers are present decides what is offered, so leaving one out is how a right is
 * withheld.
 */
type CardLobbyProps = {
  room: RoomView;
  lang: Locale;
  busy: boolean;
  height: number;
  onSeat: OnSeat;
  /** `onRemove`, `onStart` and `onColorTable` are given only to the host. */
  onRemove?: (playerId: string) => void;
  onStart?: () => void;
  onColorTable?: OnColorTable;
  botsAllowed?: boolean;
  /** Guests of the gathering who may still be asked to the table. */
  inviteGuests?: readonly InvitedGuest[];
  /**
   * Without it nothing here invites: the code strip gets no label for sharing, the chairs are told
   * that they cannot share, and the invitation sheet is not drawn.
   */
  onShare?: (name?: string) => void;
  chrome: RoomChrome;
};

/** The lobby of a card table: who sits on which chair before the game starts. */
export function CardLobby(props: CardLobbyProps) {
  const { room, lang, busy, height, onSeat, onRemove, onStart, onColorTable, onShare } = props;
  const { botsAllowed = true, inviteGuests = NO_GUESTS, chrome } = props;
  // One value for both sheets, so that opening one closes the other.
  const [sheet, setSheet] = useState<'settings' | 'invite' | null>(null);
  const [page, setPage] = useState<TableMenuPage>(null);
  // The text size counts as well as the width. For the code strip, a window 360 wide at a font
  // scale of 1.2 is judged as 360 / 1.2 = 300.
  const window = useWindowDimensions();
  useCardAudio(room);

  const rtl = isRtl(lang);
  const words = lobbyCopy[lang];
  const table = tableLobbyCopy[lang];
  const host = isHost(room);
  // The right to remove follows from the handler, not from a second check for the host.
  const taps = useChairTaps(room, { busy, canRemove: onRemove !== undefined, onSeat });
  const { chairs, picked, letGo } = taps;
  const settings = lobbySettings(room);
  // The main step feeds the note, the height of the foot, its button and the choice between
  // inviting and starting, so these agree with one another.
  const primary = lobbyPrimary(room, { botsAllowed });
  const note = primaryNote(primary, lang);
  // Only where computer players are allowed: the note says that they take the chairs reserved for
  // these guests.
  const namesWithReservedChairs = host && botsAllowed ? heldNames(room) : [];
  const canShare = onShare !== undefined;
  // Makes the invitation bright and the foot quiet at the same time, so that only one of them
  // stands out. Where sharing is impossible it is false, and the foot is not dimmed in favour of a
  // button that is missing.
  const invites = canShare && invitesFirst(room, primary);

  // A room without `seating` shows no settings. Otherwise one of speed, first player or the table
  // of colour cards is enough.
  const hasSettings =
    room.seating !== undefined &&
    (settings.speed !== null || settings.first !== null || room.game === 'color-cards');

  // The order matters: a picked player needs the hint for the second tap, whoever is looking. An
  // empty text means no cue at all.
  const cue = () => {
    if (picked) return table.pickHint;
    if (!room.seating) return '';
    if (host) return table.swapHint;
    // A guest gets the hint only when it can be followed: their own chair must be marked as `me`
    // and some chair must be empty.
    const moves = chairs.some(({ kind }) => kind === 'me');
    return moves && chairs.some(({ kind }) => kind === 'empty') ? table.guestHint : '';
  };
  const cueText = cue();

  // Must match what the foot really shows, or its lower part has too little room. With both the
  // offer to fill and the names of reserved guests, the base height grows by 50 + 42 = 92.
  const minHand =
    lobbyBottomHeight({ settings: hasSettings, note: note !== null, fontScale: window.fontScale }) +
    (primary.kind === 'start' && primary.fill ? FILL_TOO : 0) +
    (namesWithReservedChairs.length > 0 ? HELD_NOTE : 0);

  return (
    <CardTableScreen
      bar={{
        title: lobbyTitle(room, lang),
        below: (
          <CodeStrip
            bright={invites}
            busy={busy}
            code={room.code}
            compact={isNarrow(window.width / window.fontScale)}
            label={table.tableCode}
            onShare={() => setSheet('invite')}
            rtl={rtl}
            share={canShare ? words.inviteFriend : undefined}
          />
        ),
      }}
      busy={busy}
      chrome={{ ...chrome, height }}
      cue={cueText !== '' && <TurnCue mine={picked !== undefined} rtl={rtl} text={cueText} />}
      hand={() => (
        <LobbyFoot
          busy={busy}
          editable={settings.editable}
          heldNames={namesWithReservedChairs}
          lang={lang}
          note={note}
          onFill={() => {
            // Lets go first, so that no pick from before the computer players came is left for a
            // later tap.
            letGo();
            onSeat('bot-fill', {});
          }}
          onSettings={() => {
            letGo();
            setSheet('settings');
          }}
          onStart={() => {
            // The foot draws its button for guests too, who have no `onStart`; for them the press
            // sends nothing.
            letGo();
            onStart?.();
          }}
          primary={primary}
          quiet={invites}
          settings={hasSettings ? settingsSummary(room, settings, lang) : undefined}
        />
      )}
      lang={lang}
      menu={{ page, open: setPage }}
      minHand={() => minHand}
      rules={<LobbyRules lang={lang} room={room} />}
      table={(size) => (
        <CardTable
          {...size}
          lang={lang}
          over={(geometry) => (
            <ChairsOnTable
              botsAllowed={botsAllowed}
              busy={busy}
              canShare={canShare}
              geometry={geometry}
              invites={invites}
              lang={lang}
              onInvite={() => setSheet('invite')}
              onRemove={onRemove}
              onSeat={onSeat}
              room={room}
              taps={taps}
            />
          )}
          roomCode={room.code}
          rtl={rtl}
          seats={lobbySeats(room, chairs, lang)}
        />
      )}
      testID="card-lobby"
    >
      <SettingsSheet
        busy={busy}
        lang={lang}
        onClose={() => setSheet(null)}
        onColorTable={onColorTable}
        onDraw={() => {
          // A shuffle moves people to other chairs, so a pick made before it would no longer fit
          // what the player saw.
          letGo();
          onSeat('seat-shuffle', {});
        }}
        onSeat={onSeat}
        room={room}
        settings={settings}
        visible={sheet === 'settings'}
      />
      {onShare && (
        <LobbySheet
          bare
          closeLabel={table.close}
          onClose={() => setSheet(null)}
          rtl={rtl}
          testID="lobby-invite-sheet"
          title={words.inviteTitle}
          visible={sheet === 'invite'}
        >
          <InvitePanel
            busy={busy}
            code={room.code}
            guests={inviteGuests}
            lang={lang}
            notice={chrome.notice}
            onClose={() => setSheet(null)}
            onShare={onShare}
          />
        </LobbySheet>
      )}
    </CardTableScreen>
  );
}
