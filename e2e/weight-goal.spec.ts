import {expect, test} from './fixtures';

test('a client logs a weight and sets a goal, and finds both again', async ({page, backend, signIn}) => {
  for (const {profile} of backend.store().clients) {
    profile.app = {
      navigationTabs: [
        {name: 'today', children: [{name: 'weightGoal'}]},
        {name: 'you', children: []},
      ],
    };
  }
  await page.goto('/');
  // In a bootcamp the goal is the client's own.
  await signIn('bootcamp@demo.test');
  const card = page.getByRole('button', {name: /Start/});

  await page.getByRole('button', {name: 'Log weight'}).click();
  await page.getByRole('textbox', {name: 'Weight'}).fill('77,3');
  await page.getByRole('button', {name: 'Save'}).click();
  await expect(page.getByText('Weight created successfully')).toBeVisible();
  await expect(card).toContainText('77.3 kg');

  await card.click();
  await expect(page.getByRole('button', {name: /From/}).first()).toContainText('77.3');
  await page.getByRole('button', {name: 'more menu'}).click();
  await page.getByRole('button', {name: 'Edit weight goal'}).click();
  await page.getByRole('textbox', {name: 'What is your target weight?'}).fill('72,5');
  await page.getByRole('button', {name: 'Next'}).click();
  await expect(page.getByText('Weight projection')).toBeVisible();
  await page.getByRole('button', {name: 'Save'}).click();
  await expect(page.getByRole('tab', {name: 'You', selected: true})).toBeVisible();

  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(card).toContainText('72.5 kg');
  await page.reload();
  await expect(card).toContainText('77.3 kg');
  await expect(card).toContainText('72.5 kg');
});
