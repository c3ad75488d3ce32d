import {deepMap, mapNumsToDates} from './mapNumsToDates';

const date = new Date('2026-03-02T08:00:00.000Z');

it.each([
  ['texts and numbers', {startAt: date.toISOString(), date: date.getTime()}, {startAt: date, date}],
  ['what lies in lists and records', {plans: [{publishedAt: date.toISOString()}]}, {plans: [{publishedAt: date}]}],
  ['nothing that is missing', {endAt: null, readAt: undefined}, {endAt: null, readAt: undefined}],
  ['nothing else', {at: 5, dates: [5], name: 'At', flat: 1}, {at: 5, dates: [5], name: 'At', flat: 1}],
  ['a date that is one already', {seenAt: date}, {seenAt: date}],
])('mapNumsToDates turns into dates: %s', (_, value, expected) => {
  const before = structuredClone(value);
  expect(mapNumsToDates<unknown>(value)).toEqual(expected);
  expect(value).toEqual(before);
});

it('deepMap gives each plain value with its key or position', () => {
  expect(deepMap({a: [1, {b: 2}], c: null}, (value, key) => `${key}:${String(value)}`)).toEqual({
    a: ['0:1', {b: 'b:2'}],
    c: 'c:null',
  });
});
