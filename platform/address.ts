/** Only a browser has an address bar: see the twin. */
export const showAddress =
  (_path: string): (() => void) =>
  () =>
    undefined;

export function leaveTableAddress(_code: string): void {}

export function leaveInvitationAddress(): void {}
