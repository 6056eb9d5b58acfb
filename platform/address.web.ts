let shown: string | null = null;

function write(): void {
  if (shown !== null && shown !== location.pathname) history.replaceState(history.state, '', shown);
}

// Entries that the back key returns to still have the address of their time.
addEventListener('popstate', write);

/** Has the address bar name what shows, which is where the page begins when it is loaded again. */
export function showAddress(path: string): void {
  shown = path;
  write();
}
