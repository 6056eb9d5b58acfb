/** Only a browser needs this: the phone's app contains its pictures. */
export function reloadMissedPictures(): void {}
