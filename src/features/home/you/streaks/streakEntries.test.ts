/*
 * Checks which goals and habits become streak entries, their order, and which seven days the
 * flames show for a given length.
 */
import {TrackingGoalType} from '@/api/schemaTypes.generated';

import {getFlames, getStreakEntries} from './streakEntries';

type Lists = Parameters<typeof getStreakEntries>[0];
type Goal = NonNullable<Lists['trackingGoalsWithLogs']>[number];
type Habit = NonNullable<Lists['tinyHabits']>[number];

/**
 * Only sets the fields that matter here, hence the cast. A `length` of null makes the whole streak
 * null, like a goal without one.
 */
const goal = (id: string, length: number | null, other: Partial<Goal> = {}) =>
  ({id, type: TrackingGoalType.Steps, frequency: 'daily', end: null, streak: length && {id, length}, ...other}) as Goal;
const habit = (id: string, behaviour: string, streakDaysCount: number) => ({id, behaviour, streakDaysCount}) as Habit;

it('lists habits and daily goals without an end date, sorted by streak length, then by name', () => {
  // Water and steps both have 5 days, so the name decides: "drink water" comes before "Steps"
  // regardless of case, and has lost its comma. The goal without a streak counts as 0 days and
  // comes last.
  const entries = getStreakEntries(
    {
      trackingGoalsWithLogs: [
        goal('none', null),
        goal('steps', 5),
        goal('weekly', 9, {frequency: 'weekly'} as Partial<Goal>),
        goal('ended', 9, {end: '2026-01-01T00:00:00.000Z'}),
      ],
      tinyHabits: [habit('water', 'drink water,', 5), habit('walk', 'Walk', 6)],
    },
    () => 'Steps',
  );
  expect(entries.map(({id, title, streakDaysCount}) => [id, title, streakDaysCount])).toEqual([
    ['walk', 'Walk', 6],
    ['water', 'drink water', 5],
    ['steps', 'Steps', 5],
    ['none', 'Steps', 0],
  ]);
});

it.each([
  [0, '1 2 3 4 5 6 7'],
  [1, '(1) 2 3 4 5 6 7'],
  [3, '+1 +2 (3) 4 5 6 7'],
  [10, '+7 +8 +9 (10) 11 12 13'],
])('shows a streak of %i days as %s', (length, expected) => {
  // Writes a done day as "+1", the current one as "(1)" and one ahead as "1", so that a row's days
  // and states fit in one string.
  const write = {done: (day: number) => `+${day}`, current: (day: number) => `(${day})`, ahead: String};
  expect(
    getFlames(length)
      .map(({day, state}) => write[state](day))
      .join(' '),
  ).toBe(expected);
});
