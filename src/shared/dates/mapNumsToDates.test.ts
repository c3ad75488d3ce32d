/*
 * Checks which keys are converted to dates, that the input stays unchanged, and which keys
 * `deepMap` passes on.
 */
import {deepMap, mapNumsToDates} from './mapNumsToDates';

const date = new Date('2026-03-02T08:00:00.000Z');

// Matching is case-sensitive and looks at keys only, so `flat` and the value "At" are left alone.
// The 5 in `dates` has the key 0.
it.each([
  ['converts texts and numbers', {startAt: date.toISOString(), date: date.getTime()}, {startAt: date, date}],
  [
    'converts dates in nested lists and objects',
    {plans: [{publishedAt: date.toISOString()}]},
    {plans: [{publishedAt: date}]},
  ],
  ['keeps null and undefined', {endAt: null, readAt: undefined}, {endAt: null, readAt: undefined}],
  ['ignores other keys', {at: 5, dates: [5], name: 'At', flat: 1}, {at: 5, dates: [5], name: 'At', flat: 1}],
  ['keeps dates', {seenAt: date}, {seenAt: date}],
])('mapNumsToDates %s', (_, value, expected) => {
  // Cloned beforehand, as a change made in place would otherwise go unnoticed.
  const before = structuredClone(value);
  expect(mapNumsToDates<unknown>(value)).toEqual(expected);
  expect(value).toEqual(before);
});

it('deepMap passes each primitive with its key or index', () => {
  expect(deepMap({a: [1, {b: 2}], c: null}, (value, key) => `${key}:${String(value)}`)).toEqual({
    a: ['0:1', {b: 'b:2'}],
    c: 'c:null',
  });
});
