/*
 * Draws what a past evening's poster shows over its background: a column with the evening's name,
 * date, faces, star and number of games, and a footer with the host. Poster mounts it and waits
 * for its images by counting them with facesOf and facesOfStar, the same two functions that choose
 * the faces drawn here. Sizes and gaps are picked by format, larger for the portrait story than
 * for the square. Rows without content are replaced or left out, so the column closes up while the
 * footer keeps its place.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { facesOfStar } from '@/contracts/night';
import { shownNames } from '@/packages/ui/names';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';

import { posterDate } from './dates';
import { nightMemoryCopy } from './night-memory-copy';
import { FaintText, lineSize, POSTER_INK, PosterFace, PosterText, WebHost } from './poster-kit';
import type { NightMemoryShareData } from './share-data';

const MAX_FACES = 8;

/** The width inside the frame of the star, and how much of it each star's face takes. */
const STAR_WIDTH = 432;
/**
 * A face of 46 in the story format plus the gap of 8 that follows it in the star's row. Change it
 * together with those two numbers, or the text beside the faces gets a wrong width.
 */
const STAR_FACE = 54;

/**
 * Cuts the list without notice: of ten faces the first eight are drawn. Poster counts its expected
 * images with this same function; if the two used different limits, the poster would report that
 * it is ready too early or not at all.
 */
export const facesOf = ({ faces }: NightMemoryShareData) => faces.slice(0, MAX_FACES);

type NightMemoryPosterProps = { data: NightMemoryShareData; story: boolean; lang: Locale };

export function NightMemoryPoster({ data, story, lang }: NightMemoryPosterProps) {
  const { name, startsAt, timezone, star, games } = data;
  const words = nightMemoryCopy[lang];
  // Several players can share the star, so this is a list. Poster adds its length to the number of
  // images it waits for, so draw one image for each entry.
  const stars = facesOfStar(star);
  const starNames = shownNames(
    stars.map((face) => face.name),
    lang,
  );
  // Keeps the number and its word on one line.
  const wins = words.wins(star?.wins ?? 0).replace(' ', '\u00a0');
  // This one string is both measured for its size and drawn, so a change to the text reaches both.
  // It is built even when there is no star, but then it is not shown.
  const starLine = `${starNames} · ${wins}`;
  // Each star's face narrows the text: one leaves 432 - 54 = 378, two leave 432 - 108 = 324. Only
  // the story format uses this width, as the square one has a fixed size of 17.
  const starWidth = STAR_WIDTH - STAR_FACE * stars.length;
  // Two lines of a larger text would push the one below them onto the people in the background.
  const starSize = story ? Math.max(17, lineSize(starLine, starWidth, 24)) : 17;
  return (
    <>
      <View style={[styles.column, story ? { top: 120, gap: 14 } : { top: 80, gap: 7 }]}>
        <PosterText size={story ? 30 : 22} style={{ color: hues.salmon }}>
          {words.heading}
        </PosterText>
        <PosterText size={name.length > 30 ? 30 : 40}>{name}</PosterText>
        <FaintText size={story ? 20 : 16} style={{ fontFamily: fonts.text }}>
          {posterDate(startsAt, timezone, lang)}
        </FaintText>
        <View
          style={[
            lineStyle(lang),
            styles.faces,
            story ? { gap: 12, marginTop: 10 } : { gap: 8, marginTop: 6 },
          ]}
        >
          {facesOf(data).map((face, index) => {
            // A name of 12 characters keeps the normal size, and one of 13 gets the smaller one.
            // The box below the face has a fixed height, so the rows stay even whether a name
            // takes one line or two.
            const long = face.name.length > 12;
            return (
              <View key={index} style={[styles.face, { width: story ? 92 : 86 }]}>
                <PosterFace
                  avatarId={face.avatarId}
                  name={`face ${index}`}
                  ring={POSTER_INK.mint}
                  size={story ? 56 : 40}
                />
                <View style={{ alignSelf: 'stretch', height: story ? 40 : 28 }}>
                  <PosterText size={story ? (long ? 13 : 15) : long ? 10 : 11}>
                    {face.name}
                  </PosterText>
                </View>
              </View>
            );
          })}
        </View>
        {star ? (
          <View style={[styles.star, { padding: story ? 18 : 10 }]}>
            <PosterText size={story ? 20 : 15} style={{ color: POSTER_INK.gold }}>
              {words.star}
            </PosterText>
            <View style={[lineStyle(lang), styles.starLine]}>
              {stars.map(({ avatarId }, index) => (
                <PosterFace
                  key={index}
                  avatarId={avatarId}
                  name={`star ${index}`}
                  ring={hues.saffron}
                  size={story ? 46 : 34}
                />
              ))}
              <PosterText size={starSize}>{starLine}</PosterText>
            </View>
          </View>
        ) : (
          <PosterText size={story ? 18 : 14} style={{ color: POSTER_INK.gold }}>
            {words.noStar}
          </PosterText>
        )}
        {/* Games on one phone are not counted: a "0" would say that nobody played. */}
        {games > 0 && (
          <PosterText size={story ? 20 : 15} style={{ color: hues.foam }}>
            {words.games(games)}
          </PosterText>
        )}
      </View>
      <View style={[styles.footer, { bottom: story ? 36 : 8 }]}>
        <WebHost size={story ? 22 : 15} style={{ color: `${POSTER_INK.cream}B3` }} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  column: { position: 'absolute', left: 34, right: 34, alignItems: 'center' },
  faces: { flexWrap: 'wrap', justifyContent: 'center' },
  face: { alignItems: 'center', gap: 3 },
  star: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 4,
    borderRadius: 22,
    borderWidth: 2,
    borderColor: hues.saffron,
    backgroundColor: POSTER_INK.box,
  },
  starLine: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  footer: { position: 'absolute', left: 0, right: 0 },
});
