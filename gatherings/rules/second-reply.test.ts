/*
 * Checks what happens when somebody replies on a device that already holds another guest's reply:
 * either both share one reply, or the new person replaces the first. The form starts as a copy of
 * the saved reply, so the tests turn on telling typed numbers from those left over.
 */
import { evening, guest, host } from '@/gatherings/test-gatherings';

import { BLANK_REPLY, formOf, type ReplyForm } from './reply-form';
import { addToReply, replaceReply } from './second-reply';

const omar = guest(2, { name: 'Omar', adults: 2, kids: 3, avatarId: 4 });
const named = (name: string, change: Partial<ReplyForm> = {}) => ({
  ...formOf(omar),
  name,
  ...change,
});
const alone = { adults: '1', kids: '0' };

// Numbers left as saved say nothing about Salma, so she adds the adults in her name: 2 + 1 = 3, or
// 4 with Adam. One field raised by one, such as 3 adults, already includes her and isn't added
// again. If either of them comes, the shared reply does.
test.each([
  ['alone', {}, alone, { adults: '3', kids: '3' }],
  ['with a child', {}, { adults: '1', kids: '1' }, { adults: '3', kids: '4' }],
  ['whose number nobody has typed', {}, {}, { adults: '3', kids: '3' }],
  ['who brings her husband', {}, { name: 'Salma & Adam' }, { adults: '4', kids: '3' }],
  ['who brings kids as he does', { name: 'Omar & kids' }, { name: 'Salma & kids' }, {}],
  ['who is added to the adults', {}, { adults: '3' }, { adults: '3', kids: '3' }],
  ['who is added to the children', {}, { kids: '4' }, { adults: '2', kids: '4' }],
  ['who may come', {}, { ...alone, status: 'maybe' }, { status: 'coming' }],
  [
    'who comes, while he may',
    { status: 'maybe' },
    { ...alone, status: 'coming' },
    { status: 'coming' },
  ],
  ['who can’t come either', { status: 'no' }, { ...alone, status: 'no' }, { status: 'no' }],
] as const)('somebody %s joins the reply of the family', (_who, saved, typed, both) => {
  const reply = addToReply({ ...omar, ...saved }, named('Salma', { ...saved, ...typed }), 'Both');
  expect(reply).toMatchObject({ name: 'Both', avatarId: 4, ...both });
});

test('a mother who types her three children joins the reply of one with two', () => {
  // Three kids are one more than the saved two, but here they are Sara's own: 1 + 1 adults and 2 +
  // 3 kids.
  const mona = { ...omar, name: 'Mona', adults: 1, kids: 2 };
  const reply = addToReply(mona, { ...formOf(mona), name: 'Sara', kids: '3' }, 'Both');
  expect(reply).toMatchObject({ adults: '2', kids: '5' });
});

test.each([
  ['only he comes', {}, named('Salma', { status: 'no' })],
  ['only she comes', { status: 'no' }, named('Salma')],
  ['she is in it already', { name: 'Omar & Salma' }, named('Salma')],
  ['they are too many', { adults: 30 }, named('Salma', alone)],
] as const)('one reply can’t be for both if %s', (_why, saved, form) => {
  expect(addToReply({ ...omar, ...saved }, form, 'Both')).toBeNull();
});

// The name has 41 letters. It is dropped, but Salma is still counted.
test('a reply whose names would be too long keeps the first one', () => {
  expect(addToReply(omar, named('Salma'), 'O'.repeat(41))).toMatchObject({
    name: 'Omar',
    adults: '3',
  });
});

test('who replies in place of another guest gets a face of their own, unless they chose one', () => {
  const event = evening({ guests: [host, omar], myGuestId: omar.id });
  const replaced = (form: ReplyForm) => replaceReply(omar, form, event).avatarId;
  // The form still carries Omar's face 4, which counts as not chosen; face 33 differs and is kept.
  expect(replaced(named('Salma'))).not.toBe(omar.avatarId);
  expect(replaced({ ...BLANK_REPLY, name: 'Salma', avatarId: 33 })).toBe(33);
});
