type RefreshTask = () => Promise<unknown>;

const tasks = new Set<RefreshTask>();

/**
 * Adds a task that runs whenever the user asks for fresh data, for example by pulling the page
 * down. Returns a function that removes the task.
 */
export function onRefresh(task: RefreshTask): () => void {
  tasks.add(task);
  return () => tasks.delete(task);
}

/** Runs all tasks and resolves when the last one has ended. Each screen shows its own errors. */
export async function runRefresh(): Promise<void> {
  await Promise.allSettled([...tasks].map(async (task) => task()));
}
