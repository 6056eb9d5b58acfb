/*
 * Shows the question packs as a grid of covers, followed by a panel with sample questions for the
 * opened pack and a button to play. A tap on a card stores its id and counts the tap; the new
 * render adds the panel, and the count then has it scrolled into view and given the keyboard
 * focus. Closing the panel leads back to the card, while playing from it passes the pack's id to
 * the parent. `item` is the shared thread: it refers to the opened card, or to the first one if
 * none is open.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { storeTabWords } from '@/gallery/store-tab-copy';
import { labelStyle, titleStyle } from '@/gallery/text-styles';
import { gameStyles } from '@/games/kit/styles';
import { PACKS, packById } from '@/games/packs/packs';
import type { QuestionPack } from '@/games/packs/question-pack';
import { Action, ArtIcon } from '@/packages/ui/kit';
import { Press } from '@/packages/ui/Press';
import { useBringIntoView } from '@/packages/ui/ScrollArea';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { moveFocus, moveKeyboardInto } from '@/platform/kept-focus';
import { TABLE } from '@/table/look';

import type { ItemProps } from './Shelf';
import { Tag } from './Tag';

/**
 * Covers by pack id. A pack without an entry still works: its card then shows the plain background
 * under the gradient. The paths must be literal strings, since Metro resolves each `require` when
 * it bundles the app.
 */
const PACK_COVERS: Readonly<Record<string, ImageSourcePropType>> = {
  'who-among-us': require('@/packages/ui/assets/covers/cover-who-among-us.webp'),
  secondgen: require('@/packages/ui/assets/covers/cover-secondgen.webp'),
  mixed: require('@/packages/ui/assets/covers/cover-mixed.webp'),
  away: require('@/packages/ui/assets/covers/cover-away.webp'),
  ramadan: require('@/packages/ui/assets/covers/cover-ramadan.webp'),
  wedding: require('@/packages/ui/assets/covers/cover-wedding.webp'),
};
/**
 * For the extra card after the packs. It is a plain View that cannot be pressed and has no entry
 * in `PACKS`.
 */
const COMING: ImageSourcePropType = require('@/packages/ui/assets/covers/cover-iraqi.webp');

/**
 * `item` is optional on the other shelves but required here, because closing the panel needs it to
 * find the card again.
 */
type PackShelfProps = Required<ItemProps> & {
  lang: Locale;
  onPlay: () => void;
  onOpenPack?: (pack: string) => void;
};

/**
 * The question packs. A tap on a pack shows a few of its questions, before the player decides to
 * play it.
 */
export function PackShelf({ item, lang, onPlay, onOpenPack }: PackShelfProps) {
  // The id of the pack whose questions are shown, or null. One value is enough, as opening a pack
  // replaces the one before.
  const [opened, setOpened] = useState<string | null>(null);
  /** How often a pack was tapped. */
  const [taps, setTaps] = useState(0);
  // While a pack is open, its card is the one to scroll to.
  const marked = opened ?? PACKS[0]!.id;
  const returnToCard = useBringIntoView(item);
  // The questions may appear so far below their card that it scrolls out of sight.
  useEffect(() => {
    // Effects run after the render that adds the panel, so its id can be found by then. On mount
    // the count is 0 and the focus stays where it is; closing leaves the count unchanged and so
    // does not trigger this.
    if (taps > 0) moveKeyboardInto('pack-questions');
  }, [taps]);
  const words = storeTabWords[lang];
  const pack = opened === null ? null : packById(opened);
  // The count rises even if the pack is already open. A second tap on the same card changes only
  // `taps`, say from 1 to 2, yet that is enough to lead the player to the panel again.
  const open = (id: string) => {
    setOpened(id);
    setTaps(taps + 1);
  };
  // While this runs, `item` still refers to the opened card, so both the scrolling and the focus
  // go there. Once the cleared state is rendered, `marked` falls back to the first pack and the
  // ref moves to its card.
  const close = () => {
    returnToCard();
    if (item.current) moveFocus(item.current);
    setOpened(null);
  };
  // Unlike `close`, this does not send the focus back to the card. `onPlay` is not called either:
  // it belongs to the general button below the packs.
  const play = (id: string) => {
    onOpenPack?.(id);
    setOpened(null);
  };
  return (
    <View style={styles.section}>
      <View style={[styles.grid, lineStyle(lang)]}>
        {PACKS.map(({ id, title: names }) => (
          <Press
            aria-expanded={id === opened}
            aria-label={names[lang]}
            key={id}
            onPress={() => open(id)}
            ref={id === marked ? item : undefined}
            role="button"
            style={({ pressed }) => [
              styles.card,
              id === opened && styles.opened,
              pressed && styles.pressed,
            ]}
          >
            <Cover lang={lang} name={names[lang]} source={PACK_COVERS[id]} />
          </Press>
        ))}
        <View style={styles.card}>
          <Cover lang={lang} name={words.iraqiProverbs} source={COMING}>
            <View style={[styles.tag, { alignItems: isRtl(lang) ? 'flex-end' : 'flex-start' }]}>
              <Tag label={words.comingSoon} lang={lang} tone="soon" />
            </View>
          </Cover>
        </View>
      </View>

      {pack && (
        <ScrollIntoView step={taps}>
          <PackPanel lang={lang} onClose={close} onPlay={() => play(pack.id)} pack={pack} />
        </ScrollIntoView>
      )}

      <Press
        onPress={onPlay}
        role="button"
        style={({ pressed }) => [styles.play, lineStyle(lang), pressed && styles.pressed]}
      >
        <ArtIcon name="ui-cards" size={46} />
        <View style={styles.words}>
          <Text style={[titleStyle(17), textStyle(lang)]}>{words.whoAmongUs}</Text>
          <Text style={[labelStyle(12), styles.mint, textStyle(lang)]}>{words.playFree}</Text>
        </View>
      </Press>
    </View>
  );
}

