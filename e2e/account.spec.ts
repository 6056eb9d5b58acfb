/*
 * Drives the account dialog and the account settings in the browser, finding controls by their
 * visible Arabic or German labels. The long test opens an account on one phone, signs in on a
 * second, signs out offline, signs in again and deletes the account, so each step relies on the
 * state left by the one before. The two tests after it check what happens when the dialog is
 * dismissed. The last block walks through the account screens in two languages and two narrow
 * widths, looking for flaws in layout and focus.
 */
import { expect, type Page } from '@playwright/test';

import { browserWith, entryName } from './device';
import { expectNoFlaws, expectVisibleFocus } from './looks';
import { disconnect, type OpenPhone, test } from './phones';

/**
 * Sixteen characters, which the sign-up accepts, while the nine of `too short` are refused.
 */
const password = 'trix and tarneeb';

/**
 * The random part keeps a new run from meeting an account that an earlier run left on the service.
 */
const newAddress = () => `lina-${crypto.randomUUID()}@example.com`;

/**
 * The match has to be exact, because some labels contain others: the label for signing in is also
 * the end of the one for "new account / sign in", and the label for deleting the account begins
 * that of the final confirmation.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Opens the settings, which are on the last tab. */
async function openSettings(page: Page, name = 'الإعدادات') {
  await page.getByRole('tab').last().click();
  await button(page, name).first().click();
}

/**
 * `fill` replaces what a field holds, so this can be called again after a refused attempt without
 * clearing anything first.
 */
async function fillIn(page: Page, email: string, secret: string) {
  await page.getByLabel('الإيميل', { exact: true }).fill(email);
  await page.getByLabel('كلمة السر', { exact: true }).fill(secret);
}

/**
 * Opens the app on a phone that has never used an account. With `profile`, its user has already
 * chosen a name and a face.
 */
async function newPhone(openPhone: OpenPhone, baseURL: string, profile?: object): Promise<Page> {
  // The profile is in the browser's storage before the first page opens, so the app finds it as it
  // starts. Without `profile`, `stored` is undefined and the phone begins with an empty set of
  // entries.
  const stored = profile && {
    [entryName('device-profile', 'profile.v1')]: JSON.stringify(profile),
  };
  const page = await openPhone({ storageState: browserWith(baseURL, stored ?? {}) });
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'حسابك بنوفرة' })).toBeVisible();
  return page;
}

test('an account from its first day to its last, on two phones', async ({ openPhone, baseURL }) => {
  const email = newAddress();
  const lina = { name: 'Lina', avatar: 4, ring: '#3DE0B0' };
  const phone = await newPhone(openPhone, baseURL!, lina);
  const dialog = phone.getByRole('heading', { name: 'حسابك بنوفرة' });

  await button(phone, 'فتح حساب جديد').click();
  await fillIn(phone, email, 'too short');
  await button(phone, 'منفتح الحساب ومنكمّل').click();
  await expect(phone.getByRole('alert')).toHaveText(/كلمة السر قصيرة/);
  await fillIn(phone, email, password);
  // Starts listening before the click, since a response that arrives before anyone waits for it
  // would be missed.
  const edit = phone.waitForResponse('**/api/account/profile');
  await button(phone, 'منفتح الحساب ومنكمّل').click();
  await expect(dialog).toBeHidden();
  expect((await edit).ok()).toBe(true);

  // The new account has taken over the phone's name and face, and brings them to the next phone.
  const other = await newPhone(openPhone, baseURL!);
  await button(other, 'تسجيل الدخول').click();
  await fillIn(other, email, 'a wrong password');
  await button(other, 'مندخل ومنكمّل').click();
  await expect(other.getByRole('alert')).toHaveText('الإيميل أو كلمة السر غلط.');
  await fillIn(other, email, password);
  await button(other, 'مندخل ومنكمّل').click();
  await openSettings(other);
  await expect(other.getByText(email)).toBeVisible();
  // The profile was stored with avatar 4, and the picture's name holds `av-05`: the names count
  // from one, the stored number from zero.
  await expect(other.getByRole('tab', { name: 'أنا' }).locator('img')).toHaveAttribute(
    'src',
    /av-05/,
  );

  // Without a network, the phone still forgets the account at once. The service is told later.
  await openSettings(phone);
  await disconnect(phone);
  await button(phone, 'تسجيل الخروج').click();
  await expect(phone.getByText(email)).toBeHidden();
  await phone.context().setOffline(false);
  await button(phone, 'حساب جديد / تسجيل الدخول').click();
  await button(phone, 'تسجيل الدخول').click();
  // The password typed at sign-up must not still be in the form after signing out.
  await expect(phone.getByLabel('كلمة السر', { exact: true })).toHaveValue('');
  // The sign-out made offline is still owed to the service. Its response is expected once the
  // network is back, and the deletion that follows shows that this late sign-out does not end the
  // new session.
  const farewell = phone.waitForResponse('**/api/account/logout');
  await fillIn(phone, email, password);
  await button(phone, 'مندخل ومنكمّل').click();
  expect((await farewell).ok()).toBe(true);

  await button(phone, 'حذف حسابي').click();
  const remove = button(phone, 'حذف حسابي نهائيًا');
  await expect(remove).toBeDisabled();
  await phone.getByLabel('كلمة السر، لنتأكد إنه الحساب إلك').fill(password);
  await remove.click();
  await expect(phone.getByText('انحذف حسابك وكل شي مربوط فيه.')).toBeVisible();
  await expect(button(phone, 'حساب جديد / تسجيل الدخول')).toBeEnabled();

  // The second phone was still signed in when the first deleted the account. After a reload it
  // must offer to sign in again.
  await other.reload();
  await openSettings(other);
  await expect(button(other, 'حساب جديد / تسجيل الدخول')).toBeEnabled();
  await expect(other.getByText(email)).toBeHidden();
});

