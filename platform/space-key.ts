/** Only a browser needs help here. */
export function answerSpaceKey(): void {}
