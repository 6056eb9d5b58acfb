/*
 * Installs packages first, because tsx must load before the TypeScript service.
 */
import { installPackages } from './setup/packages.mjs';
import { prepare } from './setup/prepare.mjs';

await prepare('Lumora’s rooms', installPackages);
await import('tsx');
await import('../service/rooms/main.ts');
