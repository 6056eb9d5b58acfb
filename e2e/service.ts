// The service that the browser tests ask. Their runner holds its input open, so it notices when the
// runner is gone, even one that was killed: else it would keep the port from the next run.
import '@/service/main';

process.stdin.on('end', () => process.exit()).resume();
