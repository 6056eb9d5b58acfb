/*
 * Renders a running challenge: the players, then either the current question or a note that this
 * player is done, then the invitation, the code, the expiry date and a refresh button. What is
 * shown comes from `view`, while taps go to `game`, whose observable state says which buttons are
 * blocked and whether the invitation was copied. The component keeps no state of its own.
 */
import { StyleSheet } from 'react-native';

import type { ChallengeView } from '@/contracts/challenge/records';
import { challengeLink } from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { finishDate } from '@/games/history/titles';
import { Action, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, palette } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { copyText } from '@/platform/clipboard';
import { useObservable } from '@/platform/observable';
import { secureStore } from '@/platform/secure-store';
import { settings } from '@/platform/settings';

import type { ChallengeGame } from './challenge-game';
import { ChallengePlayers } from './ChallengePlayers';
import { ChallengeQuestion } from './ChallengeQuestion';
import { challengeCopy } from './copy';

type ActiveChallengeProps = { game: ChallengeGame; view: ChallengeView; lang: Locale };

/** Shows a challenge that at least one of the two players has yet to finish. */
export function ActiveChallenge({ game, view, lang }: ActiveChallengeProps) {
  // `lang` is the reader's language, and `locale` below is that of the challenge. They can differ.
  const words = challengeCopy[lang];
  // `busy` blocks all the buttons here that call `game`. `pending` blocks only the answers, so a
  // player can still refresh or copy the invitation meanwhile.
  const { busy, pending, copied } = useObservable(game);
  // `question` is missing once this player has no more to answer, which switches the panel to the
  // waiting text.
  const { code, locale, round, question, players } = view;

  // Handed to `game.invite` instead of being run by the button, so `game` decides when it runs.
  // The confirmation depends on `copied`, not on this function.
  const copyInvitation = async () => {
    // The greeting is in the reader's language, but the link carries the language of the
    // challenge.
    await copyText(`${words.invite}\n${challengeLink(settings.webOrigin, locale, code)}`);
  };

  // The key with the round makes React mount a new question for each round. Without it, the option
  // chosen in round 0 would still be selected in round 1.
  return (
    <>
      <ChallengePlayers lang={lang} view={view} />
      {question ? (
        <ChallengeQuestion
          disabled={busy || pending}
          key={`question-${round}`}
          lang={lang}
          locale={locale}
          onAnswer={(choice) => void game.answer(choice)}
          question={question}
          round={round}
        />
      ) : (
        <Panel>
          <Heading lang={lang} small>
            {words.done}
          </Heading>
          <Paragraph lang={lang}>
            {secureStore.forgets ? words.waitingUnsaved : words.waiting}
          </Paragraph>
        </Panel>
      )}
      <Paragraph lang={lang}>{players.length === 1 ? words.alone : words.hidden}</Paragraph>
      <Action
        disabled={busy}
        icon="ui-link"
        lang={lang}
        onPress={() => void game.invite(copyInvitation)}
        secondary
      >
        {words.copy}
      </Action>
      <LiveRegion answer>
        {copied && (
          <Paragraph accent lang={lang}>
            {words.copied}
          </Paragraph>
        )}
      </LiveRegion>
      <Text selectable style={styles.code}>
        {code}
      </Text>
      <Paragraph lang={lang}>
        {`${words.expires} ${finishDate(view.expiresAt, lang, true)}`}
      </Paragraph>
      <Action disabled={busy} lang={lang} onPress={() => void game.refresh()} secondary>
        {words.refresh}
      </Action>
    </>
  );
}

/**
 * The shared body style is spread first so that the values after it win. The code runs from left
 * to right in an Arabic screen too.
 */
const styles = StyleSheet.create({
  code: {
    ...ui.body,
    fontFamily: fonts.label,
    fontSize: 18,
    letterSpacing: 2,
    color: palette.cream,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
});
