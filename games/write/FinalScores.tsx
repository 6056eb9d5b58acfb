import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { gameStyles } from '@/games/kit/styles';
import { GameText } from '@/games/kit/ui';
import { ScoredName } from '@/games/podium/WinnerName';
import { ArtIcon } from '@/packages/ui/kit';
import { countPoints } from '@/packages/ui/points';
import { SideBySide } from '@/packages/ui/SideBySide';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

type FinalScoresProps = { saved: WriteSnapshot; lang: Locale; award: XpAward | null };

export function FinalScores({ saved: { roster, game }, lang, award }: FinalScoresProps) {
  const words = partyCopy[lang];
  const { scores } = game;
  const ranking = roster.map((_, seat) => seat).sort((a, b) => scores[b] - scores[a]);
  const tied = scores[ranking[0]] === scores[ranking[1]];
  // In a low window, eight players leave room for the button below them.
  const gap = useWideWindow() ? 6 : 12;
  return (
    <CenteredPage wide>
      <SideBySide gap={gap} lang={lang}>
        <>
          <View style={styles.trophy}>
            <ArtIcon name="ui-trophy" size={84} />
          </View>
          <GameText center title>
            {words.results}
          </GameText>
          <XpEarned lang={lang} result={award} />
          {tied && <GameText center>{words.tie}</GameText>}
        </>
        <>
          {ranking.map((seat) => {
            const won =
              scores[seat] === scores[ranking[0]] && scores[seat] > scores[ranking.at(-1)!];
            return (
              <View key={seat} style={[gameStyles.row, lineStyle(lang)]}>
                <SeatFace roster={roster} seat={seat} size={won ? 76 : 44} />
                <View style={styles.name}>
                  <ScoredName
                    lang={lang}
                    name={roster[seat].name}
                    style={gameStyles.chipLabel}
                    won={won}
                  />
                </View>
                <Text style={gameStyles.rowTitle} testID={`write-score-${seat}`}>
                  {countPoints(lang, scores[seat])}
                </Text>
              </View>
            );
          })}
        </>
      </SideBySide>
    </CenteredPage>
  );
}

const styles = StyleSheet.create({
  trophy: { alignItems: 'center' },
  name: { flex: 1 },
});
