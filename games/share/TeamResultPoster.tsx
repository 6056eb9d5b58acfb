/*
 * Draws the result of a game between two teams: the title, a line with the winner or the tie, and
 * one panel for each team with its score and members. A team's id selects both its name and its
 * colours, while its position in the list tells who won. All of it, the host included, flows in
 * one column, so a taller panel moves what is below it. Poster waits for one image per player of
 * the result, so the members of the teams together must be those same players.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ResultShareData, ResultTeam } from '@/contracts/share-data';
import { gameTitle } from '@/games/library/catalog';
import { shownName } from '@/packages/ui/names';
import { signedNumber } from '@/packages/ui/numbers';
import { hues } from '@/packages/ui/palette';
import { colon, lineStyle } from '@/packages/ui/text';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import { POSTER_INK, PosterFace, PosterText, WebHost } from './poster-kit';

/**
 * Indexed by a team's id, in the same order as the names in `nameOf`: 0 is mint and 1 is fire.
 * Swapping one list alone would give a team the other's colours.
 */
const teamInk = [
  { border: POSTER_INK.mint, text: hues.foam },
  { border: hues.salmon, text: hues.salmon },
];

type TeamResultPosterProps = {
  data: ResultShareData;
  teams: ResultTeam[];
  story: boolean;
  lang: Locale;
};

export function TeamResultPoster({ data, teams, story, lang }: TeamResultPosterProps) {
  const { tie, winner } = teamCopy[lang];
  const { mint, fire } = timedCopy[lang];
  // Looks the name up by id, not by position. If the team with id 1 won and stands first, the
  // headline takes `teams[0]`, whose id of 1 gives the name of fire.
  const nameOf = ({ id }: ResultTeam) => [mint, fire][id];

  return (
    <View style={[styles.column, story ? { top: 164, gap: 22 } : { top: 88, gap: 12 }]}>
      <PosterText size={story ? 32 : 24}>{gameTitle(data.game, lang)}</PosterText>
      <PosterText size={story ? 24 : 18} style={{ color: POSTER_INK.gold }}>
        {data.tied ? tie : `${winner}${colon(lang)}${nameOf(teams[0])}`}
      </PosterText>
      {teams.map((team) => (
        <View
          key={team.id}
          style={[
            styles.team,
            { borderColor: teamInk[team.id].border },
            story ? { padding: 22, gap: 14 } : { padding: 12, gap: 6 },
          ]}
        >
          <PosterText size={story ? 32 : 24} style={{ color: teamInk[team.id].text }}>
            {`${shownName(nameOf(team), lang)} · ${signedNumber(team.score)}`}
          </PosterText>
          <View style={[lineStyle(lang), styles.members]}>
            {team.players.map(({ id, name, avatarId }) => {
              // The members share one row that does not wrap, so a name of 15 or more characters
              // gets a smaller size: 12 instead of 16 in the story format, 10 instead of 12 in the
              // square one.
              const long = name.length > 14;
              return (
                <View key={id} style={styles.member}>
                  <PosterFace avatarId={avatarId} name={id} size={story ? 68 : 42} />
                  <View style={{ height: story ? 45 : 32 }}>
                    <PosterText size={story ? (long ? 12 : 16) : long ? 10 : 12}>{name}</PosterText>
                  </View>
                </View>
              );
            })}
          </View>
        </View>
      ))}
      <WebHost size={story ? 19 : 14} style={{ color: `${POSTER_INK.cream}B3` }} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { position: 'absolute', left: 34, right: 34 },
  team: { borderRadius: 22, borderWidth: 2, backgroundColor: POSTER_INK.box },
  members: { justifyContent: 'center', gap: 8 },
  member: { flex: 1, alignItems: 'center', gap: 5 },
});
