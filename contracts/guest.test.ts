/*
 * Checks the two guest schemas: an incoming reply is trimmed, given defaults and held to limits,
 * while the public form of a guest is checked for little more than its shape. The tables spread a
 * change over one valid reply, so a refusal comes from that change alone.
 */
import { guestPublic, rsvpInput } from './guest';

const reply = { name: ' Lina ', status: 'coming', avatarId: 3, color: 'mint' };

test('a reply without numbers counts as one adult', () => {
  expect(rsvpInput.parse({ ...reply, note: 'dropped' })).toEqual({
    ...reply,
    name: 'Lina',
    adults: 1,
    kids: 0,
  });
});

test.each([
  [{ adults: 0, kids: 1 }, true],
  [{ adults: 0, status: 'no' }, true],
  [{ adults: 0, status: 'maybe' }, true],
  [{ name: ` ${'x'.repeat(40)} ` }, true],
  [{ name: 'x'.repeat(41) }, false],
  [{ name: '   ' }, false],
  [{ adults: 31 }, false],
  [{ adults: 1.5 }, false],
  [{ adults: null }, false],
  [{ kids: -1 }, false],
  [{ avatarId: 0 }, false],
  [{ avatarId: 43 }, false],
  [{ color: 'red' }, false],
  [{ status: 'Coming' }, false],
])('a reply with %j is valid: %s', (change, valid) => {
  // A default replaces only undefined, so null for adults is refused rather than read as 1.
  expect(rsvpInput.safeParse({ ...reply, ...change }).success).toBe(valid);
});

test('a guest who is coming has to count at least one person', () => {
  const issuesOf = (change: object) =>
    rsvpInput.safeParse({ ...reply, adults: 0, ...change }).error?.issues ?? [];
  expect(issuesOf({})).toMatchObject([{ message: 'coming_party_size', path: ['adults'] }]);
  // toMatchObject also compares the number of issues, so the party size must go unreported while
  // the name is invalid.
  expect(issuesOf({ name: '' })).toMatchObject([{ path: ['name'] }]);
});

test.each([
  [{ avatarId: 99, adults: 50 }, true],
  [{ id: '00000000-0000-0000-0000-00000000000A' }, true],
  [{ id: '1234' }, false],
  [{ isHost: undefined }, false],
])('a guest with %j is valid: %s', (change, valid) => {
  const guest = { ...reply, id: '5f3c1e0a-0000-4000-8000-000000000001', adults: 1, kids: 0 };
  // The limits of a reply do not apply here: avatar 99 and 50 adults pass.
  expect(guestPublic.safeParse({ ...guest, isHost: false, ...change }).success).toBe(valid);
});
