import type { LocalSession } from './local-session';

/**
 * The last step of a finished game: `keep` puts its result into the history, and only then the saved
 * game goes. `keep` fails when there is no result to keep.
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
