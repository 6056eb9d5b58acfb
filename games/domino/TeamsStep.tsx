/*
 * Lets four players form two pairs, see how they will sit, and pick the target before the start.
 * The draft is the single source of truth: tapping a player, drawing teams, swapping seats and
 * choosing a target each hand a new draft to `onChange`, and the page is derived from it again.
 * The helpers in `./draft` decide what a tap does and when the teams are complete. Until `seating`
 * returns an order, a notice stands in place of the table.
 */
import { StyleSheet, View } from 'react-native';

import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetAlert, SheetButton, SheetCard, SheetFace, SheetText } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { SideBySide } from '@/packages/ui/SideBySide';
import { fill, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { shuffled } from '@/random/shuffled';
import { partyCopy } from '@/words/party';
import { scoreCopy } from '@/words/score/score-copy';

import { drawTeams, seating, tapMember, teamsReady } from './draft';
import { RoundTable } from './RoundTable';
import type { DominoSetupProps } from './setup-props';
import { TargetChoice } from './TargetChoice';
import { teamWords } from './words';

/** The setup page on which the players form two teams and choose how they sit. */
export function TeamsStep(props: DominoSetupProps) {
  const { lang, draft, faces, busy, onChange, onStart } = props;
  const { names, teams, swapped } = draft;
  const words = scoreCopy[lang];
  const titles = teamWords(lang);
  // Holds player indexes by place at the table, or nothing while no seating is possible. Places
  // alternate between the teams, hence `place % 2` for the colour. Places 1 and 3 are the partners
  // named on the swap button, which flips `swapped` and leaves the teams alone.
  const order = seating(draft);
  // Collects the players who are in neither team, by index rather than by name, so equal names
  // cause no mix-up. With four names and teams of [0] and [2], the pool is [1, 3].
  const pool = names.flatMap((_, player) => (teams.flat().includes(player) ? [] : [player]));
  // Draws a player as a button, both in the pool and in a team. `team` is null in the pool, where
  // the label is just the name. In a team the label announces a move to the other one, found as `1
  // - team`. The press goes to `tapMember` in either case. A player without a chosen face gets the
  // one with their own index.
  const chip = (player: number, team: number | null) => (
    <Press
      key={player}
      aria-label={
        team === null
          ? names[player]
          : fill(words.moveTo, { name: names[player], team: titles[1 - team] })
      }
      onPress={() => onChange(tapMember(draft, player))}
      role="button"
      style={({ pressed }) => [
        styles.member,
        rowOf(lang),
        { borderColor: teamInk(team), opacity: pressed ? 0.7 : 1 },
      ]}
      testID={`domino-member-${player}`}
    >
      <SheetFace face={faces[player] ?? player} label="" ring={teamInk(team)} size={34} />
      <Text {...nameFit} style={[font.strong, styles.name, nameStyle(lang)]}>
        {names[player]}
      </Text>
    </Press>
  );

  // The first group holds the teams and the table, the second the target and the start button.
  // Each team shows dashed places for missing members: `[0, 1].slice(members.length)` leaves one
  // for a single member and none for two. A draw shuffles the four player indexes, so it replaces
  // any teams made by hand. Starting needs `teamsReady` and is blocked while `busy`.
  return (
    <SideBySide lang={lang}>
      <>
        <SheetText lang={lang}>{words.teamsHint}</SheetText>
        {pool.length > 0 && (
          <SheetCard>
            <SheetText lang={lang}>{words.pool}</SheetText>
            <View style={[styles.pool, rowOf(lang)]}>
              {pool.map((player) => chip(player, null))}
            </View>
          </SheetCard>
        )}
        <SheetButton
          icon="ui-dice"
          kind="secondary"
          label={words.draw}
          lang={lang}
          onPress={() => onChange(drawTeams(draft, shuffled([0, 1, 2, 3])))}
          testID="domino-teams-draw"
        />
        <View style={[styles.teams, rowOf(lang)]}>
          {teams.map((members, team) => (
            <SheetCard
              key={team}
              edge={teamInk(team)}
              style={styles.team}
              testID={`domino-team-${team}`}
            >
              <Text {...nameFit} style={[font.title, styles.title, { color: teamInk(team) }]}>
                {titles[team]}
              </Text>
              {members.map((player) => chip(player, team))}
              {[0, 1].slice(members.length).map((place) => (
                <View key={place} style={[styles.member, styles.free]} />
              ))}
            </SheetCard>
          ))}
        </View>
        {order ? (
          <View style={styles.seating} testID="domino-table-seats">
            <RoundTable
              centre={`↺ ${words.turnRight}`}
              seats={order.map((player, place) => ({
                face: faces[player] ?? player,
                team: place % 2,
                name: names[player],
                label: fill(words.seatOf, { name: names[player] }),
              }))}
              size={220}
            />
            <SheetButton
              compact
              kind="secondary"
              label={fill(words.swapPair, { a: names[order[1]], b: names[order[3]] })}
              lang={lang}
              onPress={() => onChange({ ...draft, swapped: !swapped })}
              testID="domino-swap-pair"
            />
          </View>
        ) : (
          <SheetAlert lang={lang}>{words.teamsNeedFour}</SheetAlert>
        )}
      </>
      <>
        <TargetChoice draft={draft} lang={lang} onChange={onChange} />
        <SheetButton
          disabled={busy || !teamsReady(draft)}
          label={partyCopy[lang].start}
          lang={lang}
          onPress={onStart}
          testID="domino-start"
        />
      </>
    </SideBySide>
  );
}

/**
 * `free` is applied after `member`, so an empty place keeps the size of a player's button but
 * loses its fill.
 */
const styles = StyleSheet.create({
  pool: { flexWrap: 'wrap', gap: 8 },
  teams: { gap: 10 },
  team: { flex: 1, minWidth: 0, padding: 10 },
  title: { fontSize: 16, lineHeight: 25, textAlign: 'center' },
  member: {
    minHeight: 50,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 7,
    borderRadius: 25,
    borderWidth: 1.5,
    backgroundColor: INK.navy,
  },
  name: { flexShrink: 1, fontSize: 14, lineHeight: 22 },
  free: { borderStyle: 'dashed', borderColor: '#FFFFFF40', backgroundColor: 'transparent' },
  seating: { gap: 12 },
});
