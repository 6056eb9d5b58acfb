import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, type TextStyle, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import { placeOf, rankPlayers } from '@/games/kit/ranking';
import { gameStyles } from '@/games/kit/styles';
import { WholeName } from '@/games/kit/WholeName';
import { signedNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { occasionArt } from '@/packages/ui/pictures';
import { countPoints } from '@/packages/ui/points';
import { isolate, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';

import { PlayerPortrait } from './PlayerPortrait';
import { TeamPodium } from './TeamPodium';

type Step = {
  weight: number;
  face: number;
  ring: string;
  name: number;
  height: number;
  colours: [string, string];
  number: TextStyle;
};

const first: Step = {
  weight: 1.15,
  face: 78,
  ring: hues.coral,
  name: 18,
  height: 160,
  colours: [hues.salmon, '#E8392C'],
  // The cream number is legible on this red only with a dark shadow.
  number: { fontSize: 34, color: hues.ivory, textShadowColor: '#7A150C', textShadowRadius: 6 },
};
const second: Step = {
  weight: 1,
  face: 60,
  ring: hues.jade,
  name: 15,
  height: 120,
  colours: [hues.foam, '#1FB88C'],
  number: { fontSize: 28, color: hues.midnight },
};
const lower: Step = {
  ...second,
  face: 52,
  ring: hues.ochre,
  height: 92,
  colours: [hues.straw, '#E5A91E'],
};

/** The maximum width of a step, which is multiplied by its `weight`. */
const MAX_STEP_WIDTH = 160;

/** The look of a step depends on the player's place, so two winners stand equally high. */
const stepOf = (place: number) => (place === 1 ? first : place === 2 ? second : lower);

type ResultsPodiumProps = {
  players: ResultPlayer[];
  lang: Locale;
  /** By team id. Like `heading`, it is only used for a result between two teams. */
  teamNames?: readonly string[];
  heading?: boolean;
};

/**
 * Shows how a game ended: the first three on steps and the other players below, or two teams side
 * by side.
 */
export function ResultsPodium(props: ResultsPodiumProps) {
  return (
    <View style={styles.podium}>
      <BestPlaces {...props} />
      <LowerPlaces {...props} />
    </View>
  );
}

const areTeams = (players: ResultPlayer[]) =>
  players.length > 0 && players.every(({ team }) => team !== undefined);

const scoreOf = ({ score }: ResultPlayer, lang: Locale) =>
  countPoints(lang, score, signedNumber(score));

/** The first three on steps, or two teams side by side. */
export function BestPlaces({ players, lang, teamNames, heading }: ResultsPodiumProps) {
  const wide = useWideWindow();
  if (areTeams(players)) {
    return <TeamPodium heading={heading} lang={lang} players={players} teamNames={teamNames} />;
  }
  const ranked = rankPlayers(players);
  const onSteps = [ranked[1], ranked[0], ranked[2]].filter((player) => player !== undefined);

  return (
    <View style={styles.steps}>
      <View style={[styles.backdrop, wide && styles.framed]}>
        <Image source={occasionArt.newyear} style={styles.art} />
        <LinearGradient
          colors={[`${hues.midnight}66`, `${hues.midnight}CC`, hues.midnight]}
          style={StyleSheet.absoluteFill}
        />
      </View>
      {onSteps.map((player) => {
        const place = placeOf(ranked, player);
        const step = stepOf(place);
        return (
          <View
            key={player.id}
            style={[styles.column, { flex: step.weight, maxWidth: MAX_STEP_WIDTH * step.weight }]}
          >
            <View style={[styles.glow, { boxShadow: `0 0 18px ${step.ring}88` }]}>
              <PlayerPortrait
                lang={lang}
                player={player}
                ring={step.ring}
                ringWidth={3}
                size={step.face}
              />
            </View>
            <WholeName
              letters={11}
              name={player.name}
              style={[styles.name, { fontSize: step.name }]}
            />
            <Text style={[gameStyles.small, styles.centred]}>{scoreOf(player, lang)}</Text>
            <LinearGradient colors={step.colours} style={[styles.step, { height: step.height }]}>
              <Text style={[styles.place, step.number]}>{place}</Text>
            </LinearGradient>
          </View>
        );
      })}
    </View>
  );
}

/** The players who have no place on the steps. */
export function LowerPlaces({ players, lang }: ResultsPodiumProps) {
  if (areTeams(players)) return null;
  const ranked = rankPlayers(players);
  return ranked.slice(3).map((player) => {
    // A player who shares a place with one on the steps has the colour of that step.
    const place = placeOf(ranked, player);
    const { colours, number } = stepOf(place);
    return (
      <View key={player.id} style={[styles.lower, lineStyle(lang)]}>
        <LinearGradient colors={colours} style={styles.medal}>
          <Text style={[gameStyles.chipLabel, { color: number.color }]}>{place}</Text>
        </LinearGradient>
        <Text style={[gameStyles.body, styles.line, textStyle(lang)]}>
          {`${isolate(player.name)} · ${scoreOf(player, lang)}`}
        </Text>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  podium: { width: '100%', gap: 14 },
  backdrop: {
    position: 'absolute',
    top: -26,
    left: -18,
    right: -18,
    height: 300,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  // On a phone, the picture reaches the edges of the screen and fades into it. In a wide window, all
  // its edges are visible, so it ends where the steps do.
  framed: { height: 'auto', bottom: 0, left: 0, right: 0, borderRadius: 22 },
  art: { position: 'absolute', width: '100%', height: '100%' },
  steps: {
    marginTop: 26,
    // In every language, the second stands on the left of the winner, and the third on the right.
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: 12,
  },
  column: { alignItems: 'center', gap: 7 },
  glow: { borderRadius: 60 },
  name: { fontFamily: fonts.bold, lineHeight: 26, color: hues.ivory, textAlign: 'center' },
  centred: { textAlign: 'center' },
  step: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingTop: 8,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  place: { fontFamily: fonts.bold, lineHeight: 46 },
  lower: { alignItems: 'center', gap: 10 },
  medal: {
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
  },
  line: { flex: 1 },
});
