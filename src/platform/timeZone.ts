import {getCalendars} from 'expo-localization';

const readPhones = () => getCalendars()[0]?.timeZone ?? '';
const atStart = readPhones();

/** The time zone by which `Date` counts. Hermes reads the phone's once, when the app's code starts, and keeps it on a journey. */
export const timeZone = {
  getName: () => atStart,
  /** Whether the phone is in another one by now. Only a new start of the app's code brings `Date` there. */
  isOutdated: () => readPhones() !== atStart,
};
