// The service for the browser tests. Their runner holds its input open, so it ends when the runner
// is gone, even if that was killed. Otherwise it would keep the port from the next run.
import '@/service/main';

process.stdin.on('end', () => process.exit()).resume();
