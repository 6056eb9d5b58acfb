import { memo, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { featuredTheme, galleryOrder } from '@/gallery/featured';
import { galleryLayout } from '@/gallery/shelf-layout';
import { storeWords } from '@/gallery/store-copy';
import { isRtl } from '@/packages/ui/text';
import { fadeEnds, followFocus, SnapPlaces, useSnapList } from '@/platform/snap-list';
import { useThemeChoice } from '@/table/themes/ThemeProvider';

import { GalleryPage } from './GalleryPage';

/** How far the gallery reaches into the margin on either side of the store. */
const STORE_BLEED = 16;

const LONGEST_FADE = 96;

const ignore = () => undefined;

type SetGalleryProps = { lang: Locale; onOpen: (id: TableThemeId) => void };

/** All table sets as large pages side by side, the featured set first. */
export const SetGallery = memo(function SetGallery({ lang, onOpen }: SetGalleryProps) {
  const [width, setWidth] = useState(0);
  const { height, inset } = galleryLayout(width);
  const endsInWindow = width < useWindowDimensions().width;
  return (
    <View
      aria-label={storeWords[lang].gallery}
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      role="group"
      style={[
        styles.gallery,
        { minHeight: height },
        endsInWindow && fadeEnds(Math.min(inset, LONGEST_FADE)),
      ]}
      testID="store-gallery"
    >
      {width > 0 && (
        // A list scrolls to its first page only when it is created, so another language or page
        // width gets a new list.
        <Pages
          key={`${lang}:${galleryLayout(width).interval}`}
          lang={lang}
          onOpen={onOpen}
          width={width}
        />
      )}
    </View>
  );
});

function Pages({ lang, onOpen, width }: SetGalleryProps & { width: number }) {
  const { theme } = useThemeChoice();
  const [featured] = useState(() => featuredTheme());
  const { page, height, gap, inset, interval } = galleryLayout(width);
  const snap = useSnapList(interval, ignore);
  const rtl = isRtl(lang);
  const numbered = galleryOrder(featured, false);
  const pages = galleryOrder(featured, rtl);

  return (
    <FlatList
      {...snap.list}
      {...followFocus}
      // Each cell includes half of the gap on either side of its page.
      contentContainerStyle={{ paddingHorizontal: Math.max(0, inset - gap / 2) }}
      data={pages}
      extraData={theme.id}
      getItemLayout={(_, index) => ({ length: interval, offset: interval * index, index })}
      horizontal
      initialNumToRender={1}
      initialScrollIndex={rtl ? pages.length - 1 : 0}
      keyExtractor={(id) => id}
      ListHeaderComponent={<SnapPlaces cell={interval} count={pages.length} />}
      maxToRenderPerBatch={1}
      removeClippedSubviews
      renderItem={({ item: id }) => (
        <View style={[styles.cell, { width: interval }]}>
          <GalleryPage
            chosen={id === theme.id}
            featured={id === featured}
            height={height}
            id={id}
            lang={lang}
            onOpen={onOpen}
            place={numbered.indexOf(id) + 1}
            total={numbered.length}
            width={page}
          />
        </View>
      )}
      showsHorizontalScrollIndicator={false}
      windowSize={3}
    />
  );
}

const styles = StyleSheet.create({
  gallery: { marginHorizontal: -STORE_BLEED },
  cell: { alignItems: 'center' },
});
