/** Only a browser needs this. */
export function moveBetweenChoices(): void {}
