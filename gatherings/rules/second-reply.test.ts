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

test.each([
  ['alone', {}, alone, { adults: '3', kids: '3' }],
  ['with a child', {}, { adults: '1', kids: '1' }, { adults: '3', kids: '4' }],
  ['whose number nobody has typed', {}, {}, { adults: '3', kids: '3' }],
  ['who brings her husband', {}, { name: 'Salma & Adam' }, { adults: '4', kids: '3' }],
  [
    'who brings kids as he does',
    { name: 'Omar & kids' },
    { name: 'Salma & kids' },
    { adults: '3', kids: '6' },
  ],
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

test.each([
  ['منى والأولاد', 'سارة والأولاد', {}, [2, 4]],
  ['منى والأولاد', 'سارة وولادها', { kids: '3' }, [2, 5]],
  ['منى وأطفالها', 'سارة وبناتها', { kids: '1' }, [2, 3]],
  ['عائلة منى', 'سارة وعيلتها', {}, [2, 4]],
  ['Mona & kids', 'Sara and the children', {}, [2, 4]],
  ['Mona en de kinderen', 'Sara met haar gezin', {}, [2, 4]],
  ['Mona und die Kinder', 'Familie Sara', {}, [2, 4]],
  ['Mona et les enfants', 'Sara et sa famille', {}, [2, 4]],
  // Only one of them speaks of children, who may be those of both.
  ['منى والأولاد', 'سارة', {}, [2, 2]],
  ['منى والأولاد', 'سارة وخالد', {}, [3, 2]],
  ['خالد', 'سارة والأولاد', {}, [2, 2]],
  // Family names that look like "and" with a word, or hold a word for children.
  ['منى واكيم', 'سارة واكيم', {}, [2, 2]],
  ['منى بولاد', 'سارة بولاد', {}, [2, 2]],
  ['Mona Kinderman', 'Sara Kinderman', {}, [2, 2]],
] as const)(
  'after %s with two children, %s leaves the numbers or types %j: they are %j',
  (first, second, typed, [adults, kids]) => {
    const saved = { ...omar, name: first, adults: 1, kids: 2 };
    const reply = addToReply(saved, { ...formOf(saved), name: second, ...typed }, 'Both');
    expect(reply).toMatchObject({ adults: String(adults), kids: String(kids) });
  },
);

test.each([
  ['only he comes', {}, named('Salma', { status: 'no' })],
  ['only she comes', { status: 'no' }, named('Salma')],
  ['she is in it already', { name: 'Omar & Salma' }, named('Salma')],
  ['they are too many', { adults: 30 }, named('Salma', alone)],
] as const)('one reply can’t be for both if %s', (_why, saved, form) => {
  expect(addToReply({ ...omar, ...saved }, form, 'Both')).toBeNull();
});

test('a reply whose names would be too long keeps the first one', () => {
  expect(addToReply(omar, named('Salma'), 'O'.repeat(41))).toMatchObject({
    name: 'Omar',
    adults: '3',
  });
});

test('who replies in place of another guest gets a face of their own, unless they chose one', () => {
  const event = evening({ guests: [host, omar], myGuestId: omar.id });
  const replaced = (form: ReplyForm) => replaceReply(omar, form, event).avatarId;
  expect(replaced(named('Salma'))).not.toBe(omar.avatarId);
  expect(replaced({ ...BLANK_REPLY, name: 'Salma', avatarId: 33 })).toBe(33);
});
