/** The path in the address bar, where the page begins when it is loaded again. */
let shown = location.pathname;

function show(path: string): void {
  shown = path;
  if (shown !== location.pathname) history.replaceState(history.state, '', shown);
}

// The back key returns to history entries with older addresses, so the current one is shown again.
addEventListener('popstate', () => show(shown));

/**
 * Whether a path contains the code, in any language and letter case: some chats write links in
 * lower case, or add the punctuation mark that follows.
 */
const isOf = (path: string, code: string) => new RegExp(`/${code}(?![0-9A-Z])`, 'i').test(path);

/**
 * Shows the path of the current screen in the address bar. Returns a function for when the screen
 * closes: it shows the previous path, or "/" if the page was already at this address.
 */
export function showAddress(path: string): () => void {
  const before = isOf(shown, path.split('/').at(-1)!) ? '/' : shown;
  show(path);
  return () => show(before);
}

/**
 * Removes the address of a table that the player has left, so that loading the page again does not
 * lead back to it.
 */
export function leaveTableAddress(code: string): void {
  if (code && isOf(shown, code)) show('/');
}

/**
 * Shows the address of an open invitation, however the user has come to it: a guest who passes the
 * page on then invites others.
 */
export function showInvitationAddress(code: string): void {
  if (!isOf(shown, code)) show(`/s/${code}`);
}

/** Removes the address of an invitation, whichever gathering it was for. */
export function leaveInvitationAddress(): void {
  if (isOf(shown, 'S')) show('/');
}
