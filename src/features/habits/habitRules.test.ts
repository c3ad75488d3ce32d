/*
 * Checks the habit rules as plain functions, without rendering anything: trailing commas, the
 * habits and completion times of a day, and the milestones to celebrate. The milestone tests call
 * the functions in the same order as the sheet, which clears ended streaks, finds a due habit and
 * then records it.
 */
import type {TinyHabit} from './habitQueries';
import {keepTrailingComma, withoutTrailingCommas} from './habitTexts';
import {addCelebrated, type CelebratedMilestones, clearEndedStreaks, findHabitToCelebrate} from './streaks/milestones';
import {getHabitsOn, getTrackedAt} from './widget/habitDays';

// Two stored commas come back as one, and a comma that the user typed isn't doubled.
it.each([
  {stored: 'Walk,,', edited: 'Walk', sent: 'Walk,'},
  {stored: 'Walk,', edited: 'Run, then rest', sent: 'Run, then rest,'},
  {stored: 'Walk,', edited: 'Run,', sent: 'Run,'},
  {stored: 'Walk', edited: 'Run,', sent: 'Run,'},
  {stored: 'Walk', edited: 'Run', sent: 'Run'},
])('changing "$stored" to "$edited" sends "$sent"', ({stored, edited, sent}) => {
  expect(withoutTrailingCommas(stored)).toBe('Walk');
  expect(keepTrailingComma(edited, stored)).toBe(sent);
});

it('completes a past day at the current time of day, even across a daylight saving change', () => {
  // Months count from 0, so this is 30 March. In the EU, clocks change on 29 March 2026, so
  // subtracting 72 hours would miss 7:45 on the 27th.
  const now = new Date(2026, 2, 30, 7, 45, 10);
  expect(getTrackedAt(new Date(2026, 2, 30), now)).toEqual(now);
  expect(getTrackedAt(new Date(2026, 2, 27), now)).toEqual(new Date(2026, 2, 27, 7, 45, 10));
});

it('lists a habit from its start day on', () => {
  // The habit starts at 21:00, but midnight of the same day must already list it.
  const habit = {start: new Date(2026, 2, 4, 21).toISOString()} as TinyHabit;
  expect(getHabitsOn(new Date(2026, 2, 3), [habit])).toEqual([]);
  expect(getHabitsOn(new Date(2026, 2, 4), [habit])).toEqual([habit]);
});

it('celebrates 3, 7 and 14 days, once per streak', () => {
  let celebrated: CelebratedMilestones = {};
  // Returns the days that were celebrated. The record is kept between calls, so each call
  // continues where the last one ended.
  const celebrate = (...days: number[]) =>
    days.filter(streakDaysCount => {
      const habits = [
        {id: 'other', streakDaysCount: null},
        {id: 'habit', streakDaysCount},
      ];
      celebrated = clearEndedStreaks(celebrated, habits);
      const due = findHabitToCelebrate(celebrated, habits);
      if (due) celebrated = addCelebrated(celebrated, due);
      return due;
    });
  expect(celebrate(1, 2, 3, 3, 4, 6, 7, 8, 14, 15, 21)).toEqual([3, 7, 14]);
  // Without its first day, a new streak looks like the old one.
  expect(celebrate(2, 3)).toEqual([]);
  // Day 1 empties the record, so 3 is due again, and the earlier 7 and 14 are gone.
  expect(celebrate(1, 2, 3)).toEqual([3]);
  expect(celebrated).toEqual({habit: [3]});
});

it('resets all restarted streaks at once, and celebrates one habit at a time', () => {
  const days = (streakDaysCount: number) => ['a', 'b'].map(id => ({id, streakDaysCount}));
  const before = {a: [3, 7], b: [3]};
  // The sheet compares the objects to see whether it must update its state, so an equal copy
  // wouldn't do.
  expect(clearEndedStreaks(before, days(2))).toBe(before);
  const after = clearEndedStreaks(before, days(1));
  expect(after).toEqual({a: [], b: []});
  expect(findHabitToCelebrate(after, days(3))?.id).toBe('a');
  expect(findHabitToCelebrate({...after, a: [3]}, days(3))?.id).toBe('b');
});
