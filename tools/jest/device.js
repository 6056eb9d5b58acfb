/* global jest */
// Tests see what a device keeps in memory only, afresh for each file.
const memory = () => new (jest.requireActual('@/platform/memory-store').MemoryStore)();

jest.mock('@/platform/secure-store', () => ({ secureStore: memory() }));
jest.mock('@/platform/text-store', () => ({ textStore: memory() }));
