/*
 * Runs the whole section, with its board, form and dialogs, against a mocked connection. A test
 * sets what the service answers, acts as the user or triggers a refresh, and then checks both the
 * screen and the arguments that reached the service. One mock function stands behind reads and
 * changes alike, so an answer holds for all calls until the next one is set.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import type { BringItem, BringList } from '@/contracts/bring';
import { runRefresh } from '@/packages/ui/refresh';

import { BringSection } from './BringSection';
import { ItemArt } from './ItemArt';

/**
 * Jest moves jest.mock calls above the imports and lets their factories use outer variables whose
 * names begin with "mock". This one is read only once connection is called, when it already has
 * its value.
 */
const mockBring = jest.fn();
jest.mock('@/account/gatherings/connection', () => ({
  connection: async () => ({ bring: mockBring }),
}));

// Draws nothing, but records its calls, from which the last test learns which items were drawn.
jest.mock('./ItemArt', () => ({ ItemArt: jest.fn(() => null) }));

const guest = { id: 'guest', name: 'Rana', avatarId: 3, color: 'mint' } as const;
/**
 * The label doubles as the id, so tests can expect 'juice' or 'Tea' where the service gets an
 * item's id.
 */
const item = (label: string, more: Partial<BringItem>): BringItem => ({
  id: label,
  label,
  appearance: 'tea',
  icon: 'coffee',
  photoUrl: null,
  mode: 'single',
  addedByGuestId: null,
  mine: false,
  claimants: [],
  ...more,
});

/**
 * Changes such as 'claim' or 'add' get this same list as their answer, so a test must put the
 * result of a change into the list itself.
 */
const answer = (list: Partial<BringList>) =>
  mockBring.mockResolvedValue({
    items: [],
    canAdd: true,
    canClaim: true,
    isHost: false,
    closed: false,
    ...list,
  });

/**
 * Builds a new element with a new suggestFor object on each call, so a rerender with it is a real
 * one for React.
 */
const section = () => (
  <BringSection
    asGuest={false}
    canAccept
    code="ABCDEFGH"
    lang="en"
    revisionKey=""
    suggestFor={{ template: 'nuvra', people: 6 }}
  />
);
const show = () => render(section());

/** Also waits for the service's answer. */
async function press(button: Parameters<typeof fireEvent.press>[0]) {
  await fireEvent.press(button);
  // A timer fires only after the promise callbacks that are already waiting, and act applies the
  // state changes they cause.
  await act(async () => new Promise((resolve) => setTimeout(resolve)));
}

// Drops the answer as well as the recorded calls, so a test cannot pass on the list of the one
// before.
afterEach(() => mockBring.mockReset());

test('a guest can claim a free item, and can cancel their claim even once the list is closed', async () => {
  // Three cases: a single item that someone else has taken, an open item that takes more than one
  // person, and an item that the user has promised.
  const items = [
    item('tea', { claimants: [guest] }),
    item('juice', { mode: 'open', claimants: [guest] }),
    item('cake', { mine: true, claimants: [guest] }),
  ];
  answer({ items });
  await show();
  await screen.findByText('Taken');
  // The cake offers to cancel instead, so just two buttons have this name, in the order of the
  // list.
  const [taken, open] = screen.getAllByRole('button', { name: 'I’ll bring it' });
  expect(taken).toBeDisabled();
  await press(open!);
  expect(mockBring).toHaveBeenLastCalledWith('ABCDEFGH', 'claim', undefined, 'juice');
  expect(screen.queryByText('Suggest for me')).toBeNull();

  // The answer to the cancelling itself brings the closed list. The cake is still marked as the
  // user's there, so the button must remain.
  answer({ items, closed: true, canClaim: false, canAdd: false });
  await press(screen.getByRole('button', { name: 'Cancel my claim' }));
  screen.getByText(/You can still cancel your claim/);
  expect(screen.getByRole('button', { name: 'Cancel my claim' })).toBeEnabled();
  expect(screen.queryByRole('button', { name: 'Add an item' })).toBeNull();
});

test('the host adds an item, adds a suggested one, and removes an item after confirming', async () => {
  answer({ isHost: true, items: [item('Tea', {})] });
  await show();
  await press(await screen.findByRole('button', { name: 'Add an item' }));
  expect(screen.getByRole('button', { name: 'Add to the list' })).toBeDisabled();
  await fireEvent.changeText(screen.getByLabelText('What does the gathering need?'), 'Red juice');
  await press(screen.getByRole('button', { name: 'Add to the list' }));
  // Typing the label alone has also chosen the matching picture. The mode is the one the form
  // starts with.
  const juice = { label: 'Red juice', mode: 'single', icon: 'juice', appearance: 'juice' };
  expect(mockBring).toHaveBeenLastCalledWith(
    'ABCDEFGH',
    'add',
    expect.objectContaining(juice),
    expect.any(String),
  );

  // The mocked list does not contain the juice, so the form can only have closed because onAdd
  // reported success.
  expect(screen.queryByText('Add to the list')).toBeNull();

  await press(screen.getByRole('button', { name: 'Add Mixed nuts, For 6 people: 500 g' }));
  expect(mockBring.mock.lastCall?.[2]).toMatchObject({ label: 'Mixed nuts', appearance: 'nuts' });
  expect(screen.queryByText('+ Tea')).toBeNull();

  await press(screen.getByRole('button', { name: 'Remove item' }));
  await press(screen.getByRole('button', { name: 'Yes, remove it' }));
  expect(mockBring).toHaveBeenLastCalledWith('ABCDEFGH', 'remove', undefined, 'Tea');
});

