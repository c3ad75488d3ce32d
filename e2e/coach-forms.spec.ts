/*
 * Tests a check-in whose questions are borrowed from the onboarding questionnaire. `askInCheckIn`
 * changes the forms in the EU store and must run before `start`, so that the app loads the changed
 * form. The test then answers as the client, submits, and reads the newest response from the same
 * store.
 */
import type {DemoBackend} from '../demo/backend';
import type {FormBlockType} from '../demo/resolverTypes.generated';

import {expect, test} from './fixtures';

/** Adds blocks of the onboarding questionnaire to the check-in. */
function askInCheckIn(backend: DemoBackend, ...types: FormBlockType[]) {
  const {forms} = backend.store('EU');
  const sectionsOf = (type: string) => forms.find(form => form.type === type)?.formVersion?.sections ?? [];
  const blocks = sectionsOf('onboarding').flatMap(section => section.blocks ?? []);
  // Replaces the blocks of the first section only, in the order of `types`. The blocks are shared
  // with the onboarding form, not copied. A type without a block would put undefined in the list.
  sectionsOf('checkIn')[0]!.blocks = types.map(type => blocks.find(block => block.type === type)!);
}

test('a check-in can have a text field in a card and a searchable list', async ({page, backend, start}) => {
  askInCheckIn(backend, 'trainingExperience', 'excludeIngredientsGroup');
  await start('check-in@demo.test');
  await page.getByRole('button', {name: 'Start check-in'}).click();

  const card = page.getByRole('radio', {name: 'One to three years'});
  await card.click();
  const field = page.getByPlaceholder('What have you trained so far?');
  await field.click();
  // Sends a key press for each character, spaces included, so a card that reacts to typing would
  // fail the checks below.
  await field.pressSequentially('Rowing, twice a week');
  await expect(card).toBeChecked();
  await expect(field).toHaveValue('Rowing, twice a week');
  await page.getByRole('button', {name: 'Continue'}).click();

  const openSearch = () => page.getByRole('button', {name: 'Search for ingredients'}).click();
  const chosen = page.getByRole('checkbox', {checked: true});
  // Egg is picked first but expected last, so the order of picking doesn't count.
  const expectCheeseAndEgg = async () => {
    await expect(chosen).toHaveCount(2);
    await expect(chosen.first()).toHaveAccessibleName('Cottage cheese');
    await expect(chosen.last()).toHaveAccessibleName('Egg');
  };
  await openSearch();
  await page.getByRole('checkbox', {name: 'Egg'}).click();
  await page.getByPlaceholder('Search for ingredients').last().fill('cheese');
  // Must add only the search results while keeping Egg, which the search for “cheese” hides.
  await page.getByRole('button', {name: 'Select all'}).click();
  await page.getByRole('button', {name: 'back'}).last().click();
  await expectCheeseAndEgg();

  // The phone's back button discards the selection.
  await openSearch();
  await page.getByRole('checkbox', {name: 'Feta'}).click();
  await page.goBack();
  await expectCheeseAndEgg();

  await page.getByRole('checkbox', {name: 'Egg'}).click();
  await page.getByRole('button', {name: 'Submit'}).click();
  await expect(page.getByText('Completed')).toBeVisible();
  const responses = backend.store('EU').clients.flatMap(client => client.responses);
  // Looks through the responses of all clients. Without an initial value, reduce throws if there
  // are none.
  const newest = responses.reduce((one, other) => (one.submittedAt > other.submittedAt ? one : other));
  // Two blocks give three answers, because the text field in the card is stored as its own answer
  // after the card's.
  expect(newest.answers.map(({question}) => question?.metricType)).toEqual([
    'trainingExperience',
    'trainingExperienceInfo',
    'excludeIngredientsGroup',
  ]);
});
