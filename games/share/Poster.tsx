import { LinearGradient } from 'expo-linear-gradient';
import { type Ref, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { BrandWordmark } from '@/packages/ui/BrandWordmark';

import { InvitationPoster, templateIcon } from './InvitationPoster';
import { facesOf, NightMemoryPoster } from './NightMemoryPoster';
import { INK, POSTER_WIDTH, posterHeight, PosterImage, PosterImagesContext } from './poster-kit';
import { ResultPoster } from './ResultPoster';
import type { ShareData } from './share-data';
import { TeamResultPoster } from './TeamResultPoster';

type PosterProps = {
  data: ShareData;
  /** Portrait, for stories; else square. */
  story: boolean;
  lang: Locale;
  width: number;
  /** All its images can be seen. */
  onReady?: () => void;
  onError?: () => void;
  /** Leaves out the code of an invitation that does not exist yet. */
  preview?: boolean;
  /** The drawing itself, at its full size. */
  canvas?: Ref<View>;
};

const nothing = () => undefined;

export function Poster({
  data,
  story,
  lang,
  width,
  onReady = nothing,
  onError = nothing,
  preview = false,
  canvas,
}: PosterProps) {
  const images = usePosterImages(imageCount(data), onReady, onError);
  const height = posterHeight(story);
  const scale = width / POSTER_WIDTH;
  return (
    <View style={{ width, height: height * scale, overflow: 'hidden' }}>
      <View
        collapsable={false}
        ref={canvas}
        style={[styles.canvas, { height, transform: [{ scale }] }]}
      >
        <PosterImagesContext value={images}>
          <PosterImage name="ground" source={groundOf(data, story)} style={styles.ground} />
          {story && hidesFriends(data) && (
            <LinearGradient
              colors={[`${INK.navy}00`, `${INK.navy}D9`, `${INK.navy}D9`]}
              locations={[0, 0.3, 1]}
              style={styles.dusk}
            />
          )}
          <View style={[styles.wordmark, { top: story ? 42 : 24 }]}>
            <BrandWordmark
              lang={lang}
              onError={onError}
              onLoad={() => images.onLoad('wordmark')}
              size={story ? 64 : 54}
            />
          </View>
          {data.kind === 'invite' && (
            <>
              <PosterImage
                name="template"
                source={templateIcon(data.template)}
                style={[styles.template, { top: story ? 48 : 28 }]}
              />
              <InvitationPoster data={data} lang={lang} preview={preview} story={story} />
            </>
          )}
          {data.kind === 'result' &&
            (data.teams ? (
              <TeamResultPoster data={data} lang={lang} story={story} teams={data.teams} />
            ) : (
              <ResultPoster data={data} lang={lang} story={story} />
            ))}
          {data.kind === 'memory' && <NightMemoryPoster data={data} lang={lang} story={story} />}
        </PosterImagesContext>
      </View>
    </View>
  );
}

function groundOf({ kind }: ShareData, story: boolean) {
  if (kind === 'invite') {
    return story
      ? require('@/packages/ui/assets/backgrounds/share-invite.webp')
      : require('@/packages/ui/assets/backgrounds/share-invite-square.webp');
  }
  return story
    ? require('@/packages/ui/assets/backgrounds/share-results-refined.webp')
    : require('@/packages/ui/assets/backgrounds/share-results-square.webp');
}

/** The winner, and the others side by side. */
const ONE_ROW = 5;

/** A result that reaches down to the friends at their table: they step back, so that it can be read. */
const hidesFriends = (data: ShareData) =>
  data.kind === 'result' && (data.teams !== undefined || data.players.length > ONE_ROW);

/** Ground and wordmark, and what each kind adds. */
function imageCount(data: ShareData): number {
  if (data.kind === 'invite') return 3;
  if (data.kind === 'result') return 2 + data.players.length;
  return 2 + facesOf(data).length + (data.star ? 1 : 0);
}

/** Tells once when all images have loaded; a cached image may report it more than once. */
function usePosterImages(expected: number, onReady: () => void, onError: () => void) {
  const callbacks = useRef({ onReady, onError });
  useEffect(() => {
    callbacks.current = { onReady, onError };
  });
  return useMemo(() => {
    const loaded = new Set<string>();
    return {
      onLoad(key: string) {
        if (loaded.has(key)) return;
        loaded.add(key);
        if (loaded.size === expected) callbacks.current.onReady();
      },
      onError: () => callbacks.current.onError(),
    };
  }, [expected]);
}

const styles = StyleSheet.create({
  canvas: {
    width: POSTER_WIDTH,
    overflow: 'hidden',
    backgroundColor: INK.navy,
    transformOrigin: 'top left',
  },
  ground: { position: 'absolute', width: '100%', height: '100%' },
  dusk: { position: 'absolute', top: 600, bottom: 0, width: '100%' },
  wordmark: { position: 'absolute', left: 34, right: 34, alignItems: 'center' },
  template: { position: 'absolute', left: 34, width: 44, height: 44, borderRadius: 14 },
});
