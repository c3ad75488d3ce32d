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
  /** Between a date and its time, and the same after a month's full name. */
  beforeTime: [string, string];
  time24: string;
  time12: string;
}

const inOrder = (month: string, first: string): MonthPatterns => ({
  day: `${first} ${month}`,
  dayYear: `${first} ${month} y`,
  year: `${month.replaceAll('M', 'L')} y`,
});

const spanish: DateWriting = {
  numeric: {day: 'd/M', dayYear: 'd/M/y', year: 'M/y'},
  short: inOrder('MMM', 'd'),
  long: {day: "d 'de' MMMM", dayYear: "d 'de' MMMM 'de' y", year: "LLLL 'de' y"},
  afterWeekday: ', ',
  beforeTime: [', ', " 'a las' "],
  time24: 'H:mm',
  time12: 'h:mm a',
};

const french: DateWriting = {
  numeric: {day: 'dd/MM', dayYear: 'dd/MM/y', year: 'MM/y'},
  short: inOrder('MMM', 'd'),
  long: inOrder('MMMM', 'd'),
  afterWeekday: ' ',
  beforeTime: [' ', " 'à' "],
  time24: 'HH:mm',
  time12: 'h:mm a',
};

const english: DateWriting = {
  numeric: {day: 'M/d', dayYear: 'M/d/y', year: 'M/y'},
  short: {day: 'MMM d', dayYear: 'MMM d, y', year: 'LLL y'},
  long: {day: 'MMMM d', dayYear: 'MMMM d, y', year: 'LLLL y'},
  afterWeekday: ', ',
  beforeTime: [', ', " 'at' "],
  time24: 'HH:mm',
  time12: 'h:mm a',
};

/** The orders and signs are those of the Unicode CLDR (Unicode License v3). */
const writings: Record<string, DateWriting> = {
  'en-US': english,
  'en-GB': {
    ...english,
    numeric: {day: 'dd/MM', dayYear: 'dd/MM/y', year: 'MM/y'},
    short: inOrder('MMM', 'd'),
    long: inOrder('MMMM', 'd'),
    afterWeekday: ' ',
    time12: 'h:mm aaa',
  },
  'da-DK': {
    numeric: {day: 'd.M', dayYear: 'd.M.y', year: 'M.y'},
    short: inOrder('MMM', 'd.'),
    long: inOrder('MMMM', 'd.'),
    afterWeekday: ' ',
    beforeTime: [', ', " 'kl.' "],
    time24: 'HH.mm',
    time12: 'h.mm a',
  },
  'de-DE': {
    numeric: {day: 'd.M.', dayYear: 'd.M.y', year: 'M/y'},
    short: inOrder('MMM', 'd.'),
    long: inOrder('MMMM', 'd.'),
    afterWeekday: ', ',
    beforeTime: [', ', " 'um' "],
    time24: 'HH:mm',
    time12: 'h:mm a',
  },
  'es-ES': spanish,
  'es-MX': {...spanish, time24: 'HH:mm'},
  'fr-FR': french,
  'fr-CA': {
    ...french,
    numeric: {day: 'MM-dd', dayYear: 'y-MM-dd', year: 'y-MM'},
    time24: "HH 'h' mm",
    time12: "h 'h' mm a",
  },
  'nl-NL': {
    numeric: {day: 'd-M', dayYear: 'd-M-y', year: 'M-y'},
    short: inOrder('MMM', 'd'),
    long: inOrder('MMMM', 'd'),
    afterWeekday: ' ',
    beforeTime: [', ', " 'om' "],
    time24: 'HH:mm',
    time12: 'h:mm a',
  },
  'nb-NO': {
    numeric: {day: 'd.M.', dayYear: 'd.M.y', year: 'M.y'},
    short: inOrder('MMM', 'd.'),
    long: inOrder('MMMM', 'd.'),
    afterWeekday: ' ',
    beforeTime: [', ', " 'kl.' "],
    time24: 'HH:mm',
    time12: 'h:mm a',
  },
  'fi-FI': {
    numeric: {day: 'd.M.', dayYear: 'd.M.y', year: 'M.y'},
    // Finnish has no short month names beside a day.
    short: {day: 'd.M.', dayYear: 'd.M.y', year: 'LLL y'},
    long: inOrder('MMMM', 'd.'),
    afterWeekday: ' ',
    beforeTime: [" 'klo' ", " 'klo' "],
    time24: 'H.mm',
    time12: 'h.mm a',
  },
  'sv-SE': {
    numeric: {day: 'd/M', dayYear: 'y-MM-dd', year: 'y-MM'},
    short: inOrder('MMM', 'd'),
    long: inOrder('MMMM', 'd'),
    afterWeekday: ' ',
    beforeTime: [' ', " 'kl.' "],
    time24: 'HH:mm',
    time12: 'h:mm a',
  },
};

export const getDateWriting = (locale: string) => writings[locale] ?? english;
