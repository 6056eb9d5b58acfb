/** Whether a build talks to an account service; a release does so over https only. */
export function accountModeFor(url: string, development: boolean): boolean {
  return development ? accountOrigin(url) !== '' : url.startsWith('https://');
}

export function accountOrigin(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return '';
  }
}
