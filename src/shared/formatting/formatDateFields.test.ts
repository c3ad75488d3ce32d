import {type DateFields, formatDateFields as write} from './formatDateFields';

/** With spaces that one can see. */
const formatDateFields = (...date: Parameters<typeof write>) => write(...date).replaceAll('\u00a0', ' ');

const afternoon = new Date(2027, 2, 5, 15, 7);
const midnight = new Date(2027, 2, 5, 0, 7);
const date: DateFields = {day: 'numeric', month: 'short'};
const datetime: DateFields = {day: 'numeric', month: 'numeric', hour: 'numeric', minute: 'numeric', hourCycle: 'h23'};
const time: DateFields = {hour: 'numeric', minute: 'numeric'};

describe('formatDateFields', () => {
  it.each([
    // locale, day and month, with the year, figures with the time, full names, half-day clock
    ['en-US', 'Mar 5', 'Mar 5, 2027', '3/5, 15:07', 'Friday, March 5, 2027', '3:07 PM'],
    ['en-GB', '5 Mar', '5 Mar 2027', '05/03, 15:07', 'Friday 5 March 2027', '3:07 pm'],
    ['da-DK', '5. mar.', '5. mar. 2027', '5.3, 15.07', 'fredag 5. marts 2027', '3.07 PM'],
    ['de-DE', '5. März', '5. März 2027', '5.3., 15:07', 'Freitag, 5. März 2027', '3:07 PM'],
    ['es-ES', '5 mar', '5 mar 2027', '5/3, 15:07', 'viernes, 5 de marzo de 2027', '3:07 p. m.'],
    ['es-MX', '5 mar', '5 mar 2027', '5/3, 15:07', 'viernes, 5 de marzo de 2027', '3:07 p.m.'],
    ['fr-FR', '5 mars', '5 mars 2027', '05/03 15:07', 'vendredi 5 mars 2027', '3:07 PM'],
    ['fr-CA', '5 mars', '5 mars 2027', '03-05 15 h 07', 'vendredi 5 mars 2027', '3 h 07 p.m.'],
    ['nl-NL', '5 mrt', '5 mrt 2027', '5-3, 15:07', 'vrijdag 5 maart 2027', '3:07 p.m.'],
    ['nb-NO', '5. mars', '5. mars 2027', '5.3., 15:07', 'fredag 5. mars 2027', '3:07 p.m.'],
    ['fi-FI', '5.3.', '5.3.2027', '5.3. klo 15.07', 'perjantai 5. maaliskuuta 2027', '3.07 ip.'],
    ['sv-SE', '5 mars', '5 mars 2027', '5/3 15:07', 'fredag 5 mars 2027', '3:07 em'],
  ])('%s', (locale, short, withYear, figures, full, halfDay) => {
    const format = (fields: DateFields) => formatDateFields(afternoon, fields, locale);
    expect(format(date)).toBe(short);
    expect(format({...date, year: 'numeric'})).toBe(withYear);
    expect(format(datetime)).toBe(figures);
    expect(format({weekday: 'long', day: 'numeric', month: 'long', year: 'numeric'})).toBe(full);
    expect(format({...time, hourCycle: 'h12'})).toBe(halfDay);
  });

  it.each<[string, string, DateFields]>([
    ['en-US', '00:07', {...time, hourCycle: 'h23'}],
    ['en-US', '12:07 AM', {...time, hourCycle: 'h12'}],
    ['en-US', '00:07', {...time, hourCycle: 'h12', hour12: false}],
    ['fr-CA', '00 h', {hour: 'numeric'}],
    ['en-US', 'March 5 at 00:07', {...datetime, month: 'long'}],
    ['en-US', 'March 2027', {month: 'long', year: 'numeric'}],
    ['fi-FI', 'maaliskuu 2027', {month: 'long', year: 'numeric'}],
    ['en-US', 'Mar', {month: 'short'}],
    ['en-US', '5', {day: 'numeric', month: undefined}],
    ['es-ES', 'V', {weekday: 'narrow'}],
    ['de-DE', 'Fr.', {weekday: 'short'}],
    ['nl-NL', 'vr 5 mrt', {...date, weekday: 'short'}],
    ['fi-FI', 'pe 5.3.', {...date, weekday: 'short'}],
    ['fr-FR', '5 mars, 00:07', {...datetime, month: 'short'}],
    ['xx-XX', 'Mar 5', date],
    ['en-US', '', {}],
  ])('%s: %s', (locale, text, fields) => {
    expect(formatDateFields(midnight, fields, locale)).toBe(text);
  });

  it('lets no line break between a day and its month, or inside a time', () => {
    const all: DateFields = {...date, ...time, year: 'numeric', hourCycle: 'h12'};
    expect(write(afternoon, all, 'en-US').split(' ')).toEqual(['Mar\u00a05,', '2027,', '3:07\u00a0PM']);
    expect(write(afternoon, all, 'de-DE').split(' ')).toEqual(['5.\u00a0März', '2027,', '3:07\u00a0PM']);
  });

  it('writes nothing for what is no date', () => {
    expect(formatDateFields('soon', date, 'en-US')).toBe('');
  });
});
