/*
 * Plans checks against a fake phone that keeps only the current time, the registered options and
 * the next due time. The modules are mocked because the real ones need a device.
 */
import { onBackgroundCheck, planBackgroundCheck } from './background-check';

/** `due` is when Android runs the check next. All times are in minutes. */
const mockPhone = {
  now: 0,
  due: null as number | null,
  options: null as { minimumInterval: number } | null,
};

// Any version from 26 on will do; below that, `planBackgroundCheck` returns before it plans
// anything.
jest.mock('react-native', () => ({ Platform: { Version: 35 } }));
jest.mock('expo-task-manager', () => ({
  defineTask: () => undefined,
  getTaskOptionsAsync: async () => mockPhone.options,
}));
jest.mock('expo-background-task', () => ({
  unregisterTaskAsync: async () => Object.assign(mockPhone, { due: null, options: null }),
  // Registering counts from the current time, so a needless second registration would show as a
  // later `due`.
  registerTaskAsync: async (_: string, options: { minimumInterval: number }) =>
    Object.assign(mockPhone, { due: mockPhone.now + options.minimumInterval, options }),
}));

test('a phone whose user looks at the app every ten minutes still runs the check', async () => {
  onBackgroundCheck(async () => undefined);
  await planBackgroundCheck(15);
  mockPhone.now = 10;
  // The same interval is planned already, so `due` stays 15; registering anew would move it to 25.
  // The change to 60 below does register anew, at 10 + 60 = 70.
  await planBackgroundCheck(15);
  expect(mockPhone.due).toBe(15);

  await planBackgroundCheck(60);
  expect(mockPhone.due).toBe(70);
  await planBackgroundCheck(null);
  expect(mockPhone.due).toBeNull();
});
