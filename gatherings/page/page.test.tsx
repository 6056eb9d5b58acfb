/*
 * Renders the host's edit form, the invitation block and the saved reply in English, and checks
 * what they show and what they pass to their callbacks. The parts get their data through props, so
 * no service or hub is needed. Buttons and fields are found by the same copy that the app shows,
 * so a change of wording does not break these lookups.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { useState } from 'react';

import type { Gathering } from '@/contracts/gathering';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { placeCopy } from '@/gatherings/place/copy';
import { editDraft } from '@/gatherings/rules/edit';
import { evening, guest } from '@/gatherings/test-gatherings';
import { copy } from '@/words/app/copy';

import { InviteBlock } from './InviteBlock';
import { NuvraEdit } from './NuvraEdit';
import { SavedReply } from './ReplyPanel';

// Jest moves these calls above the imports, so the parts already load with the replaced modules.
jest.mock('@/platform/has-keyboard', () => ({ hasKeyboard: true }));
// The date picker is a dialog of the phone, which tests do not have.
jest.mock('@/gatherings/kit/DatePicker', () => ({ DatePicker: () => null }));

/**
 * `edit` stands last, so the words of the form stay apart from those of the invitation.
 */
const words = { ...hostPageCopy.en, edit: nuvraPageCopy.en };
const button = (name: string) => screen.getByRole('button', { name });
const tap = (name: string) => fireEvent.press(button(name));

describe('the form of the host', () => {
  // Far in the future, so that the real clock does not overtake the evening.
  const startsAt = '2099-03-12T17:00:00.000Z';
  const online = evening({ placeKind: 'online', startsAt });
  type FormProps = { event?: Gathering; onSave: () => Promise<boolean>; onClose?: () => void };
  // `NuvraEdit` does not keep the draft itself: it reports each change through `onEdit`. This
  // wrapper holds the draft in state, as a parent has to, otherwise typed text would never come
  // back to the form.
  function Form({ event = online, onSave, onClose = jest.fn() }: FormProps) {
    const [draft, setDraft] = useState(() => editDraft(event));
    const callbacks = { onSave, onClose, onEdit: setDraft };
    return <NuvraEdit busy={false} draft={draft} event={event} lang="en" {...callbacks} />;
  }

  test('sends nothing until everything is right, and then only what changed', async () => {
    // The save fails here, which lets the end of the test check that the form then stays open.
    const onSave = jest.fn(async () => false);
    const onClose = jest.fn();
    render(<Form onClose={onClose} onSave={onSave} />);
    // Nothing differs from the gathering yet, so there is nothing to save.
    expect(button(words.edit.save)).toBeDisabled();

    const name = screen.getByLabelText(words.edit.nameLabel);
    // A name of one space is a change, so the button can be pressed, but it is not a valid name.
    // The press must show the problem instead of saving.
    fireEvent.changeText(name, ' ');
    await userEvent.press(button(words.edit.save));
    expect(screen.getByText(words.edit.problemName)).toBeOnTheScreen();
    expect(onSave).not.toHaveBeenCalled();

    fireEvent.changeText(name, 'Trix');
    expect(screen.queryByText(words.edit.problemName)).toBeNull();
    await userEvent.press(button(words.edit.save));
    // The patch holds the name alone: fields that the host has not touched must not be sent.
    expect(onSave).toHaveBeenCalledWith({ name: 'Trix' });
    expect(onClose).not.toHaveBeenCalled();
  });

  test('the Enter key saves a new address, but no new city while the old address stands below it', async () => {
    const onSave = jest.fn(async () => true);
    // At home there is an address below the city. The online gathering further down has none, so
    // there Enter in the city field may save at once.
    const atHome = evening({ placeKind: 'home', startsAt, address: 'Old street' });
    const type = async (label: string, text: string) => {
      fireEvent.changeText(screen.getByLabelText(label), text);
      // The asynchronous `act` lets the save that Enter starts settle before the next expectation.
      await act(async () => fireEvent(screen.getByLabelText(label), 'submitEditing'));
    };
    const { unmount } = render(<Form event={atHome} onSave={onSave} />);
    // The old street would be saved with the new city, so Enter must wait for the address. The
    // next step then sends both together.
    await type(copy.en.city, 'Aleppo');
    expect(onSave).not.toHaveBeenCalled();
    await type(placeCopy.en.address, 'New street');
    const place = expect.objectContaining({ address: 'New street' });
    expect(onSave).toHaveBeenCalledWith(expect.objectContaining({ city: 'Aleppo', place }));

    unmount();
    render(<Form onSave={onSave} />);
    await type(copy.en.city, 'Berlin');
    // One call came from the address at home and the second from the city of the online gathering.
    // The mock is shared, so the count goes on across both forms.
    expect(onSave).toHaveBeenCalledTimes(2);
  });

  test('a known city sets the time zone, and an unknown one keeps it', async () => {
    render(<Form onSave={async () => true} />);
    expect(screen.getByText('Amman')).toBeOnTheScreen();
    // Capitals must not matter when the city is looked up.
    fireEvent.changeText(screen.getByLabelText(copy.en.city), 'BERLIN');
    expect(screen.getByText('Berlin')).toBeOnTheScreen();
    // The zone stays at Berlin, the last one found, and does not fall back to Amman, with which
    // the form began.
    fireEvent.changeText(screen.getByLabelText(copy.en.city), 'Springfield');
    expect(screen.getByText('Berlin')).toBeOnTheScreen();
  });
});

