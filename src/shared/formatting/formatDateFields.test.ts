import {type DateFields, formatDateFields} from './formatDateFields';

const midnight = new Date(2027, 2, 5, 0, 7);
const time: DateFields = {hour: 'numeric', minute: 'numeric'};

it.each<[string, string, DateFields]>([
  ['en-US', 'Mar 5', {day: 'numeric', month: 'short', year: undefined}],
  ['de-DE', '5. März 2027', {day: 'numeric', month: 'short', year: 'numeric'}],
  ['en-US', '00:07', {...time, hourCycle: 'h23'}],
  ['en-US', '12:07 AM', {...time, hourCycle: 'h12'}],
  ['en-US', '00:07', {...time, hourCycle: 'h12', hour12: false}],
])('in %s: %s with %j', (locale, text, fields) => {
  expect(formatDateFields(midnight, fields, locale).replace(/\s/g, ' ')).toBe(text);
});

it('returns an empty string for an invalid date', () => {
  expect(formatDateFields('soon', time, 'en-US')).toBe('');
});
