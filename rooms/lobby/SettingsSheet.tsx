/*
 * Gathers the settings of a table in one sheet: colour-card rules, speed, who goes first, and
 * drawing chairs. What is shown follows from `room.game` and from `settings`, which already says
 * which choices exist and whether this player may change them. Taps go straight out through
 * `onSeat`, `onColorTable` or `onDraw`, and the lit chips follow only when new props arrive. There
 * is no draft and no save button, so closing the sheet discards nothing.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { TABLE_SPEEDS } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { fill, isRtl, lineStyle } from '@/packages/ui/text';
import { COLOR_DEFAULT_TABLE } from '@/rooms/colors/settings';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { lobbyCopy } from '@/words/lobby';

import type { LobbySettings } from './choices';
import { ColorSettings } from './ColorSettings';
import { Chip, Chips, Note, Section } from './controls';
import type { OnColorTable, OnSeat } from './lobby-actions';
import { cardSeconds, speedName } from './lobby-words';
import { LobbySheet } from './LobbySheet';

type SettingsSheetProps = {
  visible: boolean;
  /**
   * Read here only for the game and its colour table; the other values come from `settings`.
   */
  room: RoomView;
  settings: LobbySettings;
  lang: Locale;
  busy: boolean;
  onSeat: OnSeat;
  /**
   * Without it the colour-card options are still shown, but disabled.
   */
  onColorTable?: OnColorTable;
  onDraw: () => void;
  onClose: () => void;
};

export function SettingsSheet(props: SettingsSheetProps) {
  const { visible, room, settings, lang, busy, onSeat, onColorTable, onDraw, onClose } = props;
  // An unset `speed` hides the speed section. An empty `firstChoices` hides the whole section on
  // who goes first, including the chip for the seven.
  const { speed, first, firstChoices, sevenChoice, editable, canShuffle } = settings;
  const words = lobbyCopy[lang];
  const table = tableLobbyCopy[lang];
  const rtl = isRtl(lang);
  // Covers the rules, the speed and the first player. Drawing chairs has its own condition,
  // `canShuffle`, so it can be possible or blocked independently of `editable`.
  const disabled = busy || !editable;
  // `sevenChoice` changes three things together: this title, the extra chip for the seven, and the
  // gold look of the player chips.
  const firstTitle = sevenChoice ? words.firstKing : words.firstDealer;

  // A speed is sent as its position in `TABLE_SPEEDS`, not as its id: the third one sends `{
  // choice: 2 }`, so the order of that list is part of the message. For "seat-first", an empty
  // object picks the seven and a `playerId` picks that player. The draw chip is an action and not
  // a choice, so its `on` is fixed at false.
  return (
    <LobbySheet
      closeLabel={table.close}
      onClose={onClose}
      rtl={rtl}
      testID="lobby-settings-sheet"
      title={table.settings}
      visible={visible}
    >
      {room.game === 'color-cards' && (
        <ColorSettings
          disabled={disabled || !onColorTable}
          lang={lang}
          onChange={(next) => onColorTable?.(next)}
          table={room.colorTable ?? COLOR_DEFAULT_TABLE}
        />
      )}
      {speed && (
        <Section rtl={rtl} title={words.speedTitle}>
          <Chips label={words.speedTitle} rtl={rtl}>
            {TABLE_SPEEDS.map((id, choice) => (
              <Chip
                disabled={disabled}
                key={id}
                label={`${speedName(id, lang)} · ${fill(words.speedSeconds, { n: cardSeconds(id) })}`}
                on={id === speed}
                onPress={() => onSeat('table-speed', { choice })}
                rtl={rtl}
                testID={`lobby-speed-${id}`}
              />
            ))}
          </Chips>
          <Note rtl={rtl}>{words.speedHint}</Note>
        </Section>
      )}
      {firstChoices.length > 0 && (
        <Section rtl={rtl} title={firstTitle}>
          <Chips label={firstTitle} rtl={rtl}>
            {sevenChoice && (
              <Chip
                disabled={disabled}
                gold
                label={table.firstSeven}
                on={first?.kind === 'seven'}
                onPress={() => onSeat('seat-first', {})}
                rtl={rtl}
                testID="lobby-first-seven"
              />
            )}
            {firstChoices.map(({ id, seat, name }) => (
              <Chip
                disabled={disabled}
                gold={sevenChoice}
                key={id}
                label={name}
                on={first?.kind === 'player' && first.id === id}
                onPress={() => onSeat('seat-first', { playerId: id })}
                rtl={rtl}
                testID={`lobby-first-${seat}`}
              />
            ))}
          </Chips>
        </Section>
      )}
      <View style={[styles.draw, lineStyle(rtl)]}>
        <Chip
          disabled={busy || !canShuffle}
          label={words.drawChairs}
          on={false}
          onPress={onDraw}
          rtl={rtl}
          testID="lobby-draw"
        />
        <View style={styles.drawNote}>
          <Note rtl={rtl}>{table.drawNote}</Note>
        </View>
      </View>
    </LobbySheet>
  );
}

/**
 * `drawNote` takes the width beside the chip, so that a long note wraps there instead of pushing
 * the chip out of the row.
 */
const styles = StyleSheet.create({
  draw: { alignItems: 'center', gap: 10 },
  drawNote: { flex: 1 },
});
