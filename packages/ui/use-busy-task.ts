import { useState } from 'react';

type Message = string | null | void;

/**
 * Runs one task at a time for a screen. The message that a task resolves to is shown; if the task
 * fails, `explain` turns its error into one.
 */
export function useBusyTask() {
  const [state, setState] = useState({ busy: false, message: '' });
  const run = async (step: () => Promise<Message>, explain?: (error: unknown) => Message) => {
    if (state.busy) return;
    setState({ busy: true, message: '' });
    const message = await step().catch(explain);
    setState({ busy: false, message: message ?? '' });
  };
  const clear = () => setState((last) => ({ ...last, message: '' }));
  return { ...state, run, clear };
}
