/** Where the page begins when it is loaded again. */
let shown = location.pathname;

function show(path: string): void {
  shown = path;
  if (shown !== location.pathname) history.replaceState(history.state, '', shown);
}

// Entries that the back key returns to still have the address of their time.
addEventListener('popstate', () => show(shown));

/** Links come in any language, and some chats write them small. */
const isOf = (path: string, code: string) => path.toUpperCase().split('/').includes(code);

/** Has the address bar name what shows; gives how to leave there. */
export function showAddress(path: string): () => void {
  const before = isOf(shown, path.split('/').at(-1)!) ? '/' : shown;
  show(path);
  return () => show(before);
}

/** Whoever came by the link to a table, and left it, does not want to be back there. */
export function leaveTableAddress(code: string): void {
  if (code && isOf(shown, code)) show('/');
}

/** The same for an invitation, whichever gathering it was for. */
export function leaveInvitationAddress(): void {
  if (isOf(shown, 'S')) show('/');
}
