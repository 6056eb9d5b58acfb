import { useState } from 'react';

type Message = string | null | void;

/**
 * Lets a screen do one thing at a time. What a step resolves to is the message that it leaves; of a
 * step that fails, `explain` makes one.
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
