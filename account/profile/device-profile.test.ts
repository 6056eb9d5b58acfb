import { type DeviceProfile, readProfile, syncAccountProfile } from './device-profile';
import { profileAfterTable, tableIdentity } from './table-identity';

const rima: DeviceProfile = { name: 'Rima', avatar: 6, ring: '#3DE0B0' };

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
  expect(readProfile(text)).toEqual(expected);
});

describe('a signed-in account', () => {
  const sync = (
    account: { name?: string; avatarId?: number },
    stored: DeviceProfile | null,
    email = 'R@X.org',
  ) => syncAccountProfile({ email, name: null, avatarId: null, ...account }, stored, '#E9A23B', 42);

  test('that is empty takes over the profile of the device', () => {
    expect(sync({}, rima)).toEqual({ profile: { ...rima, owner: 'r@x.org' }, upload: true });
  });

  test.each([
    ['somebody else’s profile', {}, { ...rima, owner: 'omar@x.org' }, '', 0],
    ['a nameless profile', {}, { ...rima, name: '  ' }, '', 0],
    ['its own name', { name: 'Rima K' }, rima, 'Rima K', 0],
    ['a face that the app does not have', { avatarId: 43 }, rima, '', 0],
    // One unit over the limit would make the stored record unreadable, and half an emoji be left.
    ['a long name', { name: `${'x'.repeat(31)}😀`, avatarId: 9 }, rima, 'x'.repeat(31), 8],
  ])('wins over the device with %s', (_, account, stored, name, avatar) => {
    const { profile, upload } = sync(account, stored);
    expect(profile).toEqual({ name, avatar, ring: '#E9A23B', owner: 'r@x.org' });
    expect(upload).toBe(false);
    expect(readProfile(JSON.stringify({ ...profile }))).toEqual(profile);
  });
});

test('a table starts from the profile, and teaches it only what is new', () => {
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
  expect(profileAfterTable(rima, { name: 'Rima ', avatarId: 7 }, true)).toBeNull();
});
