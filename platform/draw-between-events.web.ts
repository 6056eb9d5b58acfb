/** Only a phone needs this: browsers hand over one event after the other. */
export function drawBetweenEvents(): void {}
