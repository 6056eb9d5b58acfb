/*
 * Checks that forms can be filled and sent with the Enter key alone, and that an Enter which was
 * not meant for sending does nothing. `forms` tells for several forms how to open them, what to
 * type, which button sends them and what then appears. The loop at the end runs each of them
 * twice: on a computer, where Enter in the last field sends the form, and on a phone, where it
 * only closes the keyboard. The tests in between cover held keys, input methods and a second Enter
 * on the screen that follows.
 */
import { type APIRequestContext, expect, type Locator, type Page, test } from '@playwright/test';

import { QUICK_MS } from '@/platform/second-tap';

import { challenge, invitation } from './invitation';

test.use({ locale: 'en' });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

async function openGame(page: Page, title: RegExp) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Games' }).click();
  await button(page, title).click();
}

/**
 * Sets the names directly, without pressing Enter, so that the key is left to the form under test.
 */
async function typeNames(page: Page) {
  for (const [seat, name] of ['Rana', 'Omar'].entries()) {
    await page.getByRole('textbox').nth(seat).fill(name);
  }
}

type Form = {
  /** Opens the form and returns what is typed into its fields. */
  open: (page: Page, request: APIRequestContext) => Promise<string[]>;
  /**
   * Name of the button that sends the form. The phone test taps it, since Enter does not send
   * there.
   */
  button: string;
  /** What appears once the form's button has been pressed. */
  done: (page: Page) => Locator;
};

const forms: Record<string, Form> = {
  'an invitation': {
    open: async (page, request) => {
      await page.goto('/');
      await button(page, 'Have an invite?').click();
      return [await invitation(request)];
    },
    button: 'Open invitation',
    done: (page) => page.getByText('Cards at ours').first(),
  },
  'a reply': {
    open: async (page, request) => {
      await page.goto(`/s/${await invitation(request)}`);
      await button(page, 'Can’t make it').click();
      return ['Omar'];
    },
    button: 'Save my reply',
    done: (page) => page.getByText('Your RSVP is saved'),
  },
  'a profile': {
    open: async (page) => {
      await page.goto('/');
      await page.getByRole('tab', { name: 'Me', exact: true }).click();
      await button(page, 'Add your name and face').click();
      return ['Rana'];
    },
    button: 'Save changes',
    done: (page) => page.getByRole('alert').getByText('Saved'),
  },
  'a game against the computer': {
    open: async (page) => {
      await page.goto('/');
      await button(page, 'Play alone with the computer').click();
      // The button that opens this form has the same name as the one that sends it, so only the
      // menu of the table proves that the game has begun.
      return ['Rana'];
    },
    button: 'Play alone with the computer',
    done: (page) => button(page, 'Menu'),
  },
  'a question of the players': {
    open: async (page) => {
      await openGame(page, /^This or that/);
      return ['Tea', 'Coffee'];
    },
    button: 'Add',
    done: (page) => page.getByText('Tea · Coffee'),
  },
  'a secret number': {
    open: async (page) => {
      await openGame(page, /^Guess the number/);
      await typeNames(page);
      await button(page, "Let's play").click();
      return ['How many cups are there?', '12'];
    },
    button: 'Save and pass',
    done: (page) => button(page, 'I have the phone'),
  },
  'the names of a score sheet': {
    open: async (page) => {
      await page.goto('/');
      await button(page, 'Open the Score Book').click();
      for (const id of ['game-other', 'mode-solo']) await page.getByTestId(id).click();
      await typeNames(page);
      for (const id of ['setup-play', 'board-menu', 'menu-names-open']) {
        await page.getByTestId(id).click();
      }
      // Other names than those typed during the setup, so seeing Ziad on the page proves that this
      // form was saved.
      return ['Lina', 'Ziad'];
    },
    button: 'Save the names',
    done: (page) => page.getByText('Ziad').first(),
  },
};

/** Types each text into a field and presses Enter, which has to move on to the next field. */
async function fill(page: Page, texts: string[]) {
  await page.getByRole('textbox').first().focus();
  // The page may only just have appeared, and then ignores the Enter key for a moment.
  await page.waitForTimeout(QUICK_MS);
  for (const text of texts) {
    // Selects what the field already holds, so that the text replaces it. The names of a score
    // sheet, for example, start out as Rana and Omar.
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.type(text);
    // After the last text there is no next field, so this press is the one that sends the form, or
    // closes the keyboard on a phone.
    await page.keyboard.press('Enter');
  }
}

