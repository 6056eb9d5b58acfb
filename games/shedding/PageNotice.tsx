import { GameText } from '@/games/kit/ui';

/** Why the last move was not done; nothing when it was. */
export function PageNotice({ message }: { message: string }) {
  return message === '' ? null : (
    <GameText center error>
      {message}
    </GameText>
  );
}
