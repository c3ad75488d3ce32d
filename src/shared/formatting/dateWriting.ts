import {NO_BREAK_SPACE} from '@/i18n';

/** One way to write the month, as date-fns patterns by what stands beside it. */
interface MonthPatterns {
  day: string;
  dayYear: string;
  year: string;
}

/** How a language orders the parts of a date. date-fns knows the names, this says where they go. */
interface DateWriting {
  numeric: MonthPatterns;
  short: MonthPatterns;
  long: MonthPatterns;
  afterWeekday: string;
  /** A weekday's short name, where it isn't the usual one of date-fns. */
  shortWeekday?: string;
  /** Between a date and its time, by the way the month is written. */
  beforeTime: Record<'numeric' | 'short' | 'long', string>;
  /** On a 24-hour clock; a 12-hour clock has the same signs. */
  time: string;
  /** Before and after noon. */
  halfDays: [string, string];
}

/** A day stays on one line with the short name of its month; long names need the room that a line's end gives. */
const inOrder = (month: string, day: string): MonthPatterns => ({
  day,
  dayYear: `${day} y`,
  year: `${month} y`,
});
const daysFirst = (day: string) => ({
  short: inOrder('LLL', `${day}${NO_BREAK_SPACE}MMM`),
  long: inOrder('LLLL', `${day} MMMM`),
});
const dayFirst = daysFirst('d');
const numberedDayFirst = daysFirst('d.');
const withPoints: MonthPatterns = {day: 'd.M.', dayYear: 'd.M.y', year: 'M.y'};

/** What stands before the time after a month's full name; after every other date it is a comma. */
const commaOr = (word: string) => ({numeric: ', ', short: ', ', long: ` '${word}' `});

const english: DateWriting = {
  numeric: {day: 'M/d', dayYear: 'M/d/y', year: 'M/y'},
  short: {day: `MMM${NO_BREAK_SPACE}d`, dayYear: `MMM${NO_BREAK_SPACE}d, y`, year: 'LLL y'},
  long: {day: 'MMMM d', dayYear: 'MMMM d, y', year: 'LLLL y'},
  afterWeekday: ', ',
  beforeTime: commaOr('at'),
  time: 'HH:mm',
  halfDays: ['AM', 'PM'],
};

const spanish: DateWriting = {
  numeric: {day: 'd/M', dayYear: 'd/M/y', year: 'M/y'},
  short: dayFirst.short,
  long: {day: "d 'de' MMMM", dayYear: "d 'de' MMMM 'de' y", year: "LLLL 'de' y"},
  afterWeekday: ', ',
  beforeTime: commaOr('a las'),
  time: 'H:mm',
  halfDays: [`a.${NO_BREAK_SPACE}m.`, `p.${NO_BREAK_SPACE}m.`],
};

const french: DateWriting = {
  ...dayFirst,
  numeric: {day: 'dd/MM', dayYear: 'dd/MM/y', year: 'MM/y'},
  afterWeekday: ' ',
  beforeTime: {...commaOr('à'), numeric: ' '},
  time: 'HH:mm',
  halfDays: ['AM', 'PM'],
};

/** The orders and signs are those of the Unicode CLDR (Unicode License v3). */
const writings: Record<string, DateWriting> = {
  'en-US': english,
  'en-GB': {
    ...english,
    ...dayFirst,
    numeric: {day: 'dd/MM', dayYear: 'dd/MM/y', year: 'MM/y'},
    afterWeekday: ' ',
    halfDays: ['am', 'pm'],
  },
  'da-DK': {
    ...numberedDayFirst,
    numeric: {...withPoints, day: 'd.M'},
    afterWeekday: ' ',
    beforeTime: commaOr('kl.'),
    time: 'HH.mm',
    halfDays: ['AM', 'PM'],
  },
  'de-DE': {
    ...numberedDayFirst,
    numeric: {...withPoints, year: 'M/y'},
    afterWeekday: ', ',
    beforeTime: commaOr('um'),
    time: 'HH:mm',
    halfDays: ['AM', 'PM'],
  },
  'es-ES': spanish,
  'es-MX': {...spanish, time: 'HH:mm', halfDays: ['a.m.', 'p.m.']},
  'fr-FR': french,
  'fr-CA': {
    ...french,
    numeric: {day: 'MM-dd', dayYear: 'y-MM-dd', year: 'y-MM'},
    time: `HH${NO_BREAK_SPACE}'h'${NO_BREAK_SPACE}mm`,
    halfDays: ['a.m.', 'p.m.'],
  },
  'nl-NL': {
    ...dayFirst,
    numeric: {day: 'd-M', dayYear: 'd-M-y', year: 'M-y'},
    afterWeekday: ' ',
    shortWeekday: 'cccccc',
    beforeTime: commaOr('om'),
    time: 'HH:mm',
    halfDays: ['a.m.', 'p.m.'],
  },
  'nb-NO': {
    ...numberedDayFirst,
    numeric: withPoints,
    afterWeekday: ' ',
    beforeTime: commaOr('kl.'),
    time: 'HH:mm',
    halfDays: ['a.m.', 'p.m.'],
  },
  'fi-FI': {
    numeric: withPoints,
    // Finnish has no short month names beside a day.
    short: {...withPoints, year: 'LLL y'},
    long: numberedDayFirst.long,
    afterWeekday: ' ',
    shortWeekday: 'cccccc',
    beforeTime: {numeric: " 'klo' ", short: " 'klo' ", long: " 'klo' "},
    time: 'H.mm',
    halfDays: ['ap.', 'ip.'],
  },
  'sv-SE': {
    ...dayFirst,
    numeric: {day: 'd/M', dayYear: 'y-MM-dd', year: 'y-MM'},
    afterWeekday: ' ',
    beforeTime: {numeric: ' ', short: ' ', long: " 'kl.' "},
    time: 'HH:mm',
    halfDays: ['fm', 'em'],
  },
};

export const getDateWriting = (locale: string) => writings[locale] ?? english;
