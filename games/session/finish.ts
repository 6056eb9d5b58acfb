import type { LocalSession } from './local-session';

/**
 * Ends a finished game: `keep` adds its result to the history, and only then the saved game is
 * deleted. `keep` must fail if there is no result.
 */
export async function finishGame<Saved extends object>(
  session: LocalSession<Saved>,
  keep: (saved: Saved) => Promise<unknown>,
): Promise<null> {
  const saved = session.current();
  try {
    if (!saved) throw new Error('no_session');
    await keep(saved);
  } catch {
    throw new Error('history_save');
  }
  return session.discard();
}
