import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { defaultPack } from '@/games/packs/packs';
import { roomOrder } from '@/games/questions/question-order';
import { twoChoices } from '@/games/vote/two-choices';
import { twoCopy } from '@/games/vote/two-copy';

/**
 * Returns what all players vote on: in `who` a question in the table's language, in `two` a fixed
 * text in the player's own.
 */
export function voteQuestion(room: RoomView, lang: Locale): string {
  const { question, game, code, round, locale } = room;
  if (game !== 'who') return twoCopy[lang].prompt;
  if (question?.prompt) return question.prompt;
  // An older service does not send the question: every phone works out the same one from the
  // table's code.
  const { questions } = defaultPack();
  return questions[roomOrder(code, questions.length)[round] ?? round]?.text[locale] ?? '';
}

export function voteOptions({ game, players, question, locale, round }: RoomView) {
  if (game === 'who') return players.map(({ name }) => name);
  return question?.options ?? twoChoices[locale][round] ?? [];
}
