/** Only a browser has an address bar, which the twin of this file keeps up to date. */
export const showAddress =
  (_path: string): (() => void) =>
  () =>
    undefined;

export function leaveTableAddress(_code: string): void {}

export function showInvitationAddress(_code: string): void {}

export function leaveInvitationAddress(): void {}
