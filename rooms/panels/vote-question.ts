import type { RoomView } from '@/contracts/table/view';
import { gameTitle } from '@/games/library/catalog';
import { defaultPack } from '@/games/packs/packs';
import { roomOrder } from '@/games/party/question-order';
import { twoChoices } from '@/games/vote/two-choices';

/** The text of the service, else the one that every phone works out from the table's code. */
export function voteQuestion({ question, game, code, round, locale }: RoomView): string {
  if (question?.prompt) return question.prompt;
  if (game !== 'who') return gameTitle(game, locale);
  const { questions } = defaultPack();
  return questions[roomOrder(code, questions.length)[round] ?? round]?.text[locale] ?? '';
}

export function voteOptions({ game, players, question, locale, round }: RoomView) {
  if (game === 'who') return players.map(({ name }) => name);
  return question?.options ?? twoChoices[locale][round] ?? [];
}
