import { installPackages } from './setup/packages.mjs';

await installPackages();
await import('tsx');
await import('../service/rooms/main.ts');
