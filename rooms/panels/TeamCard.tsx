/*
 * Draws the card of a team turn, with the game's icon and the seconds on top and either the words
 * or a line of explanation below. Whether the words appear depends on the card in the game data
 * and on the viewer's choice to hide it. The same decision brightens the panel and shrinks the
 * clock, so all three change together.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TeamGameView } from '@/contracts/table/party';
import { cardInk, GamePanel } from '@/games/kit/ui';
import { ArtIcon, Paragraph } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconNames } from '@/packages/ui/pictures';
import { lineStyle, nameStyle, textStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

type TeamCardProps = {
  game: TeamGameView;
  lang: Locale;
  /** The language of the words on the card. */
  locale: Locale;
  seconds: number;
  /**
   * The viewer's own choice, held by RemoteTeam; it has no effect in the result phase.
   */
  hidden: boolean;
  /** Whether this player's team has to let the other one guess. */
  resting: boolean;
};

/** The time, and the secret word for those who may see it. */
export function TeamCard({ game, lang, locale, seconds, hidden, resting }: TeamCardProps) {
  const { kind, phase, card } = game;
  const { prepare, guess, listen } = teamCopy[lang];
  const { forbidden, hidden: outOfSight } = timedCopy[lang];
  // Text for a card that isn't shown. Hiding it wins over the team's role, so a player who hid the
  // card reads that it is out of sight. The prepare phase has its own text, which replaces this
  // one below.
  const unseen = hidden ? outOfSight : resting ? listen : guess;
  // Hiding ends with the turn: in the result phase the card appears even if the viewer had hidden
  // it. If the game data has no card for this viewer, this is undefined in every phase.
  const shown = hidden && phase !== 'result' ? undefined : card;
  // The first word is the secret and the others are forbidden, so a card with one word gets no
  // dark box. The pattern looks for 13 characters without a space: "extraordinary" has exactly 13
  // and is set smaller, while "post office" keeps the full size. The words are also keys, so they
  // must differ.
  return (
    <GamePanel bright={shown !== undefined && 'mint'}>
      <View style={[styles.top, lineStyle(lang)]}>
        <ArtIcon name={gameIconNames[kind]} size={48} />
        <Text style={[styles.seconds, shown && styles.quietSeconds]}>{seconds}</Text>
      </View>
      {shown ? (
        <>
          <Text
            maxFontSizeMultiplier={wordScale(shown[0], 11)}
            role="heading"
            style={[styles.secret, /\S{13}/.test(shown[0]) && styles.longWord, nameStyle(locale)]}
          >
            {shown[0]}
          </Text>
          {shown.length > 1 && (
            <View style={styles.forbidden}>
              <Paragraph lang={lang}>{forbidden}</Paragraph>
              {shown.slice(1).map((word) => (
                <Text key={word} style={[styles.word, textStyle(locale)]}>
                  {word}
                </Text>
              ))}
            </View>
          )}
        </>
      ) : (
        <Paragraph lang={lang}>{phase === 'prepare' ? prepare : unseen}</Paragraph>
      )}
    </GamePanel>
  );
}

/**
 * Order in the style arrays matters: quietSeconds and longWord come after the style they adjust
 * and replace only its size, line height or colour.
 */
const styles = StyleSheet.create({
  top: { alignItems: 'center', justifyContent: 'space-between' },
  seconds: { fontFamily: fonts.bold, fontSize: 46, lineHeight: 54, color: palette.cream },
  // Beside the secret word, the clock is less important.
  quietSeconds: { fontSize: 28, lineHeight: 38, color: cardInk },
  secret: { fontFamily: fonts.bold, fontSize: 34, lineHeight: 48, color: cardInk },
  longWord: { fontSize: 24, lineHeight: 36 },
  /** Dark, so that the words can be red on a bright card. */
  forbidden: {
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 14,
    backgroundColor: cardInk,
  },
  word: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 30, color: palette.coral },
});
