import type {TinyHabit} from './habitQueries';
import {keepTrailingComma, withoutTrailingCommas} from './habitTexts';
import {clearEndedStreaks, congratulate, type Congratulations, findHabitDue} from './streaks/milestones';
import {getHabitsOn, getTrackedAt} from './widget/habitDays';

it.each([
  {stored: 'Walk,,', edited: 'Walk', sent: 'Walk,'},
  {stored: 'Walk,', edited: 'Run, then rest', sent: 'Run, then rest,'},
  {stored: 'Walk,', edited: 'Run,', sent: 'Run,'},
  {stored: 'Walk', edited: 'Run,', sent: 'Run,'},
  {stored: 'Walk', edited: 'Run', sent: 'Run'},
])('stores "$edited" in place of "$stored" as "$sent"', ({stored, edited, sent}) => {
  expect(withoutTrailingCommas(stored)).toBe('Walk');
  expect(keepTrailingComma(edited, stored)).toBe(sent);
});

it('ticks a day at the present time of day, over a change of the clocks too', () => {
  const now = new Date(2026, 2, 30, 7, 45, 10);
  expect(getTrackedAt(new Date(2026, 2, 30), now)).toEqual(now);
  expect(getTrackedAt(new Date(2026, 2, 27), now)).toEqual(new Date(2026, 2, 27, 7, 45, 10));
});

it('lists a habit from the day of its start on', () => {
  const habit = {start: new Date(2026, 2, 4, 21).toISOString()} as TinyHabit;
  expect(getHabitsOn(new Date(2026, 2, 3), [habit])).toEqual([]);
  expect(getHabitsOn(new Date(2026, 2, 4), [habit])).toEqual([habit]);
});

it('congratulates on 3, 7 and 14 days, once in each streak that it sees begin', () => {
  let congratulations: Congratulations = {};
  const celebrate = (...days: number[]) =>
    days.filter(streakDaysCount => {
      const habits = [
        {id: 'other', streakDaysCount: null},
        {id: 'habit', streakDaysCount},
      ];
      congratulations = clearEndedStreaks(congratulations, habits);
      const due = findHabitDue(congratulations, habits);
      if (due) congratulations = congratulate(congratulations, due);
      return due;
    });
  expect(celebrate(1, 2, 3, 3, 4, 6, 7, 8, 14, 15, 21)).toEqual([3, 7, 14]);
  // Without its first day a streak can't be told from the last one.
  expect(celebrate(2, 3)).toEqual([]);
  expect(celebrate(1, 2, 3)).toEqual([3]);
  expect(congratulations).toEqual({habit: [3]});
});

it('forgets all ended streaks at once, and celebrates one after the other', () => {
  const days = (streakDaysCount: number) => ['a', 'b'].map(id => ({id, streakDaysCount}));
  const before = {a: [3, 7], b: [3]};
  expect(clearEndedStreaks(before, days(2))).toBe(before);
  const after = clearEndedStreaks(before, days(1));
  expect(after).toEqual({a: [], b: []});
  expect(findHabitDue(after, days(3))?.id).toBe('a');
  expect(findHabitDue({...after, a: [3]}, days(3))?.id).toBe('b');
});
