import { createContext } from 'react';

/**
 * Called whenever the user types into a field or picks a date. Most of that is lost when the app is
 * loaded again before it is saved.
 */
export const TypingContext = createContext<() => void>(() => {});
