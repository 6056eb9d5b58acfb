import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TeamGameView } from '@/contracts/table/party';
import { timedCopy } from '@/games/timed/copy';
import { ArtIcon, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconNames } from '@/packages/ui/pictures';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { teamCopy } from '@/words/team';

type TeamCardProps = {
  game: TeamGameView;
  lang: Locale;
  /** The language of the words on the card. */
  locale: Locale;
  seconds: number;
  hidden: boolean;
  /** Whether this player's team has to let the other one guess. */
  resting: boolean;
};

/** The time, and the secret word for those who may see it. */
export function TeamCard({ game, lang, locale, seconds, hidden, resting }: TeamCardProps) {
  const { kind, phase, card } = game;
  const { prepare, guess, listen } = teamCopy[lang];
  const { forbidden, hidden: outOfSight } = timedCopy[lang];
  const unseen = hidden ? outOfSight : resting ? listen : guess;
  const shown = hidden && phase !== 'result' ? undefined : card;
  return (
    <Panel>
      <View style={[styles.top, lineStyle(lang)]}>
        <ArtIcon name={gameIconNames[kind]} size={48} />
        <Text style={styles.seconds}>{seconds}</Text>
      </View>
      {shown ? (
        <>
          <Heading lang={locale} small>
            {shown[0]}
          </Heading>
          {shown.length > 1 && <Paragraph lang={lang}>{forbidden}</Paragraph>}
          {shown.slice(1).map((word) => (
            <Text key={word} style={[styles.forbidden, textStyle(locale)]}>
              {word}
            </Text>
          ))}
        </>
      ) : (
        <Paragraph lang={lang}>{phase === 'prepare' ? prepare : unseen}</Paragraph>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({
  top: { alignItems: 'center', justifyContent: 'space-between' },
  seconds: { fontFamily: fonts.bold, fontSize: 46, lineHeight: 60, color: palette.cream },
  forbidden: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 33, color: palette.coral },
});
