import { memo, useLayoutEffect, useRef, useState } from 'react';
import { PixelRatio, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { featuredTheme, galleryOrder } from '@/gallery/featured';
import { galleryLayout } from '@/gallery/shelf-layout';
import { storeWords } from '@/gallery/store-copy';
import { WIDE_WINDOW } from '@/packages/ui/layout';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { fadeEnds, followFocus, SnapPlaces, useSnapList } from '@/platform/snap-list';
import { useThemeChoice } from '@/table/themes/ThemeProvider';

import { GalleryPage } from './GalleryPage';

/** How far the gallery reaches into the margin on either side of the store. */
const STORE_BLEED = 16;

/** In a wide window, several pages stand side by side, each as large as on a phone this wide. */
const SMALL_PHONE = 340;

const ignore = () => undefined;

type SetGalleryProps = { lang: Locale; onOpen: (id: TableThemeId) => void };

/** All table sets as large pages side by side, the featured set first. */
export const SetGallery = memo(function SetGallery({ lang, onOpen }: SetGalleryProps) {
  const [width, setWidth] = useState(0);
  const window = useWindowDimensions();
  const wide = window.width >= WIDE_WINDOW;
  const layout = galleryLayout(wide ? SMALL_PHONE : width);
  const inset = wide ? STORE_BLEED : layout.inset;
  return (
    <View
      aria-label={storeWords[lang].gallery}
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      role="group"
      style={[
        styles.gallery,
        { minHeight: layout.height },
        width < window.width && fadeEnds(inset),
      ]}
      testID="store-gallery"
    >
      {width > 0 && (
        // A row scrolls to its first page only when it is created, so another language or width
        // gets a new row.
        <Pages
          key={`${lang}:${width}`}
          lang={lang}
          layout={{ ...layout, inset }}
          onOpen={onOpen}
          width={width}
        />
      )}
    </View>
  );
});

type PagesProps = SetGalleryProps & { width: number; layout: ReturnType<typeof galleryLayout> };

function Pages({ lang, onOpen, width, layout }: PagesProps) {
  const { theme } = useThemeChoice();
  const [featured] = useState(() => featuredTheme());
  const { page, height, gap, inset } = layout;
  const interval = PixelRatio.roundToNearestPixel(layout.interval);
  const snap = useSnapList(interval, ignore);
  const sets = galleryOrder(featured, false);

  // Each cell includes half of the gap on either side of its page.
  const padding = Math.max(0, inset - gap / 2);
  // An Arabic row begins at its right end.
  const start = isRtl(lang) ? 2 * padding + sets.length * interval - width : 0;
  const row = useRef<ScrollView>(null);
  useLayoutEffect(() => row.current?.scrollTo({ x: start, animated: false }), [start]);

  // Only the pages in sight are drawn, each from when it touches the edge of the row: the keyboard
  // goes on to the next one.
  const firstInSight = (distance: number) => Math.ceil((distance - padding) / interval) - 1;
  const [first, setFirst] = useState(() => firstInSight(0));
  const last = first + Math.floor(width / interval) + 1;
  /** The page that last had the focus. Without it, the focus would go to another and scroll there. */
  const [focused, setFocused] = useState<number | null>(null);
  return (
    <ScrollView
      {...snap.list}
      {...followFocus}
      contentContainerStyle={{ paddingHorizontal: padding }}
      contentOffset={{ x: start, y: 0 }}
      horizontal
      onScroll={({ nativeEvent }) =>
        setFirst(firstInSight(Math.abs(nativeEvent.contentOffset.x - start)))
      }
      ref={row}
      scrollEventThrottle={16}
    >
      <SnapPlaces cell={interval} count={sets.length} />
      <View style={lineStyle(lang)}>
        {sets.map((id, place) => (
          <View
            key={id}
            onFocus={() => setFocused(place)}
            style={[styles.cell, { width: interval, height }]}
          >
            {((place >= first && place <= last) || place === focused) && (
              <GalleryPage
                chosen={id === theme.id}
                featured={id === featured}
                height={height}
                id={id}
                lang={lang}
                onOpen={onOpen}
                place={place + 1}
                total={sets.length}
                width={page}
              />
            )}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  gallery: { marginHorizontal: -STORE_BLEED },
  cell: { alignItems: 'center' },
});
