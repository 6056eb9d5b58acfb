/*
 * Checks which source wins for each field of the reply form: what was typed, the saved reply, the
 * account or this phone's profile. The tests open a page with `startHub`, then change the user
 * through `setFrame` or the sign-in through `identity`, and read `hub.snapshot().form`.
 * `openEarly` opens the page before the account is known, and `type` leaves a typed form behind
 * and returns functions that play the service and the sign-in. What was typed mostly outlives a
 * late account or a new reading, but gives way to a reply that the account already has, and is
 * gone when somebody else may be using the page.
 */
import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import { suggestFace } from '@/contracts/avatars';
import { PageActions } from '@/gatherings/page/page-actions';
import { entryOf, guest, host } from '@/gatherings/test-gatherings';

import type { GatheringsHub, HubFrame } from './hub';
import { code, mine, startHub } from './test-hub';

/**
 * Name and face differ from the phone's profile, Omar with avatar 4, so the form shows which of
 * the two it was filled from.
 */
const rana = { email: 'rana@example.com', name: 'Rana', avatarId: 9 };
const unnamed = { email: 'new@example.com', name: null, avatarId: null };

describe('a signed-in guest whose account is answered after the gathering', () => {
  const known = { ready: true, account: rana, name: 'Omar', face: 3 };

  async function openEarly(event = mine) {
    const started = startHub({ get: async () => event });
    const { hub, frame } = started;
    // Writes into the shared `frame`, so that later calls of `onNavigate`, which copy it, still
    // carry the same user.
    const meet = (me: HubFrame['me']) => hub.setFrame(Object.assign(frame, { me }));
    meet({ ...known, ready: false, account: null });
    hub.mount(null);
    await flushPromises();
    await hub.open(code);
    return { ...started, meet };
  }

  test('gets their name and face beside what they have typed meanwhile', async () => {
    const { hub, meet } = await openEarly();
    // While `ready` is false the form stays without a name, although the phone's profile already
    // has one.
    expect(hub.snapshot().form).toMatchObject({ name: '', avatarId: 1 });
    hub.replyEditor.type({ status: 'maybe', adults: '2' });
    meet(known);
    const own = { name: 'Rana', avatarId: 9, status: 'maybe', adults: '2' };
    expect(hub.snapshot()).toMatchObject({ form: own, faceChosen: true });

    const other = await openEarly();
    other.hub.replyEditor.type({ name: 'Rana and Omar', avatarId: 4 });
    other.meet(known);
    // The typed name stays, but avatar 4 gives way to the account's 9: `type` does not set
    // `faceChosen`, as `chooseFace` does, so the face counts as merely suggested.
    expect(other.hub.snapshot().form).toMatchObject({ name: 'Rana and Omar', avatarId: 9 });

    // A new account has no name yet, and takes that of this phone's profile if it is nobody else's.
    const third = await openEarly();
    // The profile belongs to another address, so its name must not get into this account's reply.
    // With the matching owner below, name and face are taken over.
    third.meet({ ...known, account: unnamed, profileOwner: 'omar@example.com' });
    expect(third.hub.snapshot().form.name).toBe('');
    third.meet({ ...known, account: unnamed, profileOwner: unnamed.email });
    expect(third.hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4 });
  });

  test('gets them also after saying that the earlier reply on this phone is another person’s', async () => {
    const sister = guest(2, { name: 'Sara' });
    const { hub, meet } = await openEarly(
      entryOf({ guests: [host, sister], claimableGuestId: sister.id }),
    );
    hub.replyEditor.type({ status: 'no' });
    // The account is still unknown here, so the new reply starts without a name. `meet` has to
    // fill it in afterwards and leave the typed status alone.
    hub.replyEditor.startAnew();
    meet(known);
    expect(hub.snapshot()).toMatchObject({ separate: true, form: { name: 'Rana', status: 'no' } });
  });
});

