/*
 * Renders the join page and plays through pasting, typing, leaving and a missing service. `open`
 * renders it, `submit` types a text and sends it off, and `answer` builds the response that the
 * mocked `httpFetch` gives. The page's callbacks are shared mocks in `calls`, cleared before each
 * test, so the expectations tell whether a text led to the table, to another page or to an error.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { WEB_HOSTS } from '@/contracts/web-hosts';
import { pastedText } from '@/platform/clipboard';
import { httpFetch } from '@/platform/http';
import { onLink } from '@/platform/links';

import { JoinTable } from './JoinTable';

jest.mock('@/platform/clipboard', () => ({ pastedText: jest.fn() }));

const CODE = 'A1B2C3D4E5F6';
const calls = { onJoin: jest.fn(), onBack: jest.fn() };
const open = (endpoint = 'https://lumora.test') =>
  render(<JoinTable endpoint={endpoint} lang="en" {...calls} />);
/**
 * The body is the same for every status, because `checkTableCode` goes by the status alone.
 */
const answer = (status: number) =>
  ({ ok: status === 200, status, text: async () => '{}' }) as Awaited<ReturnType<typeof httpFetch>>;
/**
 * The asynchronous `act` lets the page go on after its awaited request, so the state it sets then
 * is rendered before the test looks at it.
 */
const submit = async (text: string) => {
  fireEvent.changeText(screen.getByTestId('join-code'), text);
  await act(async () => fireEvent(screen.getByTestId('join-code'), 'submitEditing'));
};

// This forgets earlier calls but keeps the mocked answers, so a test that reaches the service has
// to set its own.
beforeEach(() => jest.clearAllMocks());

test('a pasted link leads straight to the table', async () => {
  jest.mocked(pastedText).mockResolvedValue(` https://lumora.test/en/game/${CODE} `);
  // 401 still means that the table exists, so the page may open it.
  jest.mocked(httpFetch).mockResolvedValue(answer(401));
  open();
  await act(async () => fireEvent.press(screen.getByTestId('join-paste')));
  expect(calls.onJoin).toHaveBeenCalledWith(CODE);
});

test('an invitation to a gathering can be pasted here, too', async () => {
  const followed = jest.fn();
  const stop = onLink(followed);
  open();
  // The listener is expected to get the whole sentence, not just the address in it.
  const invitation = `See you on Thursday: https://${WEB_HOSTS[0]}/s/ABCD2345`;
  await submit(invitation);
  expect(followed).toHaveBeenCalledWith(invitation);
  expect(screen.queryByTestId('join-error')).toBeNull();
  stop();
});

test('an error about the code stays until the player types again', async () => {
  jest.mocked(httpFetch).mockResolvedValue(answer(404));
  open();
  // Four characters are too few for a code, so this error comes without a request.
  await submit('A1B2');
  screen.getByText(/^That's not a table code\. .* starting [\w.]+\/game\.$/);
  await submit(CODE);
  screen.getByText("There's no table with this code. Check it with whoever sent it.");
  // The text is the same as before: the edit itself clears the error, not a difference in the
  // text.
  fireEvent.changeText(screen.getByTestId('join-code'), CODE);
  expect(screen.queryByTestId('join-error')).toBeNull();
  expect(calls.onJoin).not.toHaveBeenCalled();
});

test('an answer that comes after the player went back opens nothing', async () => {
  // The promise hands its `resolve` to `arrive`, so the test decides when the service answers.
  let arrive: (response: ReturnType<typeof answer>) => void = () => undefined;
  jest.mocked(httpFetch).mockReturnValue(new Promise((resolve) => (arrive = resolve)));
  open();
  await submit(CODE);
  fireEvent.press(screen.getByTestId('join-back'));
  // The check got number 1 and leaving raised the count to 2, so the late 200 no longer matches
  // and is dropped.
  await act(async () => arrive(answer(200)));
  expect(calls.onBack).toHaveBeenCalled();
  expect(calls.onJoin).not.toHaveBeenCalled();
});

test('a build without a service says so', async () => {
  open('');
  // The code has to be a valid one: a bad code would be reported as such before the page looks at
  // the endpoint.
  await submit(CODE);
  screen.getByText("Online play isn't available in this build.");
});
