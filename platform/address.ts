/** Only a browser has an address bar: see the twin. */
export function showAddress(_path: string): void {}
