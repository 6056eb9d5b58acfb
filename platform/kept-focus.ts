/** Only a browser needs help here. */
export function keepFocus(): void {}
