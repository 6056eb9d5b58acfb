/*
 * Draws the result of a game without teams: the title and headline, the winner with a large face,
 * then the other players in wrapping cells, and the host at the bottom. The order of the players
 * carries meaning, as the first one is shown as the winner and nothing here sorts them. Each block
 * has its own fixed distance from the top, so a block that grows does not push the next one down
 * but runs into it. Poster expects one image for each player besides the background and the
 * wordmark, which the winner's face and those of the others add up to.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import type { ResultShareData } from '@/contracts/share-data';
import { gameTitle } from '@/games/library/catalog';
import { signedNumber } from '@/packages/ui/numbers';
import { pointsWord } from '@/packages/ui/points';
import { colon, isolate, lineStyle } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { shareCopy } from './copy';
import { POSTER_INK, PosterFace, PosterText, WebHost } from './poster-kit';

const SALMON = '#FFB3AB';
/**
 * With more players than this, those below the winner stand on a dark panel, or the background
 * picture would make them hard to read.
 */
const MAX_PLAYERS_WITHOUT_PANEL = 4;

type ResultPosterProps = { data: ResultShareData; story: boolean; lang: Locale };

export function ResultPoster({ data, story, lang }: ResultPosterProps) {
  const { game, players, tied } = data;
  // Needs at least one player, as the winner's name and score are read without a check. With a
  // single player, the list of others is empty.
  const [winner, ...others] = players;
  const words = shareCopy[lang];
  // Works out from the scores whether a low score wins, as the data does not say so. Scores of 3,
  // 8 and 12 in this order mean that the lowest wins, and the headline names the winner; 12, 8 and
  // 3 give the wording for a top score. Equal scores count as the second case, but a tie replaces
  // the headline anyway.
  const lowestWins = players.some(({ score }) => score > winner.score);
  const headline = lowestWins
    ? `${partyCopy[lang].winner}${colon(lang)}${isolate(winner.name)}`
    : words.top;
  // From 15 characters on, the winner's name shrinks from 48 to 32 in the story format and from 30
  // to 20 in the square one. The next block starts at a fixed height, so the name has little room
  // to wrap.
  const long = winner.name.length > 14;
  const winnerSize = story ? (long ? 32 : 48) : long ? 20 : 30;

  return (
    <>
      <View style={[styles.block, story ? { top: 164 } : { top: 88 }, styles.title]}>
        <PosterText size={story ? 30 : 24}>{gameTitle(game, lang)}</PosterText>
        <PosterText size={story ? 24 : 18} style={{ color: POSTER_INK.gold }}>
          {tied ? words.tie : headline}
        </PosterText>
      </View>

      <View style={[styles.block, { top: story ? 274 : 164 }, styles.winner]}>
        <PosterFace
          avatarId={winner.avatarId}
          name={winner.id}
          ring={POSTER_INK.coral}
          ringWidth={4}
          size={story ? 140 : 80}
        />
        <PosterText size={winnerSize} style={{ marginTop: 10 }}>
          {winner.name}
        </PosterText>
        <View style={[lineStyle(lang), styles.score]}>
          {[signedNumber(winner.score), pointsWord(lang, winner.score)].map((text) => (
            <PosterText key={text} size={story ? 24 : 17} style={{ color: SALMON }}>
              {text}
            </PosterText>
          ))}
        </View>
      </View>

      <View
        style={[
          styles.block,
          lineStyle(lang),
          styles.others,
          story ? { top: 558, gap: 14 } : { top: 332, gap: 6 },
          players.length > MAX_PLAYERS_WITHOUT_PANEL && styles.ground,
        ]}
      >
        {others.map((player) => (
          <Other
            key={player.id}
            player={player}
            ring={player.score === winner.score ? POSTER_INK.coral : POSTER_INK.mint}
            story={story}
          />
        ))}
      </View>
      <View style={[styles.footer, { bottom: story ? 36 : 8 }]}>
        <WebHost size={story ? 24 : 16} />
      </View>
    </>
  );
}

type OtherProps = { player: ResultPlayer; ring: string; story: boolean };

/**
 * Draws one cell below the winner. The caller chooses the ring, so that a player whose score
 * equals the winner's gets the winner's colour.
 */
function Other({ player: { id, avatarId, name, score }, ring, story }: OtherProps) {
  const long = name.length > 12;
  // The name's box has a fixed height, so the scores of a row stay level even when one name wraps
  // and its neighbour does not.
  const nameSize = story ? (long ? 13 : 16) : long ? 9.5 : 11;
  return (
    <View style={[styles.other, { width: story ? 94 : 92 }]}>
      <PosterFace avatarId={avatarId} name={id} ring={ring} size={story ? 64 : 32} />
      <View style={{ height: story ? 42 : 29 }}>
        <PosterText size={nameSize}>{name}</PosterText>
      </View>
      <PosterText size={story ? 15 : 11} style={{ color: '#B9BCD6' }}>
        {signedNumber(score)}
      </PosterText>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { position: 'absolute', left: 44, right: 44 },
  title: { left: 40, right: 40, gap: 8 },
  winner: { alignItems: 'center' },
  score: { marginTop: 4, gap: 7 },
  others: { left: 46, right: 46, flexWrap: 'wrap', justifyContent: 'center' },
  ground: {
    marginTop: -8,
    paddingVertical: 8,
    borderRadius: 18,
    backgroundColor: `${POSTER_INK.navy}B8`,
  },
  other: { alignItems: 'center', gap: 2 },
  footer: { position: 'absolute', left: 0, right: 0 },
});
