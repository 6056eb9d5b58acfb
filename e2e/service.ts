// The service for the browser tests. It ends when its input closes, which happens once the test
// runner is gone, even if that was killed. Otherwise it would keep the port from the next run.
import '@/service/main';

process.stdin.on('end', () => process.exit()).resume();
