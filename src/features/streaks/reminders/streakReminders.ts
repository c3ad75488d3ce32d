import {addDays, setHours} from 'date-fns';

import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import type {PendingReminder} from '@/platform/notifications.types';

import {getCanFreeze} from '../celebrations';
import type {Streak, StreakGoal} from '../useStreakGoals';

/** Looks up texts of the `mobile` namespace. */
type Translate = (key: string, values?: Record<string, unknown>) => string;

const MODE_KEY = 'streakNotificationMode';
const HOUR = 17;

/** Each phone keeps to one wording, urgent on one of three. */
export function getStreakNotificationMode() {
  const stored = keyValueStore.get(MODE_KEY);
  if (stored !== null) return stored === 'pushy' ? 'pushy' : 'natural';
  const modes = ['natural', 'pushy', 'natural'] as const;
  const mode = modes[Math.floor(Math.random() * modes.length)] ?? 'natural';
  keyValueStore.set(MODE_KEY, mode);
  return mode;
}

const actions = {
  regular: {pushy: 'PushyNotificationOpened', natural: 'NaturalNotificationOpened'},
  freeze: {pushy: 'PushyFreezeNotificationOpened', natural: 'NaturalFreezeNotificationOpened'},
} as const;

function getReminders(goal: StreakGoal, streak: Streak, t: Translate) {
  const mode = getStreakNotificationMode();
  const texts = {length: streak.length, goalType: goal.type && t(`goals.${goal.type}`)};
  const wording = mode === 'pushy' ? 'pushy' : 'basic';
  const remind = (kind: keyof typeof actions, days: number) => ({
    title: t(`goals.streaks.notifications.${kind}.${wording}_title`, texts),
    body: t(`goals.streaks.notifications.${kind}.${wording}_body`, texts),
    data: {streak, trackingAction: actions[kind][mode]},
    date: setHours(addDays(new Date(), days), HOUR),
  });
  const regular = remind('regular', 1);
  return getCanFreeze(streak.logs ?? []) ? [regular, remind('freeze', 2)] : [regular];
}

/** The phone hands a reminder's data back as JSON: its fields in any order, without the empty ones. */
const asJson = (record: unknown) =>
  JSON.stringify(record, (_, value: unknown) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
    const fields = Object.entries(value).filter(([, field]) => field !== null && field !== undefined);
    return Object.fromEntries(fields.sort(([one], [other]) => (one < other ? -1 : 1)));
  });

async function getPendingReminders() {
  try {
    const pending = await notifications.getPendingReminders();
    return pending.filter(({data}) => data.streak);
  } catch (error) {
    crashReports.captureException(error, {tags: {module: 'streakReminders'}});
    return [];
  }
}

const cancelAll = (reminders: readonly PendingReminder[]) =>
  Promise.allSettled(reminders.map(({id}) => notifications.cancelReminder(id)));

interface SyncOptions {
  goals: readonly StreakGoal[];
  isEnabled: boolean;
  t: Translate;
}

async function sync({goals, isEnabled, t}: SyncOptions) {
  const pending = await getPendingReminders();
  if (!isEnabled) {
    await cancelAll(pending);
    return;
  }
  const current = new Set(goals.map(({streak}) => asJson(streak)));
  await cancelAll(pending.filter(({data}) => !current.has(asJson(data.streak))));

  const reminded = new Set(pending.map(({data}) => asJson(data.streak)));
  for (const goal of goals) {
    const {streak} = goal;
    if (!streak || (streak.length ?? 0) <= 1 || reminded.has(asJson(streak))) continue;
    try {
      for (const reminder of getReminders(goal, streak, t)) await notifications.scheduleReminder(reminder);
    } catch (error) {
      console.warn(error); // the streak stands without a reminder
    }
  }
}

let lastSync = Promise.resolve();

/**
 * Leaves the phone with reminders for the streaks as they are now: for tomorrow and, where one can freeze, for the day after.
 * One run waits for the other, or both would schedule the same.
 */
export function syncStreakReminders(options: SyncOptions) {
  lastSync = lastSync.then(() => sync(options));
  return lastSync;
}
