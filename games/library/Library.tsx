/*
 * Draws the catalog page: a heading, the tabs, a line of text with an optional button, the grid of
 * games and a tile for suggestions. The parent owns the selected situation: a tab press reports
 * the new one through `onSituation`, and the changed prop then brings other text and tiles. The
 * grid's width is the one piece of state here, and `catalogLayout` turns it into the sizes that
 * the game tiles share. Each tile looks up its colours, titles and picture in the catalog by id,
 * and a press goes up to the parent through `onOpen`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LOCALES, type Locale } from '@/contracts/locales';
import { BotMark } from '@/games/kit/BotMark';
import { NotebookMark, TawlaMark } from '@/games/kit/marks';
import { gameStyles } from '@/games/kit/styles';
import { ArtIcon, ui } from '@/packages/ui/kit';
import { catalogLayout, contentFrameWidth } from '@/packages/ui/layout';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { icons, type IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameFit, textStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { pauseTouches } from '@/platform/touch-pause';
import { shade } from '@/progression/kit/shade';

import { catalogEntry, type CatalogEntry } from './catalog';
import { gridCopy } from './copy';
import { countGames, gridTiles, minutesLabel, playersLabel, type GridTile } from './game-facts';
import { catalogHints } from './hints';
import { SITUATIONS, type Situation, type TileOpen } from './tile';

/**
 * The first argument says what to open, the second is the id of the catalog entry that was
 * pressed.
 */
type Open = (open: TileOpen, id: string) => void;

type LibraryProps = {
  lang: Locale;
  onOpen: Open;
  /**
   * Without it, the button for a table code stays hidden even on the phones tab.
   */
  onRemote?: () => void;
  /**
   * Goes to `countGames` and `gridTiles` alike, so that the number in the heading and the tiles
   * follow the same setting.
   */
  soloTables: boolean;
  situation: Situation;
  onSituation: (situation: Situation) => void;
};

/**
 * A record over `Situation`, so that a new way of playing does not compile until it has an icon
 * here.
 */
const tabIcons: Record<Situation, IconName> = {
  table: 'ui-people',
  phones: 'ui-link',
  solo: 'ui-sparkle',
};

/** The space that the page leaves on both sides of the grid. */
const PAGE_MARGINS = 32;

/**
 * The list of games, with a tab for each way of playing: on one phone, on several phones or alone.
 */
export function Library({
  lang,
  onOpen,
  onRemote,
  soloTables,
  situation,
  onSituation,
}: LibraryProps) {
  // Sets the width for the first render only, because the initializer of the state below runs
  // once. When the window changes later, the grid's `onLayout` brings the new width.
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Before the grid has been measured, its width follows from the window. Otherwise the games would
  // move to other places, perhaps under a finger.
  const [width, setWidth] = useState(
    () => contentFrameWidth(window.width, 'catalog', insets) - PAGE_MARGINS,
  );
  // Used for the grid's tiles, while the suggestion tile gets the plain `onOpen`. The pause has to
  // come first, so that it already holds when the parent changes the screen.
  const openGame: Open = (...game) => {
    // The game's setup appears where its tile was: a slow second tap there would change a choice.
    pauseTouches('skip');
    onOpen(...game);
  };
  const words = gridCopy[lang];
  // Gap, columns, item width and art size come from one call, so they fit each other. Taking half
  // a pixel from each column gap below leaves a row some slack for rounding: 1 pixel with three
  // columns, 2 with five.
  const layout = catalogLayout(width);
  const canJoin = situation === 'phones' && onRemote !== undefined;

  return (
    <View style={styles.page}>
      <View style={[styles.line, lineStyle(lang)]}>
        <Text role="heading" style={[gameStyles.title, styles.rest, textStyle(lang)]}>
          {words.title}
        </Text>
        <Text style={gameStyles.tiny}>{words.count(countGames({ soloTables }))}</Text>
      </View>

      <View role="tablist" style={[styles.tabs, lineStyle(lang)]}>
        {SITUATIONS.map((tab) => {
          const selected = tab === situation;
          // The pair's second text is not needed here: it stands below the tabs, for the selected
          // one.
          const [label] = words.groups[tab];
          return (
            <Press
              key={tab}
              role="tab"
              aria-label={label}
              aria-selected={selected}
              onPress={() => onSituation(tab)}
              style={({ pressed }) => [
                styles.tab,
                selected && styles.selectedTab,
                pressed && styles.pressed,
              ]}
            >
              <ArtIcon name={tabIcons[tab]} size={30} />
              <Text
                maxFontSizeMultiplier={wordScale(label, 12)}
                style={[styles.tabLabel, selected && styles.selectedLabel]}
              >
                {label}
              </Text>
            </Press>
          );
        })}
      </View>

      <View style={[styles.line, lineStyle(lang), canJoin && styles.joinLine]}>
        <Text style={[gameStyles.tiny, styles.rest, textStyle(lang)]}>
          {words.groups[situation][1]}
        </Text>
        {canJoin && (
          <Press role="button" onPress={onRemote} style={[ui.frameless, styles.join]}>
            <Text style={styles.joinLabel}>{words.join}</Text>
          </Press>
        )}
      </View>

      <View
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        // The gap is half a pixel narrower than planned: widths are rounded to whole pixels, and
        // the last tile of a row might not fit otherwise.
        style={[styles.grid, lineStyle(lang), { rowGap: layout.gap, columnGap: layout.gap - 0.5 }]}
      >
        {gridTiles(situation, { soloTables }).map((tile) => (
          <GameTile
            key={tile.id}
            tile={tile}
            lang={lang}
            onOpen={openGame}
            art={layout.artSize}
            wide={layout.columns >= 4}
            width={layout.itemWidth}
          />
        ))}
      </View>

      <SuggestTile lang={lang} onOpen={onOpen} />
    </View>
  );
}