test('the form of the host names the time zone as on the chosen day', () => {
  // Both dates are 20:00 in Zurich: 19:00 UTC in January is one hour behind, 18:00 UTC in July
  // two. Only the season differs, so the name must follow the day of the gathering and not today's
  // date.
  const form = (startsAt: string) => {
    const event = evening({ startsAt, timezone: 'Europe/Zurich' });
    const nothing = { onSave: async () => true, onClose: jest.fn(), onEdit: jest.fn() };
    return <NuvraEdit busy={false} draft={editDraft(event)} event={event} lang="en" {...nothing} />;
  };
  render(form('2099-01-15T19:00Z'));
  expect(screen.getByText('Central European Standard Time')).toBeOnTheScreen();
  screen.rerender(form('2099-07-15T18:00Z'));
  expect(screen.getByText('Central European Summer Time')).toBeOnTheScreen();
});

describe('the invitation', () => {
  const block = (onCopy: () => Promise<boolean>, folded = false) => (
    <InviteBlock
      busy={false}
      card={null}
      folded={folded}
      justCreated={false}
      lang="en"
      onCopy={onCopy}
      onOpenCard={jest.fn()}
      onPreview={jest.fn()}
      onSend={jest.fn()}
      previewLabel={copy.en.seeInvite}
      readyLine={copy.en.ready}
    />
  );

  // The label lasts 2500 ms, counted from the last copy. The second copy comes at 2000 ms, so a
  // timer left over from the first would end the label after 500 ms more. It must still be there
  // after 2499 ms and be gone one millisecond later.
  test('says "Copied" until a while after the last copy', async () => {
    jest.useFakeTimers();
    const onCopy = jest.fn(async () => true);
    render(block(onCopy));
    const pass = (milliseconds: number) =>
      act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));
    const copyAt = async (label: string) => {
      tap(label);
      // Advances no time, but lets the promise of `onCopy` settle, after which the label can
      // change.
      await pass(0);
    };
    await copyAt(words.copyLink);
    await pass(2000);
    await copyAt(words.copied);
    await pass(2499);
    expect(button(words.copied)).toBeOnTheScreen();
    await pass(1);
    // A copy that fails must not be reported as done, so the label stays as it was.
    onCopy.mockResolvedValueOnce(false);
    await copyAt(words.copyLink);
    expect(button(words.copyLink)).toBeOnTheScreen();
    jest.useRealTimers();
  });

  test('is a single row once the evening has begun, and stays open after a tap', () => {
    const { rerender } = render(block(jest.fn(), true));
    expect(screen.queryByRole('button', { name: words.send })).toBeNull();
    tap(words.inviteTitle);
    // The block is drawn again with `folded` still true, as happens when the page updates. What
    // the user has opened must not close because of that.
    rerender(block(jest.fn(), true));
    expect(button(words.send)).toBeOnTheScreen();
  });
});

test('a saved reply says whose it is, and for how many people, unless they are not coming', () => {
  const reply = guest(2, { name: 'Omar', status: 'maybe', adults: 3 });
  render(<SavedReply lang="en" reply={reply} />);
  expect(screen.getByText('Omar · 3 people')).toBeOnTheScreen();
  // The reply still has three adults, but a number of people means nothing for somebody who stays
  // away.
  screen.rerender(<SavedReply lang="en" reply={{ ...reply, status: 'no' }} />);
  expect(screen.getByText('Omar')).toBeOnTheScreen();
});
