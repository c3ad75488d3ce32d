/*
 * Checks that a meal completed a day late lands in the diary of the task's own day. The test
 * drives the detail screen against a demo backend, answers the dialog and the sheet, and then
 * compares both the message and the stored entry with yesterday's date.
 */
import {act, screen, waitFor} from '@testing-library/react-native';
import {format, subDays} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {PlannerTaskDetailScreen} from '../detail/PlannerTaskDetailScreen';

it('logs the meal of yesterday’s task to yesterday’s diary', async () => {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  const yesterday = subDays(new Date(), 1);
  const task = client.tasks.find(({title}) => title === 'Prepare lunch for tomorrow')!;
  // Moved before rendering, so the screen loads the task with yesterday's time.
  task.time = yesterday.toISOString();
  await renderScreen(PlannerTaskDetailScreen, {
    backend,
    params: {clientPlannerTaskId: task.id},
    leadsTo: ['MealDetailsScreen'],
  });
  await press('Mark as completed');
  await press('Confirm');
  await press('Lunch');
  await screen.findByText(/MealDetailsScreen {/);
  // The route params hold the real callback, so the test can add food without using the meal
  // screen's controls.
  const {onAddFood} = navigationRef.getCurrentRoute()!.params as {onAddFood: (servings: number, meal: object) => void};
  act(() => onAddFood(1, {name: 'Planned soup', calories: 330}));
  expect(await screen.findByText(`Meal logged: ${format(yesterday, 'MMM d')}`)).toBeVisible();
  await waitFor(() =>
    expect(client.diary[0]).toMatchObject({name: 'Planned soup', day: format(yesterday, 'yyyy-MM-dd')}),
  );
});