test('before an item is removed, the host reads who brings it, also who has only just promised it', async () => {
  const read = (...names: string[]) => {
    // Each claimant gets an own id from the index; the spread alone would give them all the id
    // 'guest'.
    const claimants = names.map((name, id) => ({ ...guest, name, id: String(id) }));
    answer({ isHost: true, items: [item('Rice', { mode: 'open', claimants })] });
  };
  read();
  await show();
  await press(await screen.findByRole('button', { name: 'Remove item' }));
  expect(screen.queryByText(/^Promised by/)).toBeNull();
  // The dialog is still open here. It looks its item up in the latest list by id, so Omar must
  // appear without reopening it.
  read('Omar');
  await act(runRefresh);
  screen.getByText('Promised by Omar');
  // Three names are written out and the rest counted: 150 - 3 = 147.
  read(...Array.from({ length: 150 }, (_, number) => `Guest ${number}`));
  await act(runRefresh);
  screen.getByText(/^Promised by Guest 0 · Guest 1 · Guest 2 · .\+147.$/);
});

test('an item whose answer was lost leaves the form once the list shows it', async () => {
  answer({});
  await show();
  await press(await screen.findByRole('button', { name: 'Add an item' }));
  await fireEvent.changeText(screen.getByLabelText('What does the gathering need?'), 'Olives');
  mockBring.mockRejectedValue(new Error('offline'));
  await press(screen.getByRole('button', { name: 'Add to the list' }));
  // Searches by action because reads of the list may have followed the failed 'add'. The fourth
  // argument is the id made by the form.
  const [, , , id] = mockBring.mock.calls.find(([, action]) => action === 'add')!;
  expect(screen.getByLabelText('What does the gathering need?')).toHaveProp('value', 'Olives');

  // The service did store the item, under the id that the form had sent, so the refresh alone must
  // close the form.
  answer({ items: [item('Olives', { id, appearance: 'other' })] });
  await act(runRefresh);
  expect(screen.queryByText('Add to the list')).toBeNull();
  await press(screen.getByRole('button', { name: 'Add an item' }));
  await fireEvent.changeText(screen.getByLabelText('What does the gathering need?'), 'Figs');
  await press(screen.getByRole('button', { name: 'Add to the list' }));
  expect(mockBring.mock.lastCall?.[3]).not.toBe(id);
});

test('text typed after a lost answer stays in the form, and the next item does not replace the first', async () => {
  answer({});
  await show();
  // A function, so that the field is looked up anew each time. It throws when the form is closed,
  // which makes each use a check that it is open.
  const label = () => screen.getByLabelText('What does the gathering need?');
  await press(await screen.findByRole('button', { name: 'Add an item' }));
  await fireEvent.changeText(label(), 'Olives');
  mockBring.mockRejectedValue(new Error('offline'));
  await press(screen.getByRole('button', { name: 'Add to the list' }));
  const [, , , id] = mockBring.mock.calls.find(([, action]) => action === 'add')!;
  // A space is enough to make the form differ from what was sent, so the refresh must not clear it
  // while the user is typing.
  await fireEvent.changeText(label(), 'Olives ');
  answer({ items: [item('Olives', { id, appearance: 'other' })] });
  await act(runRefresh);
  await fireEvent.changeText(label(), 'Olives and figs');

  // Closing is the moment when the form gives up the id of the listed olives, so that the bread is
  // sent under another.
  await press(screen.getByRole('button', { name: 'Cancel' }));
  await press(screen.getByRole('button', { name: 'Add an item' }));
  await fireEvent.changeText(label(), 'Bread');
  await press(screen.getByRole('button', { name: 'Add to the list' }));
  expect(mockBring.mock.lastCall?.slice(1, 3)).toMatchObject(['add', { label: 'Bread' }]);
  expect(mockBring.mock.lastCall?.[3]).not.toBe(id);
});

test('of a long list, only the items that have changed are drawn again', async () => {
  // Each answer consists of new objects, down to the copied claimant. An item therefore has to be
  // recognized as unchanged by its content.
  const read = (bringers: (typeof guest)[]) =>
    answer({
      items: [
        item('tea', {}),
        item('juice', { claimants: [{ ...guest }] }),
        item('cake', { claimants: bringers }),
      ],
    });
  read([]);
  await show();
  await screen.findByText('cake');
  // Forgets the first drawing but keeps the mock's behavior, so only later drawings count.
  const drawn = jest.mocked(ItemArt).mockClear();
  read([]);
  await act(runRefresh);
  screen.rerender(section());
  expect(drawn).not.toHaveBeenCalled();

  read([guest]);
  await act(runRefresh);
  // Arrays must match in length here, so a second drawn item would fail the test.
  expect(drawn.mock.calls).toMatchObject([[{ item: { id: 'cake' } }]]);
});
