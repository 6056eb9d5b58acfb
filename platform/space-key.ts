/** Only a browser needs this. */
export function answerSpaceKey(): void {}
