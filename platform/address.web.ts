let shown: string | null = null;

function write(): void {
  if (shown !== null && shown !== location.pathname) history.replaceState(history.state, '', shown);
}

// Entries that the back key returns to still have the address of their time.
addEventListener('popstate', write);

/**
 * Has the address bar name what shows, which is where the page begins when it is loaded again. Gives
 * how to leave there.
 */
export function showAddress(path: string): () => void {
  const before = location.pathname;
  shown = path;
  write();
  return () => {
    shown = before === path ? '/' : before;
    write();
  };
}

/** Whoever came by the link to a table, and left it, does not want to be back there. */
export function leaveTableAddress(code: string): void {
  if (!code || !location.pathname.endsWith(`/${code}`)) return;
  shown = '/';
  write();
}
