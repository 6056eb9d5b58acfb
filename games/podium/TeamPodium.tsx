/*
 * Draws a game's teams as gradient cards with score and members, under an optional trophy heading.
 * `rankTeams` turns the flat player list into teams and a tie flag; the heading names the first of
 * those teams, and the cards follow the same order. Name, colours and React key all depend on a
 * team's id rather than its place, so a change of lead moves a card without changing its look. The
 * component holds no state and works everything out again from its props.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import { rankTeams } from '@/games/kit/ranking';
import { WholeName } from '@/games/kit/WholeName';
import { ArtIcon, Heading, Paragraph } from '@/packages/ui/kit';
import { shownTeamName } from '@/packages/ui/names';
import { signedNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { pointsWord } from '@/packages/ui/points';
import { colon, isolate, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import { PlayerPortrait } from './PlayerPortrait';

/**
 * Indexed by team id, 0 or 1, so the order of the pairs matters: swapping them would give each
 * team the other's colours.
 */
const grounds = [
  [hues.foam, '#1FB88C'],
  [hues.salmon, '#E8392C'],
] as const;

type TeamPodiumProps = {
  players: ResultPlayer[];
  lang: Locale;
  /** Whether the game is over. False shows which team is leading between two turns. */
  final?: boolean;
  /**
   * The name at index 0 belongs to team 0, whatever its rank. A missing or empty entry falls back
   * to that team's default name.
   */
  teamNames?: readonly string[];
  /**
   * False leaves out the trophy and the line that names the leader or a tie; the cards and the
   * closing text stay.
   */
  heading?: boolean;
};

export function TeamPodium({
  players,
  lang,
  final = true,
  teamNames = [],
  heading = true,
}: TeamPodiumProps) {
  // The heading takes `teams[0]` as the winner, so it relies on the best team coming first. With
  // `tied` set, no name is shown there.
  const { teams, tied } = rankTeams(players);
  const { winner, leading, tie, result } = teamCopy[lang];
  const { mint, fire } = timedCopy[lang];
  // `||` rather than `??` lets an empty string fall back, too: with `['', 'Foxes']`, team 0 gets
  // the `mint` text and team 1 is "Foxes".
  const nameOf = (id: 0 | 1) => shownTeamName(teamNames[id] || [mint, fire][id], lang);

  return (
    <View style={styles.podium}>
      {heading && (
        <View style={styles.heading}>
          <ArtIcon name="ui-trophy" size={68} />
          <Heading lang={lang} small>
            {tied
              ? tie
              : `${final ? winner : leading}${colon(lang)}${isolate(nameOf(teams[0].id))}`}
          </Heading>
        </View>
      )}
      <View style={[styles.teams, lineStyle(lang)]}>
        {teams.map(({ id, score, players: members }) => (
          <LinearGradient colors={grounds[id]} key={id} style={styles.team}>
            <Text style={styles.name}>{nameOf(id)}</Text>
            <Text style={styles.score}>{signedNumber(score)}</Text>
            <Text style={styles.small}>{pointsWord(lang, score)}</Text>
            <View style={[styles.members, lineStyle(lang)]}>
              {members.map((player) => (
                <View key={player.id} style={styles.member}>
                  <PlayerPortrait
                    botSize={18}
                    label={player.name}
                    lang={lang}
                    player={player}
                    ring={hues.ivory}
                    ringWidth={2}
                    size={42}
                  />
                  <WholeName name={player.name} style={styles.small} />
                </View>
              ))}
            </View>
          </LinearGradient>
        ))}
      </View>
      <Paragraph lang={lang}>{result}</Paragraph>
    </View>
  );
}

/**
 * Each member takes half the width, so the space between two neighbours comes from their padding.
 * A column gap would make the pair wider than its row and wrap the second one.
 */
const styles = StyleSheet.create({
  podium: { width: '100%', gap: 14 },
  heading: { alignItems: 'center', gap: 8 },
  teams: { gap: 10 },
  team: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    paddingVertical: 12,
    borderRadius: 22,
  },
  name: {
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 27,
    color: hues.midnight,
    textAlign: 'center',
  },
  score: { fontFamily: fonts.bold, fontSize: 46, lineHeight: 60, color: hues.midnight },
  small: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: hues.midnight,
    textAlign: 'center',
  },
  // In pairs, even large teams leave room for the button below.
  members: { alignSelf: 'stretch', flexWrap: 'wrap', justifyContent: 'center', rowGap: 8 },
  member: { width: '50%', alignItems: 'center', gap: 4, paddingHorizontal: 3 },
});
