import {act, screen, waitFor} from '@testing-library/react-native';

import {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {OnboardingTaskListScreen} from './OnboardingTaskListScreen';
import {OnboardingTaskScreen} from './OnboardingTaskScreen';
import {OnboardingTasksWidget} from './OnboardingTasksWidget';

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

it('can reload the list after an error, and opens a task', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'OnboardingTaskListScreen_TasksQuery', message: 'broken', times: 1});
  await renderScreen(OnboardingTaskListScreen, {backend, leadsTo: ['OnboardingTaskScreen']});
  await press('Try again');
  expect(await screen.findByText('6')).toBeVisible();
  await press(/^Weight goal, Set/);
  expect(await screen.findByText('OnboardingTaskScreen {"task":"weightGoal"}')).toBeVisible();
});

it.each<[string, RegExp | string, (backend: ReturnType<typeof createDemoBackend>) => void]>([
  [
    'only the tasks fail to load',
    'Something went wrong',
    ({faults}) => faults.add({match: 'OnboardingTaskListScreen_TasksQuery', field: 'onboardingTasks'}),
  ],
  [
    'there are no tasks',
    'No tasks yet',
    backend => {
      backend.store().clients[0]!.onboardingTasks = [];
    },
  ],
])('shows a message and a retry button if %s', async (_case, message, prepare) => {
  const backend = createDemoBackend();
  const [client] = backend.store().clients;
  const {onboardingTasks} = client!;
  prepare(backend);
  await renderScreen(OnboardingTaskListScreen, {backend});
  expect(await screen.findByText(message)).toBeVisible();
  backend.faults.clear();
  client!.onboardingTasks = onboardingTasks;
  await press('Try again');
  expect(await screen.findByText('Weight goal')).toBeVisible();
});

it.each([
  [OnboardingTaskType.WeightGoal, 'WeightGoalEditScreen', 'Set weight goal'],
  [OnboardingTaskType.Goal, 'GoalCreationScreen', 'Create a goal'],
  [OnboardingTaskType.Activity, 'AddActivityScreen', 'Add an activity'],
  [OnboardingTaskType.FoodDiary, 'FoodDiaryScreen', 'Log a meal'],
  [OnboardingTaskType.CheckIn, 'CheckInScreen', 'Complete a check-in'],
  [OnboardingTaskType.Habit, 'TinyHabitsCreateScreen', 'Create a habit'],
  ['danceClass' as never, 'AddActivityScreen', 'Add an activity'],
])('the task %s opens %s', async (task, route, button) => {
  await renderScreen(OnboardingTaskScreen, {params: {task}, leadsTo: [route]});
  await press(button);
  expect(await screen.findByText(`${route} {}`)).toBeVisible();
});

it('a task without a feature to open can be marked as completed, even after an error', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'OnboardingTaskScreen_Complete', message: 'broken', times: 1});
  const task = OnboardingTaskType.ShoppingList;
  await renderScreen(OnboardingTaskScreen, {backend, params: {task}, leadsTo: ['OnboardingTaskListScreen']});
  expect(await screen.findAllByRole('button')).toHaveLength(1);
  await press('Mark as completed');
  expect(await screen.findByText('Unable to update task status')).toBeVisible();
  const tasks = backend.store().clients[0]!.onboardingTasks;
  expect(tasks.find(one => one.task === task)?.completedAt).toBeNull();
  await press('Mark as completed');
  await waitFor(() => expect(tasks.find(one => one.task === task)?.completedAt).toBeTruthy());
  expect(await screen.findByText('OnboardingTaskListScreen {}')).toBeVisible();
});

it('shows only "Mark as completed" if the task was done but completing it failed', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'OnboardingTaskScreen_Complete', message: 'broken', times: 1});
  const params = {task: OnboardingTaskType.Habit};
  await renderScreen(OnboardingTaskScreen, {backend, params, leadsTo: ['TinyHabitsCreateScreen']});
  await press('Create a habit');
  const route = navigationRef.getCurrentRoute() as {params: {onComplete: () => void}} | undefined;
  act(() => route?.params.onComplete());
  expect(await screen.findByText('Unable to update task status')).toBeVisible();
  act(() => navigationRef.goBack());
  expect(await screen.findByRole('button', {name: 'Mark as completed'})).toBeEnabled();
  expect(screen.queryByRole('button', {name: 'Create a habit'})).toBeNull();
});

it('the widget shows no progress if the tasks fail to load', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'OnboardingTasksWidget_Tasks', message: 'broken'});
  await renderScreen(OnboardingTasksWidget, {backend, account: 'first-steps@demo.test'});
  await waitFor(() => expect(screen.getByText('Get started')).toBeVisible());
  expect(screen.queryByText(/completed/)).toBeNull();
});