test('a guest whose usual face is the one that the app suggests gets another if a namesake has it, but keeps a chosen one', async () => {
  const suggested = suggestFace('Omar');
  const omar = guest(2, { name: 'Omar', avatarId: suggested });
  const chosen = { ...omar, avatarId: 41 };
  const faceOf = async (face: number, other = omar) => {
    const { hub, frame } = startHub({ get: async () => entryOf({ guests: [host, other] }) });
    // Turns an avatar number into the profile's face number, which is one lower. It must be set
    // before the page opens, since the form is filled then.
    frame.me.face = face - 1;
    hub.mount(null);
    await flushPromises();
    await hub.open(code);
    return hub.snapshot().form.avatarId;
  };
  // The namesake has the suggested face already, so this guest gets a free one. In the next case
  // the namesake has 41 and the suggestion is still free.
  expect(await faceOf(suggested)).not.toBe(suggested);
  expect(await faceOf(suggested, chosen)).toBe(suggested);
  // Both guests have 41 here. It is not the face suggested for Omar, so it counts as chosen and
  // stays, even though it is shared.
  expect(await faceOf(41, chosen)).toBe(41);
});

describe('what a guest has typed on an invitation', () => {
  const typed = { name: 'Omar and Rana', status: 'maybe', adults: '2' } as const;
  // Differs from `typed` in name, status and adults, so each expected value shows whether it comes
  // from the saved reply or from typing.
  const me = guest(2, { name: 'Rana', status: 'no', adults: 4, kids: 3 });
  const replied = entryOf({ guests: [host, me], myGuestId: me.id });

  async function type(
    form: Parameters<GatheringsHub['replyEditor']['type']>[0] = typed,
    profileName = 'Omar',
  ) {
    const started = startHub();
    const { hub, client, identity, frame } = started;
    frame.me.name = profileName;
    hub.mount(null);
    await flushPromises();
    await hub.open(code);
    hub.replyEditor.type(form);
    /** The service's answer for the gathering from now on. */
    const answer = (entry: GatheringEntry) =>
      client.get.mockImplementation(async () => ({
        ...entry,
        identityRevision: identity.revision,
      }));
    answer(mine);
    const settle = async (account: HubFrame['me']['account']) => {
      // `change` calls the hub's listener at once, so both flags must be set before it. With
      // `signsIn` false, the hub can tell that the sign-in is over and how it ended.
      Object.assign(identity, { isSignedIn: account !== null, signsIn: false });
      identity.change();
      hub.setFrame(Object.assign(frame, { me: { ...frame.me, account } }));
      await flushPromises();
    };
    const signIn = (account: HubFrame['me']['account'] = rana) => {
      // A sign-in changes the identity twice, here as it begins and in `settle` as it ends, so the
      // revision goes from 0 to 1 to 2.
      identity.signsIn = true;
      identity.change();
      return settle(account);
    };
    return { ...started, answer, settle, signIn };
  }
  const blank = { name: '', status: 'coming', adults: '1' };

  test('stays when they sign in there, with the account’s name if they had typed none', async () => {
    const first = await type();
    await first.signIn();
    expect(first.hub.snapshot()).toMatchObject({ form: { ...typed, avatarId: 9 } });

    // Omar stood in the form only because of the phone's profile. As nobody typed it, the
    // account's name replaces it.
    const second = await type({ status: 'maybe' });
    await second.signIn();
    expect(second.hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'maybe' });

    // The face was only suggested for the typed name.
    const suggested = await type({ name: 'Rana K.', avatarId: 7 }, '');
    await suggested.signIn();
    expect(suggested.hub.snapshot().form).toMatchObject({ name: 'Rana K.', avatarId: 9 });

    // A new account takes over this phone's profile.
    const third = await type({ status: 'maybe' });
    await third.signIn(unnamed);
    expect(third.hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4, status: 'maybe' });
  });

  test('gives way to the reply that the account has already', async () => {
    const { hub, answer, signIn } = await type();
    // Set before the sign-in, so that the reading after it finds the account's own reply. All
    // typed fields then give way, even the adults.
    answer(replied);
    await signIn();
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'no', adults: '4' });
  });

  test('stays in the reply that they link to their account', async () => {
    const before = entryOf({ guests: [host, me], myGuestId: me.id });
    const { hub, answer, signIn, client } = await type({});
    answer(before);
    await hub.reloadPage();
    hub.replyEditor.type({ status: 'maybe' });
    // After the sign-in the service offers the same reply for claiming instead of showing it as
    // the user's own.
    answer(entryOf({ guests: [host, me], claimableGuestId: me.id }));
    await signIn({ ...rana, name: 'Rana K.' });
    // `claimGuest` is not among the default answers, so it is added to the client that the hub
    // already uses. Revision 2 is the one reached after the two changes in `signIn`.
    Object.assign(client, { claimGuest: async () => ({ ...replied, identityRevision: 2 }) });
    await new PageActions(hub, {} as never).claim();
    // The name is that of the claimed reply, not the account's Rana K., and only the typed status
    // differs from what was saved.
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'maybe', adults: '4' });
  });

  test('stays when they say that the earlier reply on this phone is another person’s', async () => {
    const { hub, answer, signIn } = await type({});
    answer(replied);
    await hub.reloadPage();
    hub.replyEditor.type({ name: 'Omar K.', status: 'maybe' });
    answer(entryOf({ guests: [host, me], claimableGuestId: me.id }));
    await signIn(unnamed);
    hub.replyEditor.startAnew();
    // The counts 4 and 3 belonged to the earlier reply and were not typed, so they go back to
    // those of a blank one.
    expect(hub.snapshot()).toMatchObject({
      separate: true,
      form: { name: 'Omar K.', status: 'maybe', adults: '1', kids: '0' },
    });

    // Meanwhile, they reply on another phone.
    answer(replied);
    await hub.reloadPage();
    // The saved reply now fills the untouched kids with 3, while the typed name and status stay.
    expect(hub.snapshot().form).toMatchObject({ name: 'Omar K.', status: 'maybe', kids: '3' });
  });

  // Each row is a way in which the page may come to another person. The first calls `settle`
  // alone, so no sign-in ever begins on this page and no form is kept for it.
  test.each<[string, (page: Awaited<ReturnType<typeof type>>) => unknown]>([
    ['signs in in another page of the browser', ({ settle }) => settle(rana)],
    [
      'signs in on another screen',
      ({ frame, hub, signIn }) => {
        // The inner assignment also moves the shared `frame` to home, so the frames that `settle`
        // sends later do not return to the invitation.
        hub.setFrame({ ...frame, screen: (frame.screen = 'home'), isFollowingLink: true });
        return signIn();
      },
    ],
    [
      'has the phone after they signed in and out, while the page could not be read',
      async ({ client, signIn, settle }) => {
        // The reading after the sign-in fails, so the kept form is not handed out then. It must
        // not turn up after the sign-out either.
        client.get.mockRejectedValueOnce(new InvitationError('network'));
        await signIn();
        await settle(null);
      },
    ],
    ['opens the page after they have left it', ({ frame }) => frame.onNavigate('home')],
    [
      'opens the page after they have left it during a sign-in that failed',
      async ({ frame, identity, settle }) => {
        identity.signsIn = true;
        identity.change();
        frame.onNavigate('home');
        await settle(null);
      },
    ],
  ])('is gone for somebody who %s', async (_who, act) => {
    const page = await type();
    await act(page);
    await page.hub.open(code);
    const { form } = page.hub.snapshot();
    // The name is only checked not to be the typed one, since the profile or the account may
    // rightly fill it in.
    expect(form).not.toMatchObject({ name: typed.name });
    expect(form).toMatchObject({ status: blank.status, adults: blank.adults });
  });

  test('stays when they tap the link again, beside what has changed on another phone', async () => {
    const { hub, client, frame, answer } = await type({});
    answer(replied);
    await hub.reloadPage();
    hub.replyEditor.type({ adults: '2' });
    const elsewhere = { ...me, status: 'coming', adults: 5 } as const;
    client.join.mockResolvedValue(entryOf({ guests: [host, elsewhere], myGuestId: me.id }));
    // Going home while following a link must not clear the form, whereas leaving the page in the
    // ordinary way does, as the table above shows.
    hub.setFrame({ ...frame, screen: (frame.screen = 'home'), isFollowingLink: true });
    await hub.join(code, true);
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'coming', adults: '2' });
  });
});
