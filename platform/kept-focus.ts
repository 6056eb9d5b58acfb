import type { RefObject } from 'react';

/** Only a browser needs this: on a phone, a dialog is a window of its own. */
export function keepFocus(): void {}
export function useDialogFocus(_content: RefObject<unknown>): void {}

export function moveFocus(_to: { focus(): void }): void {}
export function moveFocusInto(_id: string): void {}
export function moveKeyboardInto(_id: string): void {}
