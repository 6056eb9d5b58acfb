/*
 * Asks the player one of two questions in a modal: which colour to choose, or whose hand to swap
 * with. Both pickers put their choices as children into one shared sheet, which supplies the
 * heading, the cancel button and the handling of a close request. No state is kept here: the
 * parent decides through `visible` whether a sheet shows, and a press only reports a colour or a
 * seat through `onPick`. Neither picker calls `onClose` after a pick, so the parent has to hide
 * the sheet in that case too.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CardColor } from '@/contracts/table/color-cards';
import { FramedGradient } from '@/packages/ui/FramedGradient';
import { Modal } from '@/packages/ui/Modal';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { WindowFrame } from '@/packages/ui/WindowFrame';
import { Face } from '@/rooms/score-sheets/Face';
import { TABLE, withDirectionMark } from '@/table/look';

import { ColorShape } from './ColorShape';
import type { ColorWords } from './copy';
import { COLOR_ORDER } from './hand';
import { COLOR_TONES } from './tones';

type SheetProps = PropsWithChildren<{
  visible: boolean;
  /**
   * Used twice: as the heading, with a direction mark, and unchanged as the accessible name of the
   * modal.
   */
  title: string;
  cancel: string;
  /**
   * Gives the direction of the heading and the cancel text only. The children are not told of it,
   * so each picker lays out its own rows with `lineStyle(rtl)`.
   */
  rtl: boolean;
  /**
   * Called by the cancel button as well as by the modal's own close request, so it has to be right
   * for both.
   */
  onClose: () => void;
}>;

/**
 * Centres the box over a dimmed backdrop. The backdrop has no press handler, so the sheet is left
 * only by a choice, the cancel button or a close request.
 */
function PickerSheet({ visible, title, cancel, rtl, onClose, children }: SheetProps) {
  return (
    <Modal
      animationType="fade"
      aria-label={title}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <WindowFrame>
        <View style={styles.backdrop}>
          <View style={styles.sheet}>
            <Text role="heading" style={styles.title}>
              {withDirectionMark(title, rtl)}
            </Text>
            {children}
            <Press onPress={onClose} role="button" style={styles.cancel}>
              <Text style={styles.cancelText}>{withDirectionMark(cancel, rtl)}</Text>
            </Press>
          </View>
        </View>
      </WindowFrame>
    </Modal>
  );
}

type PickerProps = { visible: boolean; words: ColorWords; rtl: boolean; onClose: () => void };

/**
 * `onPick` receives the colour's key, such as 'red', and not the translated word that the tile
 * shows.
 */
type ColorPickerProps = PickerProps & { onPick: (color: CardColor) => void };

/** Asks which colour the player chooses with a wild card. */
export function ColorPicker({ visible, words, rtl, onPick, onClose }: ColorPickerProps) {
  return (
    <PickerSheet
      cancel={words.cancel}
      onClose={onClose}
      rtl={rtl}
      title={words.pickColor}
      visible={visible}
    >
      <View style={[styles.tiles, lineStyle(rtl)]}>
        {COLOR_ORDER.map((color) => {
          // `ink` draws the outline and the label at full strength. The fill appends `33` as the
          // alpha digits, so '#FFFFFF' becomes '#FFFFFF33', which is 51/255 or 20% opaque. This
          // works only while `ink` is a six-digit hex colour.
          const { from, to, edge, ink } = COLOR_TONES[color];
          return (
            <Press
              aria-label={words.colors[color]}
              key={color}
              onPress={() => onPick(color)}
              role="button"
              style={({ pressed }) => [styles.tile, pressed && styles.pressedTile]}
            >
              <FramedGradient
                colors={[from, to]}
                style={[styles.ground, lineStyle(rtl), { borderColor: edge }]}
              >
                <ColorShape color={color} fill={`${ink}33`} size={26} stroke={ink} />
                <Text style={[styles.color, { color: ink }]}>{words.colors[color]}</Text>
              </FramedGradient>
            </Press>
          );
        })}
      </View>
    </PickerSheet>
  );
}

/**
 * `seat` is both the React key and the value reported by `onPick`, so it must be unique among the
 * targets.
 */
type SwapTarget = { seat: number; name: string; avatarId?: number; count: number };

/**
 * The caller decides who may be chosen: the targets are listed in the order given and without a
 * filter, so the player's own seat has to be left out beforehand.
 */
type SwapPickerProps = PickerProps & {
  targets: readonly SwapTarget[];
  onPick: (seat: number) => void;
};

/** Asks whose hand the player wants to swap with by playing a 7. */
export function SwapPicker({ visible, words, rtl, targets, onPick, onClose }: SwapPickerProps) {
  // A row's label joins the name and the count, as in "Ziad · 5", so that both are read out
  // together.
  return (
    <PickerSheet
      cancel={words.cancel}
      onClose={onClose}
      rtl={rtl}
      title={words.pickSwap}
      visible={visible}
    >
      {targets.map(({ seat, name, avatarId, count }) => (
        <Press
          aria-label={`${name} · ${count}`}
          key={seat}
          onPress={() => onPick(seat)}
          role="button"
          style={({ pressed }) => [styles.seat, lineStyle(rtl), pressed && styles.pressedSeat]}
        >
          <Face id={avatarId} ring={TABLE.mint} size={34} />
          <Text {...nameFit} style={[styles.name, { textAlign: rtl ? 'right' : 'left' }]}>
            {name}
          </Text>
          <Text style={styles.count}>{count}</Text>
        </Press>
      ))}
    </PickerSheet>
  );
}

/**
 * At its full width of 400 the sheet has 400 − 2 × 18 − 2 × 1 = 362 left for its content. Two
 * tiles of 46% and the gap take about 333 + 10 = 343, so two fit on a line and grow to fill it,
 * while a third wraps.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: '#05071ACC',
  },
  sheet: {
    width: '100%',
    maxWidth: 400,
    gap: 12,
    padding: 18,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    borderRadius: 24,
    backgroundColor: hues.dusk,
  },
  title: {
    fontFamily: fonts.bold,
    fontSize: 20,
    lineHeight: 30,
    color: TABLE.cream,
    textAlign: 'center',
  },
  tiles: { flexWrap: 'wrap', gap: 10 },
  tile: { flexBasis: '46%', flexGrow: 1 },
  pressedTile: { transform: [{ scale: 0.97 }] },
  ground: {
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1.5,
    borderRadius: 16,
  },
  color: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 26 },
  seat: {
    minHeight: 52,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: '#252D70',
  },
  pressedSeat: { backgroundColor: '#323C8C' },
  name: { flex: 1, fontFamily: fonts.label, fontSize: 15, lineHeight: 24, color: TABLE.cream },
  count: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 26, color: TABLE.gold },
  cancel: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  cancelText: { fontFamily: fonts.label, fontSize: 15, lineHeight: 24, color: TABLE.muted },
});