type CoverProps = {
  lang: Locale;
  name: string;
  source?: ImageSourcePropType;
  children?: ReactNode;
};

/**
 * Returns a fragment, so its parts are laid out directly by the card, whose `flex-end` puts the
 * name at the bottom. The order is also the paint order: picture, gradient, tag, name. The
 * gradient is clear down to 20% of the height, about 40% opaque at 55% and 95% at the bottom,
 * which gives the name a dark ground on any cover.
 */
function Cover({ lang, name, source, children }: CoverProps) {
  return (
    <>
      {source && <Image resizeMode="cover" source={source} style={styles.cover} />}
      <LinearGradient
        colors={['#07092000', '#07092066', '#070920F2']}
        locations={[0.2, 0.55, 1]}
        style={StyleSheet.absoluteFill}
      />
      {children}
      <Text style={[titleStyle(15), textStyle(lang)]}>{name}</Text>
    </>
  );
}

type PackPanelProps = {
  lang: Locale;
  pack: QuestionPack;
  onPlay: () => void;
  onClose: () => void;
};

function PackPanel({ lang, pack, onPlay, onClose }: PackPanelProps) {
  const { lookFirst, playPack, close } = storeTabWords[lang];
  // The first three questions of level 1, in the pack's order. A pack with fewer shows just those,
  // and with none the panel has no samples.
  const samples = pack.questions.filter(({ level }) => level === 1).slice(0, 3);
  return (
    <View id="pack-questions" style={[gameStyles.panel, styles.panel]}>
      <Text role="heading" style={[titleStyle(19), textStyle(lang)]}>
        {pack.title[lang]}
      </Text>
      <Text style={[gameStyles.small, textStyle(lang)]}>{lookFirst}</Text>
      {samples.map(({ id, text }) => (
        <Text key={id} style={[gameStyles.body, textStyle(lang)]}>
          {`•  ${text[lang]}`}
        </Text>
      ))}
      <Action lang={lang} onPress={onPlay}>
        {playPack}
      </Action>
      <Press onPress={onClose} role="button" style={styles.close}>
        <Text style={labelStyle(14)}>{close}</Text>
      </Press>
    </View>
  );
}

/**
 * Two cards of 47% fill a row, and `space-between` turns the remaining 6% into the gap between
 * them. The panel's `id` and not a style is what the focus relies on.
 */
const styles = StyleSheet.create({
  section: { gap: 16 },
  grid: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 14 },
  card: {
    width: '47%',
    minHeight: 172,
    justifyContent: 'flex-end',
    padding: 12,
    borderWidth: 1,
    borderColor: '#FFFFFF2E',
    borderRadius: 20,
    backgroundColor: '#171B40',
    overflow: 'hidden',
  },
  opened: { borderColor: TABLE.mint },
  pressed: { opacity: 0.85 },
  // `auto`, or the picture has its own size. Phones would leave the card's padding out of 100%.
  cover: { ...StyleSheet.absoluteFill, width: 'auto', height: 'auto' },
  tag: { position: 'absolute', top: 10, left: 10, right: 10 },
  panel: { backgroundColor: '#171B40' },
  close: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  play: {
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderWidth: 1,
    borderColor: `${TABLE.mint}66`,
    borderRadius: 20,
    backgroundColor: '#13342C',
  },
  words: { flex: 1 },
  mint: { color: TABLE.mint },
});