test('only a new press of the Enter key sends a form', async ({ page }) => {
  const sent: string[] = [];
  // Collects the address of each POST request, which shows whether and how often the form was
  // sent.
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()));
  await page.goto('/');
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await button(page, 'Sign in').click();
  await button(page, 'Log in').click();
  const password = page.getByLabel('Password', { exact: true });
  await page.getByLabel('Email', { exact: true }).fill('rana@example.com');
  // While a key is held down, the browser reports it again and again.
  for (let report = 0; report < 5; report += 1) await page.keyboard.down('Enter');
  // The first report has moved the focus from the email to the password. The four repeats arrived
  // in that last field, where a new press would send the form.
  await page.keyboard.up('Enter');
  await expect(password).toBeFocused();
  await page.keyboard.type('tea at seven');
  // This Enter only chooses a word that an input method suggests.
  await password.dispatchEvent('keydown', { key: 'Enter', isComposing: true });
  // Neither the repeats nor the Enter of the input method may have sent anything up to here.
  expect(sent).toEqual([]);

  await page.keyboard.press('Enter');
  await expect(page.getByText('The email or the password is wrong.')).toBeVisible();
  // One entry in the list means that the single new press sent the form once.
  expect(sent).toEqual([expect.stringContaining('/api/account/login')]);
});

test('questions of the players are typed one after another', async ({ page }) => {
  await openGame(page, /^This or that/);
  await page.getByRole('textbox').first().focus();
  for (const text of ['Tea', 'Coffee', 'Sea', 'Mountains', 'Rice', 'Bread']) {
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
  }
  // With a mouse, too.
  await page.keyboard.type('Plums');
  // Here Tab leads to the second field and a click adds the question; the focus still has to
  // return to the first field for the next one.
  await page.keyboard.press('Tab');
  await page.keyboard.type('Figs');
  await button(page, 'Add').click();
  await expect(page.getByRole('textbox').first()).toBeFocused();
  for (const question of ['Plums · Figs', 'Tea · Coffee', 'Sea · Mountains', 'Rice · Bread']) {
    await expect(page.getByText(question)).toBeVisible();
  }
});

test('a second Enter does not leave a table that is being set up', async ({ page }) => {
  // The promise runs its callback at once, so `answer` already resolves `pressed` when the route
  // is set up.
  let answer = () => {};
  const pressed = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/play/rooms', async (route) => {
    // Holds back the request for a table, which keeps the page at "Setting up" until the second
    // Enter has been pressed.
    await pressed;
    await route.continue();
  });
  await page.goto('/');
  const play = button(page, 'Play alone with the computer');
  await play.click();
  await page.getByRole('textbox').fill('Rana');
  await expect(play).toBeEnabled();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Setting up')).toBeVisible();
  // A quicker second press would not count anywhere.
  await page.waitForTimeout(QUICK_MS);
  await page.keyboard.press('Enter');
  answer();
  await expect(button(page, 'Menu')).toBeVisible();
});

test('after Enter has accepted a challenge, a second one does not lead back to the games', async ({
  page,
  request,
}) => {
  await page.goto(`/en/play/${await challenge(request)}`);
  await page.getByLabel('Your name').fill('Omar');
  await page.keyboard.press('Enter');
  const confirm = button(page, 'Confirm answer');
  await expect(confirm).toBeVisible();
  await page.waitForTimeout(QUICK_MS);
  // Chooses the first answer.
  await page.keyboard.press('Enter');
  // The second Enter has to land on an answer: the button for confirming is enabled once one is
  // chosen.
  await expect(confirm).toBeEnabled();
});

for (const [name, { open, button: label, done }] of Object.entries(forms)) {
  test(`the Enter key sends ${name}`, async ({ page, request }) => {
    // `open` finishes before `fill` starts, so the form is there when the first field gets the
    // focus.
    await fill(page, await open(page, request));
    await expect(done(page)).toBeVisible();
  });

  test.describe('on a phone', () => {
    test.use({ hasTouch: true, isMobile: true });

    test(`the key that closes the keyboard does not send ${name}`, async ({ page, request }) => {
      await fill(page, await open(page, request));
      // Without a focused field, a phone has no reason to show its keyboard.
      await expect(page.locator('input:focus')).toHaveCount(0);
      await expect(done(page)).toBeHidden();
      // The typed texts must have survived the closing of the keyboard, since this tap sends them.
      await button(page, label).tap();
      await expect(done(page)).toBeVisible();
    });
  });
}
