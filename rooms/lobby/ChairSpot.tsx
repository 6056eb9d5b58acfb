/*
 * Places what the lobby adds to one chair: the plate of a free chair, a tag for the role, a ring
 * around a picked player, the area to press and the cross that removes a computer player. The
 * positions are derived from the geometry of the table, so the marks follow the faces when the
 * table changes size. It keeps no state: `chair` says what to show, and presses go to the caller.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE, FREE_PLATE_SPILL } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { FACE_TOP, type TableGeometry, tableFaceSize } from '@/table/geometry';
import { TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';

import { EmptyChair, RoleTag } from './chair-marks';
import { chairHint, chairLabel, roleWord } from './chair-words';
import type { LobbyChair } from './chairs';

type ChairSpotProps = {
  chair: LobbyChair;
  geometry: TableGeometry;
  lang: Locale;
  /**
   * In this game no room is left under the plate for the dealer's chip.
   */
  trix: boolean;
  busy: boolean;
  /** Whether the menu of this chair is open. */
  open: boolean;
  onPress: () => void;
  /**
   * Called by the cross, which is drawn only on a removable chair.
   */
  onRemove: () => void;
};

/** Lays the lobby's marks and a button over one chair of the table. */
export function ChairSpot(props: ChairSpotProps) {
  const { chair, geometry, lang, trix, busy, open, onPress, onRemove } = props;
  const { seat, place, kind, name, tag, picked, tap, removable } = chair;
  const rtl = isRtl(lang);
  const box = geometry.seats[place];
  const size = tableFaceSize(place, false, geometry.presentationScale);
  // Centres the face in its box. With a box at 100 that is 80 wide and a face of 40, x is 100 + 40
  // - 20 = 120.
  const x = box.left + box.width / 2 - size / 2;
  const y = box.top + FACE_TOP;
  // A chair without a `tap` cannot be pressed, but its button stays, so that a screen reader still
  // finds the label.
  const disabled = busy || tap === null;
  // The height of the plate with the name. It grows with the table, except on a free chair.
  const plate = Math.round(23 * (kind === 'empty' ? 1 : geometry.presentationScale));

  // Later elements lie above earlier ones: the cross comes last, or the area would take its
  // presses. For a face of 40 and a plate of 23, a tag that is not at the bottom starts 40 + 23 -
  // 7 = 56 below the top of the face, or 80 with the chip. The cross reaches 8 past the side of
  // the face in both directions of writing: x - 8 on the left, and x + size - 16 + 24 on the
  // right.
  return (
    <>
      {kind === 'empty' && (
        <EmptyChair
          label={lobbyCopy[lang].freeChair}
          left={box.left - FREE_PLATE_SPILL}
          open={open}
          rtl={rtl}
          size={size}
          top={box.top}
          width={box.width + 2 * FREE_PLATE_SPILL}
        />
      )}
      {tag && (
        <View
          aria-hidden
          style={[
            styles.tag,
            place === 'bottom'
              ? { left: x + size + 6, top: y + size / 2 - 12 }
              : {
                  width: TAG_WIDTH,
                  left: box.left + box.width / 2 - TAG_WIDTH / 2,
                  // Leaves room for the dealer's chip, which stands under the plate.
                  top: y + size + plate - 7 + (chair.first && !trix ? 24 : 0),
                },
          ]}
        >
          <RoleTag role={tag} text={roleWord(tag, lang)} />
        </View>
      )}
      {picked && (
        <View
          style={[
            styles.ringClip,
            { left: x - 14, top: y - 14, width: size + 28, height: size + 5 },
          ]}
          testID="lobby-seat-picked"
        >
          <View
            style={[
              styles.ring,
              { width: size + 12, height: size + 12, borderRadius: size / 2 + 6 },
            ]}
          />
        </View>
      )}
      <Press
        accessibilityHint={chairHint(chair, lang)}
        aria-label={chairLabel(chair, lang)}
        aria-selected={picked}
        disabled={disabled}
        onPress={onPress}
        role="button"
        style={[styles.area, box, { height: FACE_TOP + size + 34 }]}
        testID={`lobby-seat-${seat}`}
      />
      {removable && (
        <Press
          aria-label={`${tableLobbyCopy[lang].removeBot}: ${name}`}
          disabled={busy}
          hitSlop={10}
          onPress={onRemove}
          role="button"
          style={[styles.remove, { left: rtl ? x - 8 : x + size - 16, top: y - 8 }]}
          testID={`lobby-remove-bot-${seat}`}
        >
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.cross}>
            ✕
          </Text>
        </Press>
      )}
    </>
  );
}

/**
 * Wide enough to centre the text under the face without measuring it: the tag starts 50 left of
 * the middle. At the bottom it stands beside the face and is as wide as its content.
 */
const TAG_WIDTH = 100;

/**
 * The clip's padding of 8 puts the ring 6 outside the face (14 - 8) and leaves room for its glow
 * of 8. As the clip is only `size + 5` high and starts 14 above the face, it ends 9 above the
 * face's lower edge. The cross is 24 wide, and its `hitSlop` of 10 on each side makes 44 to press.
 */
const styles = StyleSheet.create({
  tag: { position: 'absolute', alignItems: 'center', pointerEvents: 'none' },
  // Cuts off the lower end of the ring, which would hide the name.
  ringClip: { position: 'absolute', padding: 8, overflow: 'hidden', pointerEvents: 'none' },
  ring: {
    borderWidth: 3,
    borderColor: TABLE.gold,
    boxShadow: `0 0 8px ${TABLE.gold}`,
  },
  area: { position: 'absolute' },
  remove: {
    position: 'absolute',
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: TABLE.coral,
    borderRadius: 12,
    backgroundColor: '#3A1018',
  },
  cross: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 16, color: TABLE.coralSoft },
});
