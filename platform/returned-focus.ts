/** On a phone a dialog is a window of its own, which the focus never left. */
export function useReturnedFocus(): void {}
