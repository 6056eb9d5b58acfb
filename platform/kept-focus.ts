/** Only a browser needs this: on a phone, a dialog is a window of its own. */
export function keepFocus(): void {}
export function useReturnedFocus(): void {}

export function moveFocus(_to: { focus(): void }): void {}
export function moveFocusInto(_id: string): void {}
