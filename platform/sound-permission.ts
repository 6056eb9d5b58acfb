/** A phone plays whenever the app wants to. */
export const mayPlaySound = (): boolean => true;
