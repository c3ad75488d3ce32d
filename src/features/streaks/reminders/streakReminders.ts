import {addDays, isFuture, isToday, setHours} from 'date-fns';

import type {Translate} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {timeZone} from '@/platform/timeZone';

import {getCanFreeze} from '../celebrations';
import type {Streak, StreakGoal} from '../useStreakGoals';

const MODE_KEY = 'streakNotificationMode';
const HOUR = 17;

/** An A/B test: a third of the phones get more urgent texts. The choice is stored. */
function getStreakNotificationMode() {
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

/** The Android notification channel "Reminders". */
const CHANNEL_ID = 'measurement';

function getReminders(goal: StreakGoal, streak: Streak, t: Translate) {
  const mode = getStreakNotificationMode();
  const texts = {length: streak.length, goalType: goal.type && t(`goals.${goal.type}`)};
  const wording = mode === 'pushy' ? 'pushy' : 'basic';
  const logs = streak.logs ?? [];
  // If the last log is from yesterday, today's goal is still open, so remind today.
  const lastLoggedAt = logs.at(-1)?.loggedAt;
  const nextDay = lastLoggedAt && !isToday(lastLoggedAt) ? 0 : 1;
  const remind = (kind: keyof typeof actions, days: number) => ({
    title: t(`goals.streaks.notifications.${kind}.${wording}_title`, texts),
    body: t(`goals.streaks.notifications.${kind}.${wording}_body`, texts),
    data: {streak, zone: timeZone.getName(), trackingAction: actions[kind][mode]},
    date: setHours(addDays(new Date(), days), HOUR),
    channelId: CHANNEL_ID,
  });
  const regular = remind('regular', nextDay);
  const reminders = getCanFreeze(logs) ? [regular, remind('freeze', nextDay + 1)] : [regular];
  return reminders.filter(({date}) => isFuture(date));
}

/**
 * Identifies a scheduled reminder. Changes if the streak grows, freezes or restarts, or if the time zone changes. Uses
 * only the last log, because the queried date range moves every day.
 */
const getKey = ({id, length, logs}: Streak, zone: unknown = timeZone.getName()) =>
  [id, length, logs?.at(-1)?.id, zone].join();

async function getPendingReminders() {
  try {
    const pending = await notifications.getPendingReminders();
    return pending.flatMap(({id, data}) => (data.streak ? {id, key: getKey(data.streak as Streak, data.zone)} : []));
  } catch (error) {
    crashReports.captureException(error, {tags: {module: 'streakReminders'}});
    return [];
  }
}

const cancelAll = (reminders: readonly {id: string}[]) =>
  Promise.allSettled(reminders.map(({id}) => notifications.cancelReminder(id)));

interface SyncOptions {
  goals: readonly StreakGoal[];
  isEnabled: boolean;
  /** Of the `mobile` namespace, without a key prefix. */
  t: Translate;
}

async function sync({goals, isEnabled, t}: SyncOptions) {
  const pending = await getPendingReminders();
  if (!isEnabled) {
    await cancelAll(pending);
    return;
  }
  const current = goals.map(({streak}) => streak && getKey(streak));
  await cancelAll(pending.filter(({key}) => !current.includes(key)));

  for (const goal of goals) {
    const {streak} = goal;
    if (!streak || (streak.length ?? 0) <= 1 || pending.some(({key}) => key === getKey(streak))) continue;
    try {
      for (const reminder of getReminders(goal, streak, t)) await notifications.scheduleReminder(reminder);
    } catch (error) {
      console.warn(error); // the streak works without a reminder
    }
  }
}

let lastSync = Promise.resolve();

/**
 * Schedules reminders for the current streaks: for the next open day and, if the streak can freeze, the day after. Runs
 * one at a time to avoid duplicates.
 */
export function syncStreakReminders(options: SyncOptions) {
  lastSync = lastSync.then(() => sync(options));
  return lastSync;
}