/** Games with light tiles, on which cream text would not be legible. */
const DARK_TEXT_IDS = [
  'proverb',
  'two',
  'chain',
  'ludo',
  'domino',
  'daily',
  'speed',
  'scoreboard',
  'tawla',
];

/**
 * The other tiles have cream text, and deepen behind it into a darker tone of their second colour.
 * In these two, that colour is very bright.
 */
const BRIGHT_IDS = ['shedding', 'color-cards'];
/**
 * The result has to be a colour of the form #RRGGBB, because `GameTile` appends 00 to it for a
 * fully transparent start of the same tone. A start in another colour would tint the middle of the
 * fade.
 */
const deepTone = ({ id, color }: CatalogEntry) =>
  shade(color[1], '#000000', BRIGHT_IDS.includes(id) ? 0.5 : 0.2);

type GameTileProps = {
  tile: GridTile;
  lang: Locale;
  onOpen: Open;
  /**
   * The side of the square picture in pixels. On wide tiles it also sets the least height: a
   * picture of 100 gives 204.
   */
  art: number;
  /**
   * True from four columns on: the title is larger, and the tile grows with its picture instead of
   * having the fixed least height of 158.
   */
  wide: boolean;
  width: number;
};

/**
 * The layers are painted in the order in which they stand: the entry's gradient, the darker tone
 * if the text is cream, the shine, the picture, the facts and the badge. The darker tone begins at
 * 34% of the height and is full from 60% on, so it lies behind the text and leaves the upper part
 * bright. The hint is found by the position of the language in `LOCALES`, so the hints must keep
 * that order.
 */
function GameTile({ tile, lang, onOpen, art, wide, width }: GameTileProps) {
  const { id, open, computer } = tile;
  // Relies on `gridTiles` giving ids that the catalog has. An id without an entry would throw on
  // the next line.
  const entry = catalogEntry(id)!;
  // A title with a space or hyphen, such as "Word chain", can break into lines. One without, such
  // as "Ludo", gets `nameFit` instead.
  const title = entry.titles[lang];
  const players = playersLabel(tile.players, lang);
  // May be empty: the tile then has no line for it, and the spoken label leaves it out.
  const minutes = minutesLabel(tile.minutes, lang);
  // Decides two things that belong together: the dark ink, and whether the darker layer is left
  // out. With only one of them changed, the text would lose its contrast.
  const light = DARK_TEXT_IDS.includes(id);
  const deep = deepTone(entry);
  const ink = { color: light ? hues.midnight : hues.ivory };
  // What a screen reader says, joined with dots. Empty parts are filtered out first, so that no
  // separator stands alone. The title comes first, and the library's test finds a tile by it.
  const label = [title, players, minutes, computer ? gridCopy[lang].computer : ''];

  return (
    <Press
      role="button"
      aria-label={label.filter(Boolean).join(' · ')}
      accessibilityHint={catalogHints[id][LOCALES.indexOf(lang)]}
      onPress={() => onOpen(open, id)}
      style={({ pressed }) => [
        styles.tile,
        { width, minHeight: wide ? art + 104 : 158 },
        pressed && styles.pressed,
      ]}
    >
      <LinearGradient
        colors={entry.color}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      {!light && (
        <LinearGradient
          colors={[`${deep}00`, deep]}
          locations={[0.34, 0.6]}
          style={StyleSheet.absoluteFill}
        />
      )}
      <View style={styles.shine} />
      <View style={[styles.art, { width: art, height: art }]}>
        <Art entry={entry} size={art} />
      </View>
      <View style={styles.facts}>
        <Text
          {...(/[ -]/.test(title) ? undefined : nameFit)}
          maxFontSizeMultiplier={wordScale(title, 10)}
          style={[styles.title, wide && styles.wideTitle, textStyle(lang), ink]}
        >
          {/* With a space of no width: Android breaks a long word anywhere but after its hyphen. */}
          {title.replaceAll('-', '-\u200b')}
        </Text>
        <Text
          maxFontSizeMultiplier={wordScale(players, 14)}
          style={[styles.fact, textStyle(lang), ink]}
        >
          {players}
        </Text>
        {minutes !== '' && <Text style={[styles.fact, textStyle(lang), ink]}>{minutes}</Text>}
      </View>
      {computer && (
        <View style={[styles.badge, isRtl(lang) ? { left: 5 } : { right: 5 }]}>
          <BotMark inline label={gridCopy[lang].computer} size={18} />
        </View>
      )}
    </Press>
  );
}

