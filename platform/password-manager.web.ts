/** Browsers offer it by themselves. */
export const offerToSavePassword = (): void => undefined;
