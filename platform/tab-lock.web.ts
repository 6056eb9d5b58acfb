/** A page that is just closing, or being loaded anew, lets go within so many looks. */
const LOOKS = 5;
const PAUSE_MS = 100;

/** The way to let go, or nothing while another tab has the lock. */
const takeIfFree = (name: string) =>
  new Promise<(() => void) | undefined>((answer) => {
    navigator.locks
      .request(`lumora:${name}`, { ifAvailable: true }, (lock) => {
        if (lock) return new Promise<void>((release) => answer(release));
        answer(undefined);
      })
      // Refused along with storage: no tab keeps anything that another could overwrite.
      .catch(() => answer(() => undefined));
  });

/** Keeps what `name` stands for to this tab; gives how to let go. Fails while another tab has it. */
export async function lockForTab(name: string): Promise<() => void> {
  // Browsers have locks only for pages that nobody on the way can change.
  if (!navigator.locks) return () => undefined;
  // Looks are counted, not time: a busy phone's late answer is no other tab.
  for (let look = 1; look <= LOOKS; look += 1) {
    const letGo = await takeIfFree(name);
    if (letGo) return letGo;
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  }
  throw new Error('open_in_another_tab');
}
