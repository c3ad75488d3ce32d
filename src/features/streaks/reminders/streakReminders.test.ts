/*
 * Checks which reminders are left on the phone after one or more calls of `syncStreakReminders`.
 * The notification functions are replaced by an array that plays the phone's schedule: scheduling
 * appends, cancelling filters and reading returns a copy. The clock is fixed to Monday, 8 June
 * 2026, 09:42:13 local time, and tests move it to imitate opening the app later. Ids count up from
 * 0 in each test, so they show which reminders were kept and which were created anew.
 */
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import type {PendingReminder, Reminder} from '@/platform/notifications.types';
import {timeZone} from '@/platform/timeZone';

import type {StreakGoal} from '../useStreakGoals';
import {syncStreakReminders} from './streakReminders';

/** The reminders stored on the phone, as JSON whose fields may be reordered. */
let phone: (PendingReminder & Reminder)[];
const schedule = jest.spyOn(notifications, 'scheduleReminder');
const cancel = jest.spyOn(notifications, 'cancelReminder');
const getPending = jest.spyOn(notifications, 'getPendingReminders');

/**
 * A `JSON.stringify` replacer that reverses the fields of every nested object, so `{id, length}`
 * is stored as `{length, id}`. Arrays keep their order, since the last log has a meaning. A sync
 * that compared reminders by their raw JSON would fail to recognise its own.
 */
const reverseFields = (_: string, value: unknown): unknown =>
  value && typeof value === 'object' && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).reverse())
    : value;

beforeEach(() => {
  jest.useFakeTimers({now: new Date(2026, 5, 8, 9, 42, 13)});
  jest.clearAllMocks();
  phone = [];
  // A stored mode bypasses the random choice, which keeps the expected actions fixed.
  keyValueStore.set('streakNotificationMode', 'natural');
  let count = 0;
  schedule.mockImplementation(async reminder => {
    const data = JSON.parse(JSON.stringify(reminder.data, reverseFields)) as Reminder['data'];
    phone.push({...reminder, data, id: String(count++)});
  });
  // Returns a copy, so a sync keeps the list it has read even if the schedule changes afterwards.
  getPending.mockImplementation(async () => [...phone]);
  cancel.mockImplementation(async id => {
    phone = phone.filter(reminder => reminder.id !== id);
  });
});
afterEach(() => jest.useRealTimers());

/**
 * Each character of `days` becomes one log, "c" for completed and anything else for frozen. With
 * `loggedAt` null, the first reminder falls on the next day.
 */
const createGoal = (length: number, days = 'c'.repeat(length)) =>
  ({
    id: 'goal',
    type: 'steps',
    streak: {
      id: 'streak',
      length,
      celebrated: false,
      logs: days.split('').map((day, index) => ({
        id: `${index}`,
        loggedAt: null,
        type: day === 'c' ? 'completed' : 'frozen',
      })),
    },
  }) as StreakGoal;

/**
 * Makes texts predictable by joining the last two parts of the key with the length and goal type.
 * For example, `goals.streaks.notifications.regular.pushy_title` with length 2 gives
 * "regular.pushy_title 2 goals.steps".
 */
const t = (key: string, {length, goalType}: Record<string, unknown> = {}) =>
  [key.split('.').slice(-2).join('.'), length, goalType].filter(Boolean).join(' ');
const sync = (goals: StreakGoal[], isEnabled = true) => syncStreakReminders({goals, isEnabled, t});
/**
 * The first 24 characters of a date string end after the seconds, which leaves out the time zone
 * of the machine.
 */
const pending = () => phone.map(({date, data}) => [date.toString().slice(0, 24), data.trackingAction]);

/**
 * Only the hour is set to 17. Minutes and seconds carry over from the current time, hence
 * 17:42:13.
 */
const TUESDAY = ['Tue Jun 09 2026 17:42:13', 'NaturalNotificationOpened'];
const WEDNESDAY = ['Wed Jun 10 2026 17:42:13', 'NaturalFreezeNotificationOpened'];

it.each<[string, StreakGoal[], unknown[]]>([
  ['schedules nothing without goals', [], []],
  ['schedules nothing for a goal without a streak', [{...createGoal(2), streak: null}], []],
  ['schedules nothing on the first day of a streak', [createGoal(1)], []],
  ['schedules one reminder for a streak', [createGoal(2)], [TUESDAY]],
  ['schedules two reminders for a streak that can freeze', [createGoal(7)], [TUESDAY, WEDNESDAY]],
])('%s', async (_name, goals, expected) => {
  await sync(goals);
  expect(pending()).toEqual(expected);
});

