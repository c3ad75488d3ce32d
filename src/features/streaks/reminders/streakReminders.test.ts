import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import type {PendingReminder, Reminder} from '@/platform/notifications.types';
import {timeZone} from '@/platform/timeZone';

import type {StreakGoal} from '../useStreakGoals';
import {syncStreakReminders} from './streakReminders';

/** What the phone keeps: as JSON, with the fields in an order of its own. */
let phone: (PendingReminder & Reminder)[];
const schedule = jest.spyOn(notifications, 'scheduleReminder');
const cancel = jest.spyOn(notifications, 'cancelReminder');
const getPending = jest.spyOn(notifications, 'getPendingReminders');

const reverseFields = (_: string, value: unknown): unknown =>
  value && typeof value === 'object' && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).reverse())
    : value;

beforeEach(() => {
  jest.useFakeTimers({now: new Date(2026, 5, 8, 9, 42, 13)});
  jest.clearAllMocks();
  phone = [];
  keyValueStore.set('streakNotificationMode', 'natural');
  let count = 0;
  schedule.mockImplementation(async reminder => {
    const data = JSON.parse(JSON.stringify(reminder.data, reverseFields)) as Reminder['data'];
    phone.push({...reminder, data, id: String(count++)});
  });
  getPending.mockImplementation(async () => [...phone]);
  cancel.mockImplementation(async id => {
    phone = phone.filter(reminder => reminder.id !== id);
  });
});
afterEach(() => jest.useRealTimers());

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

const t = (key: string, {length, goalType}: Record<string, unknown> = {}) =>
  [key.split('.').slice(-2).join('.'), length, goalType].filter(Boolean).join(' ');
const sync = (goals: StreakGoal[], isEnabled = true) => syncStreakReminders({goals, isEnabled, t});
const pending = () => phone.map(({date, data}) => [date.toString().slice(0, 24), data.trackingAction]);

const TUESDAY = ['Tue Jun 09 2026 17:42:13', 'NaturalNotificationOpened'];
const WEDNESDAY = ['Wed Jun 10 2026 17:42:13', 'NaturalFreezeNotificationOpened'];

it.each<[string, StreakGoal[], unknown[]]>([
  ['no goal', [], []],
  ['a goal without a streak', [{...createGoal(2), streak: null}], []],
  ['the first day of a streak', [createGoal(1)], []],
  ['a streak', [createGoal(2)], [TUESDAY]],
  ['a streak that can freeze', [createGoal(7)], [TUESDAY, WEDNESDAY]],
])('%s', async (_name, goals, expected) => {
  await sync(goals);
  expect(pending()).toEqual(expected);
});

it('leaves the reminders of an unchanged streak alone, also when two runs overlap', async () => {
  await Promise.all([sync([createGoal(7)]), sync([createGoal(7)])]);
  await sync([createGoal(7)]);
  expect(schedule).toHaveBeenCalledTimes(2);
  expect(cancel).not.toHaveBeenCalled();
});

it('still reminds on the day on which the app was opened in the morning, however long the streak', async () => {
  const goal = createGoal(8);
  await sync([goal]);
  jest.setSystemTime(new Date(2026, 5, 9, 8, 0));
  // By then the logs of another week are asked for.
  await sync([{...goal, streak: {...goal.streak!, logs: goal.streak!.logs!.slice(1), celebrated: true}}]);
  expect(pending()).toEqual([TUESDAY, WEDNESDAY]);
});

it.each([
  ['morning', 9, ['Mon Jun 08 2026 17:00:00', 'Tue Jun 09 2026 17:00:00']],
  ['evening', 20, ['Tue Jun 09 2026 17:00:00']],
])('reminds of today when yesterday has come in only this %s', async (_, hour, expected) => {
  jest.setSystemTime(new Date(2026, 5, 8, hour));
  const goal = createGoal(7);
  goal.streak!.logs!.at(-1)!.loggedAt = new Date(2026, 5, 7, 23).toISOString();
  await sync([goal]);
  expect(pending().map(([date]) => date)).toEqual(expected);
});

it('replaces those of a streak that has changed, and touches nobody else’s', async () => {
  phone.push({id: 'other', title: '', body: '', date: new Date(), data: {screen: 'TodayScreen'}, channelId: 'message'});
  await sync([createGoal(2)]);
  jest.setSystemTime(new Date(2026, 5, 9, 20, 5));
  await sync([createGoal(3)]);
  expect(phone.map(({id}) => id)).toEqual(['other', '1']);
  expect(phone[1]?.date).toEqual(new Date(2026, 5, 10, 17, 5));
  await sync([createGoal(3)], false);
  expect(phone.map(({id}) => id)).toEqual(['other']);
});

it('reminds by the clock of where a journey has led', async () => {
  await sync([createGoal(2)]);
  jest.spyOn(timeZone, 'getName').mockReturnValue('Asia/Tokyo');
  await sync([createGoal(2)]);
  expect(phone.map(({id}) => id)).toEqual(['1']);
  jest.mocked(timeZone.getName).mockRestore();
});

it('words them urgently on some phones', async () => {
  keyValueStore.set('streakNotificationMode', 'pushy');
  await sync([createGoal(2)]);
  expect(phone[0]).toMatchObject({
    title: 'regular.pushy_title 2 goals.steps',
    data: {trackingAction: 'PushyNotificationOpened'},
  });
});

it('draws the wording once for each phone, and not while reminders are off', async () => {
  keyValueStore.remove('streakNotificationMode');
  await sync([createGoal(2)], false);
  expect(keyValueStore.get('streakNotificationMode')).toBeNull();
  jest.spyOn(Math, 'random').mockReturnValueOnce(0.5);
  await sync([createGoal(2)]);
  expect(keyValueStore.get('streakNotificationMode')).toBe('pushy');
});

it('still reminds when the phone doesn’t tell what is pending', async () => {
  getPending.mockRejectedValueOnce(new Error('No'));
  await sync([createGoal(2)]);
  expect(pending()).toEqual([TUESDAY]);
});