test('a user who goes on without an account is not asked again', async ({ openPhone, baseURL }) => {
  const phone = await newPhone(openPhone, baseURL!);
  const dialog = phone.getByRole('heading', { name: 'حسابك بنوفرة' });
  // The dialog ignores the key until it has faded in.
  await expect(async () => {
    await phone.keyboard.press('Escape');
    // The short timeout lets `toPass` press the key again soon, instead of spending the full
    // default wait on a press that was ignored.
    await expect(dialog).toBeHidden({ timeout: 500 });
  }).toPass();

  await phone.reload();
  await expect(phone.getByRole('heading', { name: 'كل نوفرة' })).toBeVisible();
  await expect(dialog).toBeHidden();
});

test('the focus returns to the page from a dialog that is closed while it fades in', async ({
  openPhone,
  baseURL,
}) => {
  const phone = await newPhone(openPhone, baseURL!);
  // An init script only affects pages loaded after it is added, hence the reload below. With
  // animations of 60 seconds, the dialog is still fading in when Enter closes it.
  await phone.addInitScript(() => {
    const slow = new CSSStyleSheet();
    slow.replaceSync('* { animation-duration: 60s !important }');
    document.adoptedStyleSheets = [slow];
  });
  await phone.reload();
  await expect(phone.getByRole('heading', { name: 'حسابك بنوفرة' })).toBeVisible();
  // Matches the button only while it has the focus, so the loop presses Tab until the focus
  // arrives there.
  const stay = button(phone, 'بكمّل بلا حساب').and(phone.locator(':focus'));
  while (!(await stay.isVisible())) await phone.keyboard.press('Tab');
  await phone.keyboard.press('Enter');
  // If the focus were lost with the dialog, `:focus` would match no element and this would fail.
  await expect(phone.locator(':focus')).toBeVisible();
});

for (const [lang, width, words] of [
  ['ar', 360, ['الإعدادات', 'حساب جديد / تسجيل الدخول', 'فتح حساب جديد', 'حذف حسابي']],
  ['de', 340, ['Einstellungen', 'Registrieren / Anmelden', 'Konto anlegen', 'Mein Konto löschen']],
] as const) {
  test.describe(lang, () => {
    // High enough that nothing has to scroll, as only visible parts can be checked.
    test.use({ locale: lang, viewport: { width, height: 2400 } });

    test('the account screens have no flaws', async ({ page }) => {
      const [settings, enter, create, remove] = words;
      await page.goto('/');
      await openSettings(page, settings);
      await button(page, enter).click();
      const dialog = page.getByRole('dialog').last();
      await expectNoFlaws(dialog);
      await expectVisibleFocus(page, dialog);

      await button(page, create).click();
      await expectNoFlaws(dialog);
      // `all()` does not wait; it takes the fields present now, in page order: first the address,
      // then the password.
      const [email, secret] = await dialog.getByRole('textbox').all();
      await email!.fill(newAddress());
      await secret!.fill(password);
      await secret!.press('Enter');

      await expect(button(page, remove)).toBeVisible();
      await expectNoFlaws(page.locator('#root'));
      await button(page, remove).click();
      await expectNoFlaws(page.locator('#root'));
    });
  });
}
