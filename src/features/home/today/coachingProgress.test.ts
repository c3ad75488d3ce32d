/*
 * Checks the progress text for coaching periods and bootcamps by passing a fixed current time to
 * `getCoachingProgress`. The cases concentrate on the edges: missing fields, and the midnights at
 * which a bootcamp starts and ends.
 */
import {enUS} from 'date-fns/locale/en-US';

import {CoachProductType} from '@/api/schemaTypes.generated';

import {getCoachingProgress} from './coachingProgress';

type Period = Parameters<typeof getCoachingProgress>[0];

/**
 * The base for the other periods: each case overrides one field, so a null result can be traced to
 * that field. The cast allows leaving out fields that the function doesn't read.
 */
const coaching = {
  productType: CoachProductType.PersonalCoaching,
  isActive: true,
  endAt: '2026-06-01T00:00:00Z',
  periodWeeksIn: 5,
  periodTotalWeeks: 12,
} as Period;

/**
 * The start at 09:30 and the end at 08:00 are deliberately not midnight, because the cases expect
 * whole calendar days to count.
 */
const bootcamp = {
  ...coaching,
  productType: CoachProductType.Bootcamp,
  product: {
    details: {title: 'Spring Bootcamp'},
    bootcamp: {startAt: '2026-03-02T09:30:00', endAt: '2026-03-11T08:00:00'},
  },
} as Period;

const productTitle = 'Spring Bootcamp';
/**
 * March 2 to March 11 is 10 days with both ends included.
 */
const day = (currentDay: number) => ({key: 'bootcamp.day_overview', values: {currentDay, totalDays: 10, productTitle}});

it.each([
  [
    'the week of a coaching period',
    coaching,
    '2026-03-01T12:00',
    {key: 'dashboard.week_progress', values: {current: 5, total: 12}},
  ],
  ['nothing for coaching without an end', {...coaching, endAt: null}, '2026-03-01T12:00', null],
  ['nothing for inactive coaching', {...coaching, isActive: false}, '2026-03-01T12:00', null],
  [
    'nothing if the current week is missing from a partial response',
    {...coaching, periodWeeksIn: null},
    '2026-03-01T12:00',
    null,
  ],
  ['nothing for another product', {...coaching, productType: CoachProductType.Basic}, '2026-03-01T12:00', null],
  [
    'the time until a bootcamp starts',
    bootcamp,
    '2026-02-27T00:00',
    {key: 'bootcamp.starts_in_countdown', values: {productTitle, countdown: 'in 3 days'}},
  ],
  ['the first day of a bootcamp from midnight on', bootcamp, '2026-03-02T00:00', day(1)],
  ['the last day of a bootcamp until midnight', bootcamp, '2026-03-11T23:59:59', day(10)],
  ['the end of a bootcamp', bootcamp, '2026-03-12T00:00', {key: 'bootcamp.finished', values: {productTitle}}],
  ['nothing for a bootcamp without dates', {...bootcamp, product: null}, '2026-03-02T00:00', null],
])('shows %s', (_, period, now, text) => {
  // Times without an offset are parsed as local time, like the bootcamp dates, so the result
  // doesn't depend on the time zone of the machine.
  expect(getCoachingProgress(period, enUS, new Date(now))).toEqual(text);
});