it('keeps the reminders of an unchanged streak, even if two syncs overlap', async () => {
  // The second sync must wait for the first and then find its reminders. The two expected calls
  // are one regular and one freeze reminder, not one per sync.
  await Promise.all([sync([createGoal(7)]), sync([createGoal(7)])]);
  await sync([createGoal(7)]);
  expect(schedule).toHaveBeenCalledTimes(2);
  expect(cancel).not.toHaveBeenCalled();
});

it('keeps today’s reminder if the app is opened in the morning', async () => {
  const goal = createGoal(8);
  await sync([goal]);
  // Tuesday at 08:00 is before the reminder of 17:42:13, so cancelling or moving it would lose
  // today's reminder. Dropping the first log leaves the last one with id 7, and `celebrated` isn't
  // part of the key, so the key stays the same.
  jest.setSystemTime(new Date(2026, 5, 9, 8, 0));
  // The query now returns the logs of other days.
  await sync([{...goal, streak: {...goal.streak!, logs: goal.streak!.logs!.slice(1), celebrated: true}}]);
  expect(pending()).toEqual([TUESDAY, WEDNESDAY]);
});

it.each([
  ['morning', 9, ['Mon Jun 08 2026 17:00:00', 'Tue Jun 09 2026 17:00:00']],
  ['evening', 20, ['Tue Jun 09 2026 17:00:00']],
])('in the %s (%i:00), with the last log from yesterday, schedules %j', async (_, hour, expected) => {
  jest.setSystemTime(new Date(2026, 5, 8, hour));
  const goal = createGoal(7);
  // A last log from 7 June means that 8 June is still open, so reminders start today. At 09:00
  // both dates lie ahead. At 20:00 today's 17:00 has passed and is filtered out, which leaves the
  // freeze reminder of the 9th.
  goal.streak!.logs!.at(-1)!.loggedAt = new Date(2026, 5, 7, 23).toISOString();
  await sync([goal]);
  expect(pending().map(([date]) => date)).toEqual(expected);
});

it('replaces the reminders of a changed streak, but not other notifications', async () => {
  // Has no `streak` in its data, which is how a sync tells foreign notifications from its own.
  phone.push({id: 'other', title: '', body: '', date: new Date(), data: {screen: 'TodayScreen'}, channelId: 'message'});
  await sync([createGoal(2)]);
  jest.setSystemTime(new Date(2026, 5, 9, 20, 5));
  // The length is part of the key, so growing from 2 to 3 cancels reminder 0 and schedules
  // reminder 1 for the next day at 17:05.
  await sync([createGoal(3)]);
  expect(phone.map(({id}) => id)).toEqual(['other', '1']);
  expect(phone[1]?.date).toEqual(new Date(2026, 5, 10, 17, 5));
  await sync([createGoal(3)], false);
  expect(phone.map(({id}) => id)).toEqual(['other']);
});

it('reschedules reminders after a time zone change', async () => {
  await sync([createGoal(2)]);
  // The zone is stored with each reminder and compared on the next sync, so a different name makes
  // the old key stale.
  jest.spyOn(timeZone, 'getName').mockReturnValue('Asia/Tokyo');
  await sync([createGoal(2)]);
  expect(phone.map(({id}) => id)).toEqual(['1']);
  jest.mocked(timeZone.getName).mockRestore();
});

it('uses urgent texts on some phones', async () => {
  keyValueStore.set('streakNotificationMode', 'pushy');
  await sync([createGoal(2)]);
  expect(phone[0]).toMatchObject({
    title: 'regular.pushy_title 2 goals.steps',
    data: {trackingAction: 'PushyNotificationOpened'},
  });
});

it('selects the wording once per phone, and only if reminders are enabled', async () => {
  keyValueStore.remove('streakNotificationMode');
  // A disabled sync returns before any text is built, so no mode is drawn or stored.
  await sync([createGoal(2)], false);
  expect(keyValueStore.get('streakNotificationMode')).toBeNull();
  // 0.5 × 3 modes is 1.5, rounded down to index 1, which is "pushy".
  jest.spyOn(Math, 'random').mockReturnValueOnce(0.5);
  await sync([createGoal(2)]);
  expect(keyValueStore.get('streakNotificationMode')).toBe('pushy');
});

it('schedules reminders even if the pending ones can’t be read', async () => {
  // A failed read counts as an empty list, so the sync goes on and schedules.
  getPending.mockRejectedValueOnce(new Error('No'));
  await sync([createGoal(2)]);
  expect(pending()).toEqual([TUESDAY]);
});
