import { GameText } from '@/games/kit/ui';

/** Says why the last move was not made; an empty message shows nothing. */
export function PageNotice({ message }: { message: string }) {
  return message === '' ? null : (
    <GameText center error>
      {message}
    </GameText>
  );
}
