/*
 * Follows recipes through the nutrition tab: filtering the recipe book and marking a favourite, a
 * client's own recipe from creation to deletion, and the effect of the calorie goal on diary and
 * recipes. Every test begins with the app started on the same four widgets, and mostly moves
 * between screens with `viewAll`, `button` and the browser's back navigation. The second test also
 * checks the stored recipe in the backend.
 */
import type {Page} from '@playwright/test';

import {expect, showTabs, test} from './fixtures';

/** Excludes hidden pages and covered screens. */
const within = (page: Page) => page.locator(':not([inert] *)');
/**
 * By default a string matches part of a name, regardless of case. Pass `exact` where a short label
 * such as "Add" is also part of a longer one, as in "Add ingredients".
 */
const button = (page: Page, name: string | RegExp, exact = false) =>
  page.getByRole('button', {name, exact}).and(within(page));
/** The button next to a widget's title. */
const viewAll = (page: Page, widget: string) =>
  page.getByRole('heading', {name: widget, exact: true}).locator('xpath=following::*[@role="button"][1]');

/**
 * Kept in memory, so the upload needs no image file on disk; the name and type are supplied where
 * it is used.
 */
const PHOTO = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test.beforeEach(async ({backend, start}) => {
  showTabs(backend, {nutrition: ['foodDiary', 'mealFavorites', 'recipeBook', 'clientRecipes']});
  await start();
});

test('a recipe from the recipe book can be added to the favourites', async ({page}) => {
  await viewAll(page, 'Recipe book').click();
  await page.getByRole('tab', {name: 'Pasta'}).click();
  await button(page, 'Filter').click();
  await page.getByRole('checkbox', {name: 'Vegetarian'}).click();
  await page.getByRole('checkbox', {name: 'Contains lactose'}).click();
  // The label carries a recipe count while there are changes to apply. After reopening, the button
  // is plain "Apply", which the exact match below relies on.
  await button(page, /^Apply \(\d+ recipes\)$/).dblclick();
  await expect(page.getByRole('tab', {name: 'Pasta'})).toHaveCount(0);
  await expect(page.getByRole('tab', {name: 'All'})).toHaveAttribute('aria-selected', 'true');
  // Closing the sheet doesn't reset the filters.
  await button(page, 'Filter').click();
  // The two boxes ticked above, vegetarian and lactose, must still be the only ones ticked.
  await expect(page.getByRole('checkbox', {checked: true})).toHaveCount(2);
  await button(page, 'Apply', true).click();

  await button(page, /Red lentil soup/)
    .first()
    .click();
  await button(page, 'Favorite').click();
  await expect(page.getByText('This recipe has been added to favorites')).toBeVisible();
  await page.goBack();
  await page.goBack();
  await viewAll(page, 'Favorites').click();
  await page.getByRole('tab', {name: 'Recipe book'}).click();
  await expect(button(page, /Red lentil soup/)).toBeVisible();
});

test('a client can create a recipe with a photo, edit it and delete it', async ({page, backend}) => {
  // Looks the recipe up at each call, so it finds the new one after creation and nothing after
  // deletion. The name given below must therefore keep beginning with "Egg".
  const getRecipe = () => backend.store().clients[0]!.recipes.find(({name}) => name?.startsWith('Egg'));
  await viewAll(page, 'My Recipes').click();
  await button(page, 'Create recipe').click();
  await page.getByRole('textbox', {name: 'Name'}).fill('Eggs à la Mum');
  // Listening has to begin before the click that opens the chooser, or the event could be missed.
  // The promise is awaited only afterwards, since awaiting it here would block the click.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Recipe photo').click();
  await (await chooser).setFiles({name: 'eggs.png', mimeType: 'image/png', buffer: PHOTO});

  await button(page, 'Add ingredients').click();
  await page.getByPlaceholder('Search food or recipe').click();
  await page.keyboard.type('egg', {delay: 30});
  await button(page, '+ Egg', true).click();
  await page.getByText('Cancel', {exact: true}).click();
  await button(page, 'Add', true).click();
  await button(page, 'Create', true).dblclick();
  await expect(page.getByText('Recipe created')).toBeVisible();
  // The double click on "Create" must leave one recipe, not two.
  await expect(button(page, /Eggs à la Mum/)).toHaveCount(1);
  expect(getRecipe()?.image).toBeTruthy();

  await page.reload();
  await button(page, /Eggs à la Mum/).click();
  await button(page, 'more menu').click();
  await button(page, 'Edit').click();
  // Nothing has been edited yet, so there is nothing to save.
  await expect(button(page, 'Update', true)).toBeDisabled();
  await page.getByRole('textbox', {name: 'Notes'}).fill('Six minutes.');
  await button(page, /^Egg/).click();
  await page.getByRole('textbox', {name: 'Serving size'}).fill('3');
  // Two buttons named "Update" are used in turn: this one confirms the ingredient's amount, the
  // later one saves the recipe.
  await button(page, 'Update', true).click();
  await expect(button(page, /^Egg/)).toContainText('3 pieces');
  await button(page, 'Update', true).dblclick();
  await expect(page.getByText('Recipe updated')).toBeVisible();
  await expect(page.getByText('Six minutes.').and(within(page))).toBeVisible();
  await expect(page.getByText('3 pieces', {exact: true})).toBeVisible();

  await button(page, 'more menu').click();
  await button(page, 'Delete').click();
  await button(page, 'Confirm').dblclick();
  await expect(page.getByText('Recipe deleted')).toBeVisible();
  // Seeing another recipe shows that the list has loaded; only then does the absence of the
  // deleted one mean anything.
  await expect(button(page, /Protein pancakes/)).toBeVisible();
  await expect(button(page, /Eggs à la Mum/)).toHaveCount(0);
  expect(getRecipe()).toBeUndefined();
});

test('changing the daily calorie goal updates the diary and the recipes', async ({page}) => {
  const openDiary = () => button(page, /calories logged today/).click();
  await openDiary();
  // Makes sure the goal isn't 1,750 already, so that finding it later proves the change.
  await expect(page.getByText('of 1,750 kcal')).toHaveCount(0);
  await page.goBack();

  await button(page, 'Adjust daily calories').click();
  const goal = page.getByRole('textbox', {name: 'Daily goal'});
  await expect(goal).not.toHaveValue('');
  // The recipe check at the end depends on this number: 1750 × 0.3 = 525 calories for lunch.
  await goal.fill('1750');
  await button(page, 'Save').dblclick();
  await expect(page.getByText('Daily calories adjusted')).toBeVisible();

  await openDiary();
  await expect(page.getByText('of 1,750 kcal').first()).toBeVisible();
  await page.goBack();
  await viewAll(page, 'Recipe book').click();
  // Lunch has 30% of the daily calories.
  await expect(button(page, /Red lentil soup.*525 calories/).first()).toBeVisible();
});
