/** Only a browser needs help here. */
export function moveBetweenChoices(): void {}
