/*
 * Checks how replies become players for games on one phone: which names a reply yields, which
 * faces they get, and how namesakes are numbered. The guests are built from names alone, and their
 * order gives the order of the players.
 */
import { FEMININE_FACES } from '@/contracts/avatars';
import { playersAmong } from '@/contracts/guest';
import { guest } from '@/gatherings/test-gatherings';

import { peopleAmong } from './people-among';

const guestsNamed = (...names: string[]) => names.map((name, place) => guest(place + 1, { name }));
const named = (...names: string[]) => peopleAmong(guestsNamed(...names)).map(({ name }) => name);

// A name after the first is kept if it is a known one, so “the kids” and “1” drop out. With one
// adult left, the reply keeps its whole text, as in “Lina + 1”.
test.each([
  ['كريم وهدى', ['كريم', 'هدى']],
  ['كريم و هُدى', ['كريم', 'هُدى']],
  ['سامر وراما', ['سامر', 'راما']],
  ['أبو وليد وأم وليد', ['أبو وليد', 'أم وليد']],
  ['أبو وليد الخطيب وأم وليد الخطيب', ['أبو وليد الخطيب', 'أم وليد الخطيب']],
  ['Abu Karim, Huda und Sara', ['Abu Karim', 'Huda', 'Sara']],
  ['José AND Huda Khatib', ['José', 'Huda Khatib']],
  ['Maryam & Jean-Pierre', ['Maryam', 'Jean-Pierre']],
  ['كريم وهدى والأولاد', ['كريم', 'هدى']],
  ['منى والأولاد', ['منى والأولاد']],
  ['Lina + 1', ['Lina + 1']],
  ['محمد ونوس', ['محمد ونوس']],
  ['محمد وليد', ['محمد وليد']],
  ['أم وسيم', ['أم وسيم']],
  ['Huda’s mom', ['Huda’s mom']],
  ['🌸', ['🌸']],
  ['&', ['&']],
])('of the reply of “%s”, these can play: %j', (reply, names) => {
  expect(named(reply)).toEqual(names);
});

test('the first person of a reply has its face, and the others have free ones that suit them', () => {
  const guests = guestsNamed('كريم وهدى', 'Karim & Huda', 'هدى');
  const people = peopleAmong(guests);
  const faces = people.map(({ avatarId }) => avatarId);
  // Two couples and a single guest make five players, so places 0, 2 and 4 hold the first person
  // of each reply.
  expect([faces[0], faces[2], faces[4]]).toEqual(guests.map(({ avatarId }) => avatarId));
  expect(new Set(faces).size).toBe(5);
  expect(FEMININE_FACES).toEqual(expect.arrayContaining([faces[1], faces[3]]));
});

// The single هدى comes after the couple but is numbered before it, so the 2 goes to the one in the
// couple.
test('who has replied alone keeps the name by which the evening knows them', () => {
  const guests = guestsNamed('كريم وهدى', 'هدى', 'محمد', 'محمد');
  expect(peopleAmong(guests).map(({ name }) => name)).toEqual([
    'كريم',
    'هدى 2',
    'هدى',
    'محمد',
    'محمد 2',
  ]);
  // The couple is one player in the first list and two in the second, hence the different slices.
  expect(playersAmong(guests).slice(1)).toEqual(peopleAmong(guests).slice(2));
});