/**
 * Draws the picture of a game tile. The suggestion tile does not come through here and uses
 * `ArtIcon`.
 */
function Art({ entry: { id, icon }, size }: { entry: CatalogEntry; size: number }) {
  // This mark and the next are components, drawn 2 pixels smaller than the space. The `icon` of
  // these two entries is therefore not used in the grid.
  if (id === 'scoreboard') return <NotebookMark size={size - 2} />;
  if (id === 'tawla') return <TawlaMark size={size - 2} />;
  // The corners grow with the picture: a size of 100 gives a radius of 28.
  return (
    <Image
      source={icons[icon]}
      style={{ width: size, height: size, borderRadius: Math.round(size * 0.28) }}
    />
  );
}

/**
 * Stands below the grid in all situations and takes the full width, so it needs none of the sizes
 * from `catalogLayout`. It opens as a local screen under its own catalog id.
 */
function SuggestTile({ lang, onOpen }: { lang: Locale; onOpen: Open }) {
  // The entry is written out in the catalog under this key, so the lookup finds it. Renaming the
  // key there would make this line throw.
  const { id, icon, color, titles } = catalogEntry('suggest')!;
  return (
    <Press
      role="button"
      aria-label={titles[lang]}
      onPress={() => onOpen({ kind: 'local', id }, id)}
      style={({ pressed }) => [styles.suggest, lineStyle(lang), pressed && styles.pressedWide]}
    >
      <LinearGradient colors={color} style={StyleSheet.absoluteFill} />
      <ArtIcon name={icon} size={64} />
      <View style={styles.rest}>
        <Text
          maxFontSizeMultiplier={wordScale(titles[lang], 14)}
          style={[gameStyles.rowTitle, styles.selectedLabel, textStyle(lang)]}
        >
          {titles[lang]}
        </Text>
        <Text style={[gameStyles.small, textStyle(lang)]}>{gridCopy[lang].suggest}</Text>
      </View>
      <Text aria-hidden style={styles.arrow}>
        {isRtl(lang) ? '←' : '→'}
      </Text>
    </Press>
  );
}

/**
 * Colours with two digits appended, such as the borders of `tab` and `suggest`, need palette
 * values of the form #RRGGBB: 24 is about 14% opaque, 73 about 45%. Tiles hide their overflow
 * because the gradients fill them to the corners and would otherwise cover the rounding. In
 * `joinLine`, the two margins take 26 from the button's 44, which leaves 18, the height of its
 * label's line. Sides that depend on the language are not set here but where the styles are used.
 */
const styles = StyleSheet.create({
  page: { gap: 16 },
  line: { alignItems: 'center', gap: 10 },
  rest: { flex: 1 },
  tabs: { gap: 8 },
  tab: {
    flex: 1,
    minHeight: 76,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 6,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: `${palette.cream}24`,
    backgroundColor: palette.navy,
  },
  selectedTab: { borderColor: palette.mint, backgroundColor: hues.teal },
  tabLabel: {
    fontFamily: fonts.label,
    fontSize: 11,
    lineHeight: 15,
    color: palette.lavender,
    textAlign: 'center',
  },
  selectedLabel: { color: palette.mint },
  // The button reaches into the space around the line, so that the games don't begin lower.
  joinLine: { marginVertical: -13 },
  join: { minHeight: 44, justifyContent: 'center' },
  joinLabel: { fontFamily: fonts.label, fontSize: 12, lineHeight: 18, color: palette.mint },
  grid: { flexWrap: 'wrap' },
  tile: { borderRadius: 20, overflow: 'hidden', padding: 8, paddingTop: 12 },
  pressed: { transform: [{ scale: 0.97 }] },
  pressedWide: { transform: [{ scale: 0.98 }] },
  shine: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.45)',
  },
  art: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  facts: { flexGrow: 1, justifyContent: 'flex-end', marginTop: 6 },
  // The margin leaves room for Arabic letters, which reach below their line.
  title: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 16, marginBottom: 4 },
  wideTitle: { fontSize: 15, lineHeight: 20 },
  fact: { fontFamily: fonts.text, fontSize: 10, lineHeight: 14 },
  badge: { position: 'absolute', top: 5 },
  suggest: {
    minHeight: 112,
    alignItems: 'center',
    gap: 14,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: `${palette.mint}73`,
    overflow: 'hidden',
  },
  arrow: { fontFamily: fonts.bold, fontSize: 22, color: palette.mint },
});
