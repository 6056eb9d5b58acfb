type RefreshTask = () => Promise<unknown>;

const tasks = new Set<RefreshTask>();

/** A screen's reload, run whenever the user pulls the page down; returns how to take it back. */
export function onRefresh(task: RefreshTask): () => void {
  tasks.add(task);
  return () => tasks.delete(task);
}

/** Resolves when every reload has ended; what failed is for its own screen to say. */
export async function runRefresh(): Promise<void> {
  await Promise.allSettled([...tasks].map(async (task) => task()));
}
