import {OnboardingTaskType} from '@/api/schemaTypes.generated';

import {getCachedTasks, hasCompletedLastTask, sortByTaskCompletion, sortTasksInOrder} from './onboardingTasks';

const {ShoppingList, WeightGoal, Habit, Goal} = OnboardingTaskType;
const completedAt = '2027-01-01T10:00:00Z';

it('puts what is left to do first, each part in the fixed order', () => {
  const tasks = [
    {task: ShoppingList, completedAt},
    {task: WeightGoal, completedAt: null},
    {task: Habit, completedAt: null},
    {task: Goal, completedAt},
  ];
  const sorted = sortByTaskCompletion(sortTasksInOrder(tasks));
  expect(sorted.map(({task}) => task)).toEqual([WeightGoal, Habit, Goal, ShoppingList]);
});

it('leaves out what only a newer app can explain', () => {
  expect(getCachedTasks([{task: 'danceClass' as never}, {task: Goal}])).toEqual([{task: Goal}]);
});

it.each([
  {what: 'the last of nine', before: 8, completed: 9, total: 9, celebrates: true},
  {what: 'the last but one', before: 7, completed: 8, total: 9, celebrates: false},
  {what: 'a list that arrives complete', before: 0, completed: 9, total: 9, celebrates: false},
  {what: 'a list that was complete', before: 9, completed: 9, total: 9, celebrates: false},
  {what: 'two at once', before: 7, completed: 9, total: 9, celebrates: false},
  {what: 'the only task', before: 0, completed: 1, total: 1, celebrates: false},
])('celebrates $what: $celebrates', ({celebrates, ...counts}) => {
  expect(hasCompletedLastTask(counts)).toBe(celebrates);
});
