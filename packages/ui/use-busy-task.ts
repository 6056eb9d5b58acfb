import { useState } from 'react';

type Message = string | null | void;

/**
 * Runs one task at a time for a screen. `message` is the text that the last task resolved to; if it
 * failed, `explain` makes the text from its error.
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
