import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { chairMenuWidth, isNarrow, lobbyBottomHeight } from '@/packages/ui/layout';
import { isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { CardTableScreen } from '@/rooms/card-table/CardTableScreen';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { isHost } from '@/rooms/room-view/is-host';
import { useCardAudio } from '@/table/audio/use-card-audio';
import { TurnCue } from '@/table/bar/notices';
import { CardTable } from '@/table/CardTable';
import type { TableGeometry } from '@/table/geometry';
import type { TableMenuPage } from '@/table/menu/TableMenu';
import { lobbyCopy } from '@/words/lobby';

import { CodeStrip } from './bars';
import { type ChairPick, lobbyTap } from './chair-swap';
import { ChairMenu } from './ChairMenu';
import { heldNames, type LobbyAnchor, lobbyAnchor, type LobbyChair, lobbyChairs } from './chairs';
import { ChairSpot } from './ChairSpot';
import {
  type ChairChoice,
  chairChoices,
  invitesFirst,
  lobbyPrimary,
  lobbySettings,
} from './choices';
import type { InvitedGuest } from './invite';
import { InvitePanel } from './InvitePanel';
import type { OnColorTable, OnSeat } from './lobby-actions';
import { lobbyTitle, primaryNote, settingsSummary } from './lobby-words';
import { LobbyFoot } from './LobbyFoot';
import { LobbyRules } from './LobbyRules';
import { LobbySheet } from './LobbySheet';
import { RemoveOffer } from './RemoveOffer';
import { lobbySeats } from './seat-models';
import { SettingsSheet } from './SettingsSheet';

const FILL_TOO = 50;
const HELD_NOTE = 42;
const NO_GUESTS: readonly InvitedGuest[] = [];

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
  onShare?: (name?: string) => void;
  chrome: RoomChrome;
};

/** The lobby of a card table: who sits on which chair before the game starts. */
export function CardLobby(props: CardLobbyProps) {
  const { room, lang, busy, height, onSeat, onRemove, onStart, onColorTable, onShare } = props;
  const { botsAllowed = true, inviteGuests = NO_GUESTS, chrome } = props;
  const [pick, setPick] = useState<ChairPick | null>(null);
  const [openSeat, setOpenSeat] = useState<number | null>(null);
  const [removing, setRemoving] = useState<string | null>(null);
  useTapGuard('harm', removing);
  const [sheet, setSheet] = useState<'settings' | 'invite' | null>(null);
  const [page, setPage] = useState<TableMenuPage>(null);
  const [keptAnchor, setAnchor] = useState<LobbyAnchor | null>(null);
  const window = useWindowDimensions();
  useCardAudio(room);

  // Keeps the table from turning when the player changes chairs.
  const anchor = lobbyAnchor(keptAnchor, room);
  if (anchor !== keptAnchor) setAnchor(anchor);

  const rtl = isRtl(lang);
  const words = lobbyCopy[lang];
  const table = tableLobbyCopy[lang];
  const host = isHost(room);
  const chairs = lobbyChairs(room, { pick, canRemove: onRemove !== undefined, anchor });
  const settings = lobbySettings(room);
  const primary = lobbyPrimary(room, { botsAllowed });
  const note = primaryNote(primary, lang);
  // Only where computer players are allowed: the note says that they take the chairs reserved for
  // these guests.
  const namesWithReservedChairs = host && botsAllowed ? heldNames(room) : [];
  const picked = chairs.find((chair) => chair.picked);
  const openChair = chairs.find(({ seat }) => seat === openSeat);
  const canShare = onShare !== undefined;
  const invites = canShare && invitesFirst(room, primary);
  const choices = openChair ? chairChoices(room, openChair.seat, { botsAllowed, canShare }) : [];

  const hasSettings =
    room.seating !== undefined &&
    (settings.speed !== null || settings.first !== null || room.game === 'color-cards');

  const letGo = () => {
    setPick(null);
    setOpenSeat(null);
  };

  const tap = ({ seat, tap: kind }: LobbyChair) => {
    if (busy || kind === null) return;
    setRemoving(null);
    if (kind === 'menu') {
      setPick(null);
      setOpenSeat(openSeat === seat ? null : seat);
      return;
    }
    setOpenSeat(null);
    const seats = chairs.map(({ id }) => id);
    const { revision, selfId: self } = room;
    const next = lobbyTap({ pick, revision, seats, host, self }, seat);
    setPick(next.pick);
    if (next.move) onSeat('seat-move', next.move);
  };

  const choose = (choice: ChairChoice, seat: number) => {
    setOpenSeat(null);
    if (choice === 'invite') setSheet('invite');
    else if (choice === 'bot') onSeat('bot-add', { seat });
    else if (choice === 'release') onSeat('seat-release', { seat });
    else onSeat('seat-move', { playerId: room.selfId, seat });
  };

  const middle = ({ seats, box }: TableGeometry) => {
    const width = chairMenuWidth(
      window.width,
      seats.right.left + seats.right.width,
      Math.min(212, box.width + 52),
    );
    if (openChair && choices.length > 0) {
      return (
        <ChairMenu
          busy={busy}
          chair={openChair}
          choices={choices}
          invites={invites}
          lang={lang}
          onChoose={(choice) => choose(choice, openChair.seat)}
          onClose={() => setOpenSeat(null)}
          width={width}
        />
      );
    }
    const id = picked?.id;
    if (!picked || !id || !host || !onRemove || id === room.selfId) return null;
    return (
      <RemoveOffer
        asking={removing === id}
        busy={busy}
        lang={lang}
        name={picked.name}
        onAsk={() => setRemoving(id)}
        onNo={() => setRemoving(null)}
        onYes={() => {
          setRemoving(null);
          setPick(null);
          onRemove(id);
        }}
        width={width}
      />
    );
  };

  const over = (geometry: TableGeometry) => (
    <>
      {chairs.map((chair) => (
        <ChairSpot
          busy={busy}
          chair={chair}
          geometry={geometry}
          key={chair.seat}
          lang={lang}
          onPress={() => tap(chair)}
          onRemove={() => {
            setPick(null);
            if (chair.id) onRemove?.(chair.id);
          }}
          open={chair.seat === openSeat && choices.length > 0}
          trix={room.game === 'trix'}
        />
      ))}
      <View style={[styles.middle, { top: geometry.box.top, height: geometry.box.height }]}>
        {middle(geometry)}
      </View>
    </>
  );

  const cue = () => {
    if (picked) return table.pickHint;
    if (!room.seating) return '';
    if (host) return table.swapHint;
    const moves = chairs.some(({ kind }) => kind === 'me');
    return moves && chairs.some(({ kind }) => kind === 'empty') ? table.guestHint : '';
  };
  const cueText = cue();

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
            letGo();
            onSeat('bot-fill', {});
          }}
          onSettings={() => {
            letGo();
            setSheet('settings');
          }}
          onStart={() => {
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
          over={over}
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
          setPick(null);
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

const styles = StyleSheet.create({
  middle: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
