/*
 * Plays two voting games on one phone that five friends pass round, from entering a question to
 * the results. `setUp` adds the group's own question and the names and starts the round; `voteAll`
 * then takes the votes for one question. The browser starts with a stored list of questions
 * already seen, so the first one asked is the group's own.
 */
import { expect, type Page, test } from '@playwright/test';

import { twoCopy } from '@/games/vote/two-copy';
import { copy } from '@/words/app/copy';
import { partyCopy } from '@/words/party';

import { browserWith, browserWithoutAccount, entryName } from './device';

const words = copy.ar;
const two = twoCopy.ar;
const friends = ['ليلى', 'رامي', 'سلمى', 'خالد', 'نور'];

/**
 * The group has already seen all of the app's questions that these rounds could ask, so that its
 * own question comes first.
 */
const seen = JSON.stringify({ who: [...Array(400).keys()], two: [...Array(40).keys()] });

test.use({
  storageState: async ({ baseURL }, provide) => {
    // The entry that `browserWithoutAccount` stores is kept, and the list of seen questions is put
    // beside it.
    const { name, value } = browserWithoutAccount(baseURL!).origins[0].localStorage[0];
    const pool = { [entryName('question-pool', 'seen.v1')]: seen };
    await provide(browserWith(baseURL!, { [name]: value, ...pool }));
  },
});

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/**
 * `question` holds one text for a question of one's own, or two for a pair of choices; its length
 * decides which fields are filled.
 */
async function setUp(page: Page, title: string, question: string[]) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: title }).first().click();

  const fields = question.length > 1 ? [words.choiceOne, words.choiceTwo] : [words.yourQuestions];
  for (const [place, field] of fields.entries()) {
    await page.getByLabel(field, { exact: true }).fill(question[place]);
  }
  await press(page, words.addQuestion);
  await expect(page.getByText(question.at(-1)!)).toBeVisible();

  // `count` does not wait, so the fields are counted again after each press until there is one per
  // friend.
  while ((await page.getByLabel(/^اللاعب \d$/).count()) < friends.length) {
    await press(page, partyCopy.ar.add);
  }
  for (const [seat, name] of friends.entries()) {
    await page.getByLabel(`اللاعب ${seat + 1}`, { exact: true }).fill(name);
  }
  await press(page, partyCopy.ar.start);
}

/** Passes the phone round; `choices` holds what each player taps. */
async function voteAll(page: Page, choices: string[]) {
  await press(page, words.voting);
  for (const [seat, choice] of choices.entries()) {
    // The choices are in the order of `friends`. Waiting for the name makes sure that the vote is
    // given for the right player.
    await expect(page.getByText(friends[seat], { exact: true })).toBeVisible();
    await press(page, words.readyVote);
    await press(page, choice);
  }
  await press(page, words.reveal);
}

test('a whole round of who among us', async ({ page }) => {
  const own = 'مين فينا بيحكي مع النباتات؟';
  await setUp(page, words.who, [own]);
  await expect(page.getByRole('heading', { name: own })).toBeVisible();
  await expect(page).toHaveTitle(`${words.who} · نوفرة`);

  const [leila, rami, salma] = friends;
  // Leila and Rami get two votes each and Salma one, so the first question ends in a tie that
  // names both.
  await voteAll(page, [rami, leila, rami, leila, salma]);
  await expect(page.getByRole('heading', { name: words.tie })).toBeVisible();
  await expect(
    page.getByRole('heading', { name: new RegExp(`${leila}.* · .*${rami}`) }),
  ).toBeVisible();

  // Six more questions make seven in all. "Next" is pressed at the start of each pass, so after
  // the last one the button for the results is still to be pressed.
  for (let question = 2; question <= 7; question += 1) {
    await press(page, words.next);
    await voteAll(page, [salma, salma, salma, salma, leila]);
    await expect(page.getByRole('heading', { name: words.roundWinner })).toBeVisible();
  }
  await press(page, words.results);
  await expect(page.getByRole('heading', { name: words.resultsTitle })).toBeVisible();
  // A score is the sum of votes received. Leila has 2 and then 6 × 1, so 8; Rami keeps his 2;
  // Salma has 1 and then 6 × 4, so 25.
  for (const [seat, score] of [8, 2, 25].entries()) {
    await expect(page.getByTestId(`vote-score-${seat}`)).toHaveText(String(score));
  }
  // All names are kept, so that the next round can start at once.
  await press(page, words.again);
  const start = page.getByRole('button', { name: partyCopy.ar.start, exact: true });
  // With a ratio of 1, the whole button must be in view without scrolling.
  await expect(start).toBeInViewport({ ratio: 1 });
});

test('a whole round of this or that', async ({ page }) => {
  const [tea, coffee] = ['شاي بالنعنع', 'قهوة سادة'];
  await setUp(page, two.title, [tea, coffee]);
  // Tea wins by three votes to two.
  await voteAll(page, [tea, tea, coffee, tea, coffee]);
  await expect(page.getByRole('heading', { name: two.majority })).toBeVisible();
  await expect(page.getByRole('heading', { name: tea })).toBeVisible();
  await press(page, words.next);

  // A running round is not left by accident.
  await press(page, partyCopy.ar.back);
  await expect(page.getByText(words.endBody)).toBeVisible();
  await press(page, words.keepPlaying);
  await expect(page.getByText(words.endBody)).toHaveCount(0);
  await expect(page.getByRole('button', { name: words.voting })).toBeVisible();
  await press(page, partyCopy.ar.back);
  // Searched for only inside the dialog, so that no button of the page behind it can match.
  await page.getByRole('dialog').getByRole('button', { name: words.leave, exact: true }).click();
  await expect(page.getByRole('tab', { name: 'الألعاب' })).toHaveAttribute('aria-selected', 'true');
});
