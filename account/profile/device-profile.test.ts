/*
 * Checks the pure rules that decide which name and face a device uses: reading the stored text,
 * merging it with a web account at sign-in, and exchanging it with a seat at a table. A device
 * profile holds an avatar index that starts at 0, whereas accounts and seats hold an id that
 * starts at 1, so index 6 and id 7 are the same face throughout.
 */
import { type DeviceProfile, readDeviceProfile, syncAccountProfile } from './device-profile';
import { profileAfterTable, tableIdentity } from './table-identity';

const rima: DeviceProfile = { name: 'Rima', avatar: 6, ring: '#3DE0B0' };

// One wrong field rejects the whole text: the ring must match a listed colour exactly, upper case
// included, and an owner may be missing but not null. An unknown field is merely dropped, because
// the profile is rebuilt from the known ones.
test.each([
  ['null', null],
  ['{"name":', null],
  [JSON.stringify({ ...rima, owner: null }), null],
  [JSON.stringify({ ...rima, ring: '#3de0b0' }), null],
  [JSON.stringify({ ...rima, avatar: 42 }), null],
  [JSON.stringify({ ...rima, name: 'x'.repeat(33) }), null],
  [JSON.stringify({ ...rima, extra: 1 }), rima],
  [JSON.stringify({ ...rima, owner: 'r@x.org' }), { ...rima, owner: 'r@x.org' }],
])('the stored text %s is read as %p', (text, expected) => {
  expect(readDeviceProfile(text)).toEqual(expected);
});

describe('a signed-in account', () => {
  // The ring passed here differs from Rima's, so a result shows whether it was restored from the
  // account or kept from the device.
  const sync = (
    account: { name?: string; avatarId?: number },
    stored: DeviceProfile | null,
    email = 'R@X.org',
  ) => syncAccountProfile({ email, name: null, avatarId: null, ...account }, stored, '#E9A23B', 42);

  test('that is empty takes over the profile of the device', () => {
    expect(sync({}, rima)).toEqual({ profile: { ...rima, owner: 'r@x.org' }, upload: true });
  });

  test.each([
    ['that belongs to another account', {}, { ...rima, owner: 'omar@x.org' }, '', 0],
    ['that has no name', {}, { ...rima, name: '  ' }, '', 0],
    ['if the account has a name', { name: 'Rima K' }, rima, 'Rima K', 0],
    [
      'if the account has only a face, even one that the app does not know',
      { avatarId: 43 },
      rima,
      '',
      0,
    ],
    // The cut name must fit the stored profile, and must not end in half an emoji.
    [
      'if the account has a name that is too long, which is cut',
      { name: `${'x'.repeat(31)}😀`, avatarId: 9 },
      rima,
      'x'.repeat(31),
      8,
    ],
  ])('replaces a profile on the device %s', (_, account, stored, name, avatar) => {
    const { profile, upload } = sync(account, stored);
    expect(profile).toEqual({ name, avatar, ring: '#E9A23B', owner: 'r@x.org' });
    expect(upload).toBe(false);
    // What is stored after signing in must be readable at the next start, or the profile would be
    // lost.
    expect(readDeviceProfile(JSON.stringify({ ...profile }))).toEqual(profile);
  });
});

test('a table uses the profile, and changes it only if it had no name or the player edited it there', () => {
  expect(tableIdentity(rima, { name: '', avatarId: null })).toEqual({ name: 'Rima', avatarId: 7 });
  expect(tableIdentity(rima, { name: 'Guest', avatarId: 3 })).toEqual({
    name: 'Guest',
    avatarId: 3,
  });

  const seat = { name: ' Sami ', avatarId: 4 };
  expect(profileAfterTable(rima, seat, false)).toBeNull();
  expect(profileAfterTable({ ...rima, name: '  ' }, seat, false)).toEqual({
    name: 'Sami',
    avatar: 3,
  });
  expect(profileAfterTable(rima, seat, true)).toEqual({ name: 'Sami', avatar: 3 });
  // Without the space at its end the name is the same, and id 7 is index 6, so there is nothing to
  // save.
  expect(profileAfterTable(rima, { name: 'Rima ', avatarId: 7 }, true)).toBeNull();
});
