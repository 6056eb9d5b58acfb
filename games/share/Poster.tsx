import { LinearGradient } from 'expo-linear-gradient';
import { type Ref, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { facesOfStar } from '@/contracts/night';
import { BrandWordmark } from '@/packages/ui/BrandWordmark';
import { useStableCallback } from '@/packages/ui/use-stable-callback';

import { InvitationPoster, templateIcon } from './InvitationPoster';
import { facesOf, NightMemoryPoster } from './NightMemoryPoster';
import {
  POSTER_INK,
  POSTER_WIDTH,
  posterHeight,
  PosterImage,
  PosterImagesContext,
} from './poster-kit';
import { ResultPoster } from './ResultPoster';
import type { ShareData } from './share-data';
import { TeamResultPoster } from './TeamResultPoster';

type PosterProps = {
  data: ShareData;
  /** Whether the poster has the portrait format of a story; otherwise it is square. */
  story: boolean;
  lang: Locale;
  width: number;
  /** Called once when all images of the poster have loaded. */
  onReady?: () => void;
  onError?: () => void;
  /**
   * Whether the invitation does not exist yet: then its code is missing from the link, and the
   * place of the QR code stays empty.
   */
  preview?: boolean;
  /** Receives the view from which the shared picture is made. */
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
          {story && needsDarkBackground(data) && (
            <LinearGradient
              colors={[`${POSTER_INK.navy}00`, `${POSTER_INK.navy}D9`, `${POSTER_INK.navy}D9`]}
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

/** With up to this many players, all except the winner fit into one row. */
const MAX_PLAYERS_IN_ONE_ROW = 5;

/**
 * Whether the text of a result reaches down to the people at a table in the background picture. The
 * portrait format then darkens them, so that the text stays legible.
 */
const needsDarkBackground = (data: ShareData) =>
  data.kind === 'result' &&
  (data.teams !== undefined || data.players.length > MAX_PLAYERS_IN_ONE_ROW);

/** Returns how many images a poster has: the background, the wordmark, and those of its kind. */
function imageCount(data: ShareData): number {
  if (data.kind === 'invite') return 3;
  if (data.kind === 'result') return 2 + data.players.length;
  return 2 + facesOf(data).length + facesOfStar(data.star).length;
}

/**
 * Calls `onReady` once when all images have loaded. A cached image may report more than once that
 * it has loaded.
 */
function usePosterImages(expected: number, onReady: () => void, onError: () => void) {
  const report = useStableCallback(onReady);
  const fail = useStableCallback(onError);
  return useMemo(() => {
    const loaded = new Set<string>();
    return {
      onLoad(key: string) {
        if (loaded.has(key)) return;
        loaded.add(key);
        if (loaded.size === expected) report();
      },
      onError: fail,
    };
  }, [expected, report, fail]);
}

const styles = StyleSheet.create({
  canvas: {
    width: POSTER_WIDTH,
    overflow: 'hidden',
    backgroundColor: POSTER_INK.navy,
    transformOrigin: 'top left',
  },
  ground: { position: 'absolute', width: '100%', height: '100%' },
  dusk: { position: 'absolute', top: 600, bottom: 0, width: '100%' },
  wordmark: { position: 'absolute', left: 34, right: 34, alignItems: 'center' },
  template: { position: 'absolute', left: 34, width: 44, height: 44, borderRadius: 14 },
});
