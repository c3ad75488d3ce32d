/*
 * Tests how task data turns into form values and back into mutation input, along with the default
 * time, the recurrence check and the metadata. The clock stands still at 14:10 on a Wednesday,
 * because several of these functions compare a time with now or today. Expected values follow from
 * that moment unless a case sets its own.
 */
import type {PlannerTaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {
  ClientPlannerTaskCategory as Category,
  ClientPlannerTaskRecurrence as Repeat,
} from '@/api/schemaTypes.generated';

import {mapCategoryDetailsToMetadata} from '../taskDetails';
import {getDefaultTime, getRecurrenceError, getTaskChanges, getTaskInput, getTaskValues} from './taskForm';

// By default a Wednesday.
const at = (clock: string, day = '2026-03-11') => new Date(`${day}T${clock}:00`);

// The past, today and the next half hour depend on this moment: 14:10 makes 14:30 the default
// time.
beforeEach(() => jest.useFakeTimers({now: at('14:10')}));
afterEach(() => jest.useRealTimers());

const loaded: PlannerTaskFragment = {
  __typename: 'ClientPlannerTask',
  id: '1',
  title: 'Stretch',
  note: null,
  category: Category.Wellbeing,
  time: at('18:00').toISOString(),
  durationMinutes: 20,
  remindAt: null,
  recurrence: null,
  metadata: {__typename: 'ClientPlannerTaskEmptyMetadata'},
};
/**
 * Runs before the fake clock is set, which is fine because edit mode keeps the task's time without
 * reading the clock.
 */
const values = getTaskValues(loaded, 'edit');

// At 10:30 sharp the result is 11:00, since a full 30 minutes are added. At 23:40 the next half
// hour is already on the 12th, so the days to a selected 14th are counted from there: two, not
// three.
it.each([
  ['10:05', undefined, at('10:30')],
  ['10:30', undefined, at('11:00')],
  ['10:45', undefined, at('11:00')],
  ['23:40', undefined, at('00:00', '2026-03-12')],
  ['23:40', at('23:40'), at('00:00', '2026-03-12')],
  ['23:40', at('00:00', '2026-03-14'), at('00:00', '2026-03-14')],
  ['14:10', at('00:00', '2026-03-14'), at('14:30', '2026-03-14')],
  ['14:10', at('23:59', '2026-03-09'), at('14:30', '2026-03-09')],
])('at %s, with the day %s selected, a new task defaults to %s', (now, selectedDate, time) => {
  jest.setSystemTime(at(now));
  expect(getDefaultTime(selectedDate)).toEqual(time);
});

// Part minutes are cut off: 90 seconds before the task becomes 1 minute.
it.each([
  [null, null],
  [at('18:00'), 0],
  [new Date(at('18:00').getTime() - 90_000), 1],
  [at('16:30'), 90],
])('converts the reminder time %s to %s minutes before the task', (remindAt, reminder) => {
  expect(getTaskValues({...loaded, remindAt: remindAt?.toISOString() ?? null}, 'edit').reminder).toBe(reminder);
});

// Only a duplicate of a past task moves, to the next half hour of today. An edited task keeps its
// past time.
it.each([
  ['edit', '2026-03-10', at('18:00', '2026-03-10')],
  ['duplicate', '2026-03-10', at('14:30')],
  ['duplicate', '2026-03-18', at('18:00', '2026-03-18')],
] as const)('%s: a task of %s gets the time %s', (mode, day, time) => {
  expect(getTaskValues({...loaded, time: at('18:00', day).toISOString()}, mode).time).toEqual(time);
});

// March 14 and 15 are a Saturday and a Sunday, and the 11th and 13th are weekdays. Weekly
// repetition fits any day.
it.each([
  [Repeat.EveryWeekend, '2026-03-11', 'repeat_incorrect_time_every_weekend'],
  [Repeat.EveryWeekend, '2026-03-14', undefined],
  [Repeat.EveryWeekDay, '2026-03-15', 'repeat_incorrect_time_every_weekday'],
  [Repeat.EveryWeekDay, '2026-03-13', undefined],
  [Repeat.EveryWeek, '2026-03-15', undefined],
  [null, '2026-03-15', undefined],
])('recurrence %s with a task on %s returns the error %s', (recurrence, day, problem) => {
  expect(getRecurrenceError(at('09:00', day), recurrence)).toBe(problem);
});

it('sends timestamps, and distinguishes a reminder at the start from no reminder', () => {
  expect(getTaskInput({...values, title: ' Stretch  ', reminder: 0, recurrence: Repeat.EveryDay})).toEqual({
    title: 'Stretch',
    note: '',
    durationMinutes: 20,
    time: loaded.time,
    remindAt: loaded.time,
    recurrence: 'everyDay',
  });
  expect(getTaskInput({...values, reminder: null}).remindAt).toBeNull();
  // A task on the day before can't repeat, so the chosen recurrence is dropped.
  expect(getTaskInput({...values, time: at('18:00', '2026-03-10'), recurrence: Repeat.EveryDay}).recurrence).toBeNull();
});

// On the past day, `getTaskInput` alone would send null. The stored recurrence replaces it, so
// saving another field doesn't end the series.
it.each([
  ['unchanged', '2026-03-11', Repeat.EveryDay, Repeat.EveryDay],
  ['unchanged on a past day, where the field is hidden', '2026-03-10', Repeat.EveryDay, Repeat.EveryDay],
  ['changed', '2026-03-11', Repeat.EveryWeek, Repeat.EveryWeek],
  ['removed', '2026-03-11', null, null],
])('sends the recurrence when it is %s', (_name, day, recurrence, sent) => {
  const changes = getTaskChanges({...values, time: at('18:00', day), recurrence}, {recurrence: Repeat.EveryDay});
  expect(changes.recurrence).toBe(sent);
});

it('sends only the session id for a training task', () => {
  const details = {workoutSessionId: 's', trackingActivityType: 'running'} as const;
  expect(mapCategoryDetailsToMetadata(Category.Activity, details)).toEqual({workoutSessionId: 's'});
  expect(mapCategoryDetailsToMetadata(Category.Meal, {mealId: 'm'})).toEqual({mealId: 'm'});
  expect(mapCategoryDetailsToMetadata(Category.Sleep)).toEqual({});
});
