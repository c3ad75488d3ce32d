import {OnboardingTaskType} from '@/api/schemaTypes.generated';

import {getSupportedTasks, hasCompletedLastTask, sortByTaskCompletion, sortTasksInOrder} from './onboardingTasks';

const {ShoppingList, WeightGoal, Habit, Goal} = OnboardingTaskType;
const completedAt = '2027-01-01T10:00:00Z';

it('sorts open tasks first, and both groups in the fixed order', () => {
  const tasks = [
    {task: ShoppingList, completedAt},
    {task: WeightGoal, completedAt: null},
    {task: Habit, completedAt: null},
    {task: Goal, completedAt},
  ];
  const sorted = sortByTaskCompletion(sortTasksInOrder(tasks));
  expect(sorted.map(({task}) => task)).toEqual([WeightGoal, Habit, Goal, ShoppingList]);
});

it('skips tasks that this app version doesn’t know', () => {
  expect(getSupportedTasks([{task: 'danceClass' as never}, {task: Goal}])).toEqual([{task: Goal}]);
});

it.each([
  {what: 'the last of nine tasks', previousCount: 8, completed: 9, total: 9, celebrates: true},
  {what: 'the last but one task', previousCount: 7, completed: 8, total: 9, celebrates: false},
  {what: 'a list that loads completed', previousCount: 0, completed: 9, total: 9, celebrates: false},
  {what: 'a list that was already completed', previousCount: 9, completed: 9, total: 9, celebrates: false},
  {what: 'two tasks at once', previousCount: 7, completed: 9, total: 9, celebrates: false},
  {what: 'the only task', previousCount: 0, completed: 1, total: 1, celebrates: false},
])('celebrates $what: $celebrates', ({celebrates, ...counts}) => {
  expect(hasCompletedLastTask(counts)).toBe(celebrates);
});
