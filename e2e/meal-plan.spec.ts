/*
 * Walks through the meal plan in a browser against the demo backend, first logging one meal and
 * then scrolling a very long list. Both tests change the backend's store before start, so that the
 * app loads the prepared plan. They then reach the meals by the same route through the
 * introduction. The results are read from the page, as the diary text and as measured positions of
 * titles.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';

import {expect, showTabs, test} from './fixtures';

// The introduction loads an external font, and Playwright tries to run scripts in its sandboxed frame.
test.use({expectedErrors: [/ERR_NAME_NOT_RESOLVED|ERR_INTERNET_DISCONNECTED|^Blocked script/]});

function showMealPlans(backend: DemoBackend) {
  showTabs(backend, {today: [], nutrition: ['mealPlan']});
}

async function openMealPlan(page: Page) {
  await page.getByRole('tab', {name: 'Nutrition'}).click();
  await page.getByRole('button', {name: /Lean and strong/}).click();
  await page.getByRole('button', {name: 'Go to meal plan'}).click();
  await expect(page.getByRole('tab', {name: 'Small hunger'})).toBeVisible();
}

test('a meal of the plan can be logged in the food diary', async ({page, backend, start}) => {
  showMealPlans(backend);
  // Seeded diary entries could also match the serving text, which the end of this test expects
  // exactly once.
  for (const client of backend.store().clients) client.diary = [];
  await start();
  await openMealPlan(page);
  // The introduction is displayed only once.
  await page.getByRole('button', {name: 'back'}).click();
  await page.getByRole('button', {name: /Lean and strong/}).click();

  await page.getByRole('tab', {name: 'Lunch'}).click();
  await page.getByText('Tuna wrap with cottage cheese').click();
  await expect(page.getByText('Mix tuna and cottage cheese.')).toBeVisible();

  await page.getByRole('button', {name: 'Add to Food diary'}).click();
  await page.getByRole('button', {name: 'Dinner'}).click();
  const servings = page.getByRole('textbox', {name: 'Serving size'});
  await expect(servings).toBeFocused();
  await servings.fill('1,5');
  // The double click checks that a second tap doesn't log the meal again. The serving count of
  // 1,5, typed with a comma, must appear as one entry with 1.5.
  await page.getByRole('button', {name: 'Add', exact: true}).dblclick();
  await page.getByRole('button', {name: 'Open Food diary'}).click();
  await expect(page.getByText(/^1\.5 servings/)).toHaveCount(1);
});

test('images stay next to their meals while scrolling through 100 meals', async ({page, backend, start}) => {
  showMealPlans(backend);
  const group = backend.store().mealPlan.mealGroups![0]!;
  const known = backend.store().meals;
  // The known meals repeat until there are 100, so each copy needs its own id, hash and name. The
  // numbers run from "1. " to "100. ", and the titles later serve as map keys.
  group.meals = Array.from({length: 100}, (_, place) => {
    const meal = known[place % known.length]!;
    return {...meal, id: `${meal.id}-${place}`, hash: `${place}`, name: `${place + 1}. ${meal.name}`};
  });
  // Images that load late must not move the content.
  await page.route(/\/files\//, async route => {
    await new Promise(resolve => setTimeout(resolve, 300));
    await route.continue();
  });
  await start();
  await openMealPlan(page);

  const jumps = await page.getByText(/^1\. /).evaluate(async element => {
    let list = element.parentElement;
    // Climbs to the nearest ancestor with over 1000 pixels of hidden content, which passes over
    // small boxes that barely overflow.
    while (list && list.scrollHeight <= list.clientHeight + 1000) list = list.parentElement;
    if (!list) throw new Error('Nothing scrolls');
    const places = new Map<string, number>();
    const found: string[] = [];
    const look = () => {
      for (const title of list.querySelectorAll('div')) {
        if (!/^\d+\. /.test(title.textContent) || title.children.length > 0) continue;
        // Adding the scroll offset turns the position on screen into one within the content. A
        // title at 400 with offset 150 gives 550, and after 150 more pixels it is at 250 with
        // offset 300, again 550.
        const place = Math.round(title.getBoundingClientRect().top + list.scrollTop);
        const before = places.get(title.textContent);
        if (before !== undefined && Math.abs(before - place) > 1)
          found.push(`${title.textContent}: ${before}, ${place}`);
        places.set(title.textContent, place);
      }
    };
    const frame = () => new Promise(requestAnimationFrame);
    // Goes down and back up in 200 steps of 150 pixels each way. The two frames after each step
    // let the list render before it is measured.
    for (const step of [150, -150]) {
      for (let moved = 0; moved < 30_000; moved += 150) {
        list.scrollTop += step;
        await frame();
        await frame();
        look();
      }
    }
    return {found, seen: places.size};
  });
  expect(jumps.found).toEqual([]);
  // Without this count, a list that rendered no titles would pass the check for jumps.
  expect(jumps.seen).toBe(100);
});
