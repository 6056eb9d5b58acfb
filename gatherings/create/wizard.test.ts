/*
 * Runs the create wizard against a store in memory and fake time, and checks what it shows, stores
 * and sends. Tests usually open a wizard through `opened`, change it, move the clock past the
 * autosave delay and then read the store. Opening a second wizard on the same store stands for a
 * restarted app or another browser page. The request ID matters most here, because it ties
 * repeated sends of one draft together.
 */
import { MemoryStore } from '@/platform/memory-store';

import type { GatheringDraft } from './draft';
import { DraftStore } from './draft-store';
import { decodeDraft } from './stored-draft';
import { CreateWizard } from './wizard';

/**
 * Months count from zero, so this is noon on 1 June in the zone of the machine that runs the
 * tests.
 */
const NOW = new Date(2026, 5, 1, 12, 0).getTime();
const KEY = 'create-draft.v1.device';

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

/**
 * Lets waiting promises finish without moving the clock, so a pending autosave stays pending.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);

async function opened(store = new MemoryStore()) {
  const wizard = new CreateWizard(KEY, new DraftStore(async () => store), 'Rana');
  const close = wizard.open();
  await settle();
  // Decodes the stored text afresh on each call, so it shows what a reopened wizard would find and
  // not what this one holds in memory.
  const kept = () => decodeDraft(store.entries.get(KEY) ?? null, Date.now());
  return { wizard, close, store, kept };
}

async function readyToSend() {
  const found = await opened();
  found.wizard.edit({ name: 'Thursday', city: 'Amman' });
  found.wizard.next();
  found.wizard.next();
  // `next` stays on a step that has problems, so this makes sure the name and city were enough to
  // reach the last one.
  expect(found.wizard.snapshot().step).toBe(3);
  return found;
}

test('a draft is kept and opens again, until the host starts over', async () => {
  const { wizard, close, store, kept } = await opened();
  // Opening also schedules a save, but a draft the host has not touched is not written.
  await jest.advanceTimersByTimeAsync(1000);
  expect(store.entries.size).toBe(0);
  wizard.edit({ name: 'Thursday' });
  wizard.next();
  // The save is due 400 ms after the last change, so nothing may be stored at 399.
  await jest.advanceTimersByTimeAsync(399);
  expect(store.entries.size).toBe(0);
  await jest.advanceTimersByTimeAsync(1);
  expect(kept()).toMatchObject({ step: 2, draft: { name: 'Thursday', hostName: 'Rana' } });
  wizard.edit({ city: 'Amman' });
  // The city is still waiting for its autosave; closing has to write it at once.
  close();
  await settle();

  const again = await opened(store);
  expect(again.wizard.snapshot()).toMatchObject({
    step: 2,
    restored: true,
    draft: { name: 'Thursday', city: 'Amman' },
  });
  again.wizard.startOver();
  await jest.advanceTimersByTimeAsync(1000);
  expect(again.wizard.snapshot()).toMatchObject({ step: 1, restored: false, draft: { name: '' } });
  expect(store.entries.get(KEY)).toBe('');
});

test('a created gathering leaves no draft, even if the wizard was closed before the answer', async () => {
  const { wizard, close, store } = await readyToSend();
  let answer = (_created: boolean) => {};
  // `send` calls `create` before its first await, so `answer` is already the promise's own resolve
  // when the wizard closes.
  const sending = wizard.send(() => new Promise((resolve) => (answer = resolve)));
  close();
  answer(true);
  await sending;
  await jest.advanceTimersByTimeAsync(1000);
  expect(store.entries.get(KEY)).toBe('');
});

test('a draft that is sent again keeps its request id, even if it was changed or the app restarted', async () => {
  const { wizard, close, store } = await readyToSend();
  const sent: GatheringDraft[] = [];
  // Answers false, as for a gathering that was not created, so the draft is kept and can be sent
  // again.
  const send = async (draft: GatheringDraft) => (sent.push(draft), false);
  await wizard.send(send);
  wizard.edit({ name: 'Friday' });
  close();
  await settle();
  const again = (await opened(store)).wizard;
  await again.send(send);
  const { requestId } = sent[0]!;
  expect(requestId).toBeDefined();
  expect(sent).toMatchObject([
    { name: 'Thursday', requestId },
    { name: 'Friday', requestId, changed: true },
  ]);

  // A host who edits a reopened draft may be planning another evening, so it gets a new id.
  close();
  const later = (await opened(store)).wizard;
  // This wizard has not sent the draft itself, so its first edit drops the stored ID and the
  // `changed` mark.
  later.edit({ name: 'Saturday' });
  await later.send(send);
  expect(sent[2]!.requestId).not.toBe(requestId);
  expect(sent[2]!.changed).toBeUndefined();
});

test('two pages of a browser that send the same draft create only one gathering', async () => {
  const { wizard, store } = await readyToSend();
  // The autosave stores the request ID with the draft, and the other page must read it before
  // either sends.
  await jest.advanceTimersByTimeAsync(1000);
  const other = (await opened(store)).wizard;
  const sent: (string | undefined)[] = [];
  const send = async ({ requestId }: { requestId?: string }) => (sent.push(requestId), false);
  await Promise.all([wizard.send(send), other.send(send)]);
  // The first entry must be a string, so two missing IDs would not pass as equal.
  expect(sent).toEqual([expect.any(String), sent[0]]);
});

test('a draft stays as it was if its gathering could not be created', async () => {
  const { wizard, kept } = await readyToSend();
  await wizard.send(async () => false);
  await jest.advanceTimersByTimeAsync(1000);
  expect(wizard.snapshot()).toMatchObject({ step: 3, problems: [] });
  expect(kept()).toMatchObject({ step: 3, draft: { name: 'Thursday' } });
});

test('a draft whose start has passed is not sent, and takes the host back to the date', async () => {
  const { wizard } = await readyToSend();
  const create = jest.fn();
  jest.setSystemTime(NOW + 3 * 24 * 3_600_000);
  await wizard.send(create);
  expect(create).not.toHaveBeenCalled();
  expect(wizard.snapshot()).toMatchObject({ step: 2, problems: ['date'] });
  // Any edit clears the shown problems, even one that leaves the date alone; the next check finds
  // them again.
  wizard.edit({ city: 'Berlin' });
  expect(wizard.snapshot().problems).toEqual([]);
});

test('the wizard works even if the device cannot store drafts', async () => {
  const store = new MemoryStore();
  store.failure = new Error('locked');
  const { wizard } = await opened(store);
  wizard.edit({ name: 'Thursday' });
  await jest.advanceTimersByTimeAsync(1000);
  expect(wizard.snapshot()).toMatchObject({ loaded: true, restored: false });
  store.failure = null;
  // A failed write is not repeated by itself, but the draft is still in memory, so a later save
  // stores it whole.
  wizard.save();
  await settle();
  expect(store.entries.get(KEY)).toContain('Thursday');
});
