/*
 * Builds activities and step counts for the browser from a fixed weekly plan. Both queries list
 * the local midnights from the requested date up to now and compute each day's values from its
 * date, so past days look the same in each query. Only the current day changes, as its steps grow
 * and its activity appears once it has ended. Permission is a flag in localStorage, so it outlasts
 * a reload.
 */
import {addDays, addMinutes, differenceInMinutes, formatISO, startOfDay} from 'date-fns';

import {hasDemoBackend} from './hasDemoBackend';
import type {ActivitySample, Health} from './health.types';

// Browsers have no health store. With the demo backend, this generates the same sample data every time. With a real server, it
// reports nothing.
const PERMISSION_KEY = 'browser.healthPermission';

interface Habit extends Omit<ActivitySample, 'start' | 'end'> {
  /** In minutes after midnight. */
  startsAt: number;
  minutes: number;
}

/** One for each day of the week, starting with Sunday. */
const HABITS: (Habit | null)[] = [
  {activityName: 'hiking', startsAt: 615, minutes: 95, distanceInMeters: 7240, energyInCalories: 540},
  null,
  {activityName: 'running', startsAt: 405, minutes: 32, distanceInMeters: 5310, energyInCalories: 372},
  {activityName: 'biking.road', startsAt: 1050, minutes: 41, distanceInMeters: 13_480, energyInCalories: 395},
  null,
  {activityName: 'swimming.pool', startsAt: 725, minutes: 38, distanceInMeters: 1500, energyInCalories: 344},
  {activityName: 'yoga', startsAt: 540, minutes: 45, energyInCalories: 128},
];

/**
 * Includes the day of `start` and today, and is empty if `start` is on a later day. `addDays`
 * stays on local midnight when the clocks change, which adding 24 hours wouldn't.
 */
function daysFrom(start: Date) {
  const days: Date[] = [];
  for (let day = startOfDay(start); day <= new Date(); day = addDays(day, 1)) days.push(day);
  return days;
}

function getHabit(day: Date): ActivitySample[] {
  const habit = HABITS[day.getDay()];
  // A day without a habit gives an empty list, which `flatMap` drops.
  if (!habit) return [];
  const {startsAt, minutes, ...amounts} = habit;
  // On a Tuesday, 405 minutes give 06:45, and 32 more give an end at 07:17.
  const start = addMinutes(day, startsAt);
  return [{...amounts, start, end: addMinutes(start, minutes)}];
}

function getStepCount(day: Date) {
  // Spreads the days between 5600 and 11,799 steps. On the 10th, 27,410 % 6200 is 2610, which
  // makes 8210.
  const wholeDay = 5600 + ((day.getDate() * 2741) % 6200);
  // Past days are capped at 1. Today counts in part: at noon, 720 / 1440 halves 8210 to 4105.
  const soFar = Math.min(1, differenceInMinutes(new Date(), day) / (24 * 60));
  return Math.round(wholeDay * soFar);
}

const hasPermission = async () => localStorage.getItem(PERMISSION_KEY) === 'granted';

export const health: Health = {
  connect: async () =>
    (await hasDemoBackend()) ? {success: true} : {success: false, message: 'A browser has no health store'},
  hasPermission,
  requestPermission: async () => {
    if (await hasPermission()) return 'granted';
    if (!window.confirm('Allow this app to read your activities and steps?')) return 'denied';
    localStorage.setItem(PERMISSION_KEY, 'granted');
    return 'granted';
  },
  // There are no settings. `requestPermission` asks again.
  openSettings: async () => undefined,
  // `daysFrom` starts at midnight, so activities of the first day that began before `since` must
  // be dropped, as must today's unfinished one.
  getActivities: async since =>
    daysFrom(since)
      .flatMap(getHabit)
      .filter(({start, end}) => start >= since && end <= new Date()),
  getDailySteps: async startDay =>
    daysFrom(startDay).map(day => ({day: formatISO(day, {representation: 'date'}), count: getStepCount(day)})),
};
