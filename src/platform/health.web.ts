import {addDays, addMinutes, differenceInMinutes, formatISO, isSameDay, startOfDay, subMinutes} from 'date-fns';

import type {ActivitySample, Health} from './health.types';

// A browser has no health store. In front of the demo backend this one makes up an active person: the same every time for a day
// that is over, and with a walk more whenever the page is opened. A real server is never told of such a person.
const PERMISSION_KEY = 'browser.healthPermission';
const WALKS_KEY = 'browser.healthWalks';

const WALK_MINUTES = 15;
const STEPS_PER_MINUTE = 110;

/** When the latest walks ended. */
const walks = [...(JSON.parse(localStorage.getItem(WALKS_KEY) ?? '[]') as number[]), Date.now()].slice(-30);
localStorage.setItem(WALKS_KEY, JSON.stringify(walks));

interface Habit extends Omit<ActivitySample, 'start' | 'end'> {
  /** The start in minutes after midnight. */
  at: number;
  minutes: number;
}

/** By day of the week, from Sunday. */
const HABITS: (Habit | null)[] = [
  {activityName: 'hiking', at: 615, minutes: 95, distanceInMeters: 7240, energyInCalories: 540},
  null,
  {activityName: 'running', at: 405, minutes: 32, distanceInMeters: 5310, energyInCalories: 372},
  {activityName: 'biking.road', at: 1050, minutes: 41, distanceInMeters: 13_480, energyInCalories: 395},
  null,
  {activityName: 'swimming.pool', at: 725, minutes: 38, distanceInMeters: 1500, energyInCalories: 344},
  {activityName: 'yoga', at: 540, minutes: 45, energyInCalories: 128},
];

function daysFrom(start: Date) {
  const days: Date[] = [];
  for (let day = startOfDay(start); day <= new Date(); day = addDays(day, 1)) days.push(day);
  return days;
}

function getHabit(day: Date): ActivitySample[] {
  const habit = HABITS[day.getDay()];
  if (!habit) return [];
  const {at, minutes, ...amounts} = habit;
  const start = addMinutes(day, at);
  return [{...amounts, start, end: addMinutes(start, minutes)}];
}

const getWalk = (end: number): ActivitySample => ({
  activityName: 'walking',
  start: subMinutes(end, WALK_MINUTES),
  end: new Date(end),
  distanceInMeters: 1260,
  energyInCalories: 68,
});

function getStepCount(day: Date) {
  const wholeDay = 5600 + ((day.getDate() * 2741) % 6200);
  const soFar = Math.min(1, differenceInMinutes(new Date(), day) / (24 * 60));
  const walked = walks.filter(end => isSameDay(end, day)).length * WALK_MINUTES * STEPS_PER_MINUTE;
  return Math.round(wholeDay * soFar) + walked;
}

async function isInFrontOfDemo() {
  try {
    // Whatever else serves the app answers with its page.
    const {hasSamples} = (await (await fetch('/demo/health')).json()) as {hasSamples?: boolean};
    return hasSamples === true;
  } catch {
    return false;
  }
}

const hasPermission = async () => localStorage.getItem(PERMISSION_KEY) === 'granted';

export const health: Health = {
  connect: async () =>
    (await isInFrontOfDemo()) ? {success: true} : {success: false, message: 'A browser has no health store'},
  hasPermission,
  requestPermission: async () => {
    if (await hasPermission()) return 'granted';
    if (!window.confirm('Allow this app to read your activities and steps?')) return 'denied';
    localStorage.setItem(PERMISSION_KEY, 'granted');
    return 'granted';
  },
  // A page has none: `requestPermission` asks again.
  openSettings: async () => undefined,
  getActivities: async since =>
    [...daysFrom(since).flatMap(getHabit), ...walks.map(getWalk)].filter(
      ({start, end}) => start >= since && end <= new Date(),
    ),
  getDailySteps: async startDay =>
    daysFrom(startDay).map(day => ({day: formatISO(day, {representation: 'date'}), count: getStepCount(day)})),
};
