import type { ComponentProps } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameQuestion } from '@/games/kit/ui';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import { Action, Heading, Paragraph } from '@/packages/ui/kit';
import { formatProgress } from '@/packages/ui/numbers';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon, isolate } from '@/packages/ui/text';
import { isHost } from '@/rooms/room-view/is-host';
import { playersWithPoints } from '@/rooms/room-view/players-with-points';
import { roomCopy } from '@/words/room';

import type { PanelProps } from './panel-props';

type LineProps = Omit<PanelProps, 'busy'>;

/** Tells how far the game is, close below its name. */
export function TopLine({ children, lang }: { children: string; lang: Locale }) {
  return (
    <View style={{ marginTop: -10 }}>
      <Paragraph accent lang={lang}>
        {children}
      </Paragraph>
    </View>
  );
}

export function RoundLine({ room, lang, label }: LineProps & { label: string }) {
  return (
    <TopLine lang={lang}>{`${label} ${formatProgress(lang, room.round + 1, room.rounds)}`}</TopLine>
  );
}

type RoundQuestionProps = Omit<ComponentProps<typeof GameQuestion>, 'small'> & {
  /** Whether the players are answering it. */
  open: boolean;
};

/** The question of a round: bright until it is answered, as the answers then matter more. */
export function RoundQuestion({ open, ...question }: RoundQuestionProps) {
  if (open) return <GameQuestion {...question} />;
  return (
    <Heading lang={question.lang} small>
      {isolate(question.children)}
    </Heading>
  );
}

export function AnswersLine({ room, lang }: LineProps) {
  const { received, required, players } = room;
  const count = formatProgress(lang, received, required ?? players.length);
  return <Paragraph lang={lang}>{`${roomCopy[lang].votes}${colon(lang)}${count}`}</Paragraph>;
}

type SteadyLineProps = ComponentProps<typeof Paragraph> & { hidden: boolean };

/**
 * A line that keeps its place while it is hidden. Otherwise the buttons below it would move under a
 * finger that waits for them.
 */
export function SteadyLine({ hidden, ...line }: SteadyLineProps) {
  return (
    <View aria-hidden={hidden} style={hidden && { opacity: 0 }}>
      <Paragraph {...line} />
    </View>
  );
}

type HostNextProps = PanelProps & {
  onNext: () => void;
  /** What players other than the host read in place of the button. */
  waiting?: string;
  /**
   * Keeps the page from scrolling to the button, so that the results of the round come into view.
   */
  still?: boolean;
  /** The text of the button; if missing, it says whether the next round or the results follow. */
  children?: string;
};

/** The button that continues the game after a round. Only the host has it. */
export function HostNext(props: HostNextProps) {
  const { room, lang, busy, onNext, waiting, still = false, children } = props;
  const { results, next, hostWait, hostResults } = roomCopy[lang];
  // In team games, the room itself counts no further than to its fifth round.
  const { round, rounds } = room.teamGame ?? room;
  const last = round + 1 === rounds;
  if (!isHost(room)) {
    return <Paragraph lang={lang}>{waiting ?? (last ? hostResults : hostWait)}</Paragraph>;
  }
  return (
    <ScrollIntoView step={still ? null : undefined}>
      <Action disabled={busy} lang={lang} onPress={onNext}>
        {children ?? (last ? results : next)}
      </Action>
    </ScrollIntoView>
  );
}

export function Standings({ room, lang }: LineProps) {
  return <ResultsPodium lang={lang} players={playersWithPoints(room)} />;
}
