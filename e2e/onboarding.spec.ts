/*
 * Fills in the forms for new clients and the rating of a bootcamp, with failures along the way.
 * Answers are typed in the page and then counted in the client's responses in the backend's store.
 * Each form is submitted offline first and again with a connection, so a lost or doubled response
 * changes the count. One form is in German, so its buttons and fields are found by their German
 * names.
 */
import type {Page} from '@playwright/test';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, test} from './fixtures';

const press = (page: Page, name: string) => page.getByRole('button', {name, exact: true}).click();
/** Uses the last heading, because the previous step stays in the page during the animation. */
const step = (page: Page, name: string | RegExp) => expect(page.getByRole('heading', {name}).last()).toBeVisible();

/**
 * The tab alone isn't enough, because the welcome screen's Start button must be gone too.
 */
async function expectToday(page: Page) {
  await expect(page.getByRole('tab', {name: 'Today'})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Start', exact: true})).toHaveCount(0);
}

test.use({expectedErrors: [/Failed to load resource|Failed to fetch|broken/]});

test('a new client completes the coach’s onboarding form', async ({page, backend, start}) => {
  test.slow();
  const client = getDemoClient(backend, 'new@demo.test');
  client.surveyFormId = null;
  await start('new@demo.test');

  await test.step('the back button doesn’t leave the welcome screen, and a goal has to be selected', async () => {
    await step(page, /^Welcome Nina/);
    await page.goBack();
    await step(page, /^Welcome Nina/);
    // The second tap must not skip the goal, which is the next step.
    await page.getByRole('button', {name: 'Start', exact: true}).dblclick();
    await step(page, 'Your goal');
    // The goal is mandatory, so the button stays disabled until one is selected.
    await expect(page.getByRole('button', {name: 'Continue', exact: true})).toBeDisabled();
    await page.getByRole('radio', {name: 'Sleep better (form in German)'}).click();
    await press(page, 'Continue');
  });

  await test.step('leaving the form requires confirmation', async () => {
    await step(page, 'Körperdaten');
    await page.goBack();
    // Declining the confirmation has to keep the client on the same step of the form.
    await press(page, 'Abbrechen');
    await step(page, 'Körperdaten');
  });

  await page.getByRole('textbox', {name: 'Größe'}).fill('172');
  // The German form takes a decimal comma, while the English one in the next test takes 70.5.
  await page.getByRole('textbox', {name: 'Gewicht'}).fill('70,5');
  await page.getByRole('textbox', {name: 'Körperfettanteil'}).fill('25');
  await page.getByRole('button', {name: /^Geschlecht/}).click();
  await page.getByText('Weiblich').click();
  await press(page, 'Weiter');
  await page.getByRole('radio', {name: 'Jeden Tag in Bewegung'}).click();
  await press(page, 'Weiter');
  await step(page, 'Frühstückst du?');
  // This question and the next are passed without an answer, so they must not block the form.
  await press(page, 'Weiter');
  await step(page, 'Was isst du morgens am liebsten?');
  await press(page, 'Weiter');
  const habits = page.getByRole('textbox');
  await habits.fill('Viel Wasser');
  await press(page, 'Weiter');
  await step(page, 'Ich war froh und guter Laune');
  await page.getByRole('radio', {name: 'Meistens'}).click();
  await press(page, 'Weiter');
  await step(page, 'Wie oft hast du Mühe einzuschlafen?');
  await page.getByRole('radio', {name: 'Nie'}).click();

  const submit = page.getByRole('button', {name: 'Absenden', exact: true});
  await page.context().setOffline(true);
  await submit.click();
  await expect(page.getByText(/nicht gesendet|später/).last()).toBeVisible();
  await page.context().setOffline(false);
  // The answers have to survive the failed attempt, since nothing is entered again. The second
  // click must not submit twice.
  await submit.dblclick();
  await press(page, 'Schließen');

  await expect(page.getByText('Welcome!')).toBeVisible();
  await press(page, 'close');
  await expectToday(page);
  // The answers about health, such as sleep, are saved in the health assessment.
  expect(client.responses).toHaveLength(2);
  // One response has two answers and the other six. Comparing sets leaves their order open.
  expect(new Set(client.responses.map(({answers}) => answers.length))).toEqual(new Set([2, 6]));

  await page.reload();
  await expectToday(page);
  // Waits for anything that might still open late after the reload.
  await page.waitForTimeout(2000);
  await expectToday(page);
});

test('a client without an onboarding form only answers the basic questions, and they are saved once', async ({
  page,
  backend,
  start,
}) => {
  const client = getDemoClient(backend, 'new@demo.test');
  client.period.productType = 'basic';
  // The first request for the user's information fails, so the test begins with "Try again"
  // instead of the form.
  backend.faults.add({match: 'StartOnboardingScreen_UserInfo', message: 'broken', times: 1});
  await start('new@demo.test');
  await expect(page.getByRole('button', {name: 'Go back'})).toHaveCount(0);
  await press(page, 'Try again');
  await press(page, 'Start');
  await page.getByRole('textbox', {name: 'Height'}).fill('172');
  await page.getByRole('textbox', {name: 'Weight'}).fill('70.5');
  await page.getByRole('textbox', {name: 'fat'}).fill('25');
  await page.getByRole('button', {name: /^Sex|^Gender/}).click();
  await page.getByText('Female').click();

  await page.context().setOffline(true);
  await press(page, 'Continue');
  await expect(page.getByText('Could not send data').last()).toBeVisible();
  await page.context().setOffline(false);
  await page.getByRole('button', {name: 'Continue', exact: true}).dblclick();
  await step(page, /^How likely are you to recommend/);
  // The offline attempt and the double click together may leave only one response.
  expect(client.responses).toHaveLength(1);
});

test('the rating of the bootcamp is saved after a failed attempt', async ({page, backend, start}) => {
  const client = getDemoClient(backend, 'bootcamp@demo.test');
  const sent = client.responses.length;
  await start('bootcamp@demo.test');
  await press(page, 'Rate');
  await step(page, 'How did you like the bootcamp?');
  await expect(page.getByRole('button', {name: 'Continue', exact: true})).toBeDisabled();
  await page.getByRole('radio', {name: '4'}).click();
  await page.getByRole('button', {name: 'Continue', exact: true}).dblclick();
  await step(page, 'What would you change?');
  // Unlike the rating, this text is optional, so Submit is enabled while the field is still empty.
  await expect(page.getByRole('button', {name: 'Submit', exact: true})).toBeEnabled();
  const text = page.getByRole('textbox', {name: 'What would you change?'});
  await text.fill('More squats');

  await test.step('nothing is sent while the confirmation dialog is open', async () => {
    await press(page, 'Submit');
    // Submit doesn't send at once. Closing at this point opens the confirmation dialog, and
    // sending has to wait for the client's decision.
    await press(page, 'close');
    await page.waitForTimeout(2000);
    expect(client.responses).toHaveLength(sent);
  });
  await page.context().setOffline(true);
  // Cancelling the dialog lets the submission go on. It fails because the connection was cut just
  // before.
  await press(page, 'Cancel');
  await step(page, 'Oops!');
  await page.context().setOffline(false);
  await press(page, 'back');
  // Going back from the error has to bring back the text, so that it can be submitted again
  // unchanged.
  await expect(text).toHaveValue('More squats');
  await press(page, 'Submit');
  await step(page, 'Feedback submitted');
  expect(client.responses).toHaveLength(sent + 1);
  // The newest response comes first, with its answers in the order of the questions.
  expect(client.responses[0]!.answers.map(({value}) => value)).toEqual(['4', 'More squats']);
  await press(page, 'Close');
  await expect(page.getByRole('button', {name: 'Rate'})).toBeVisible();
});
