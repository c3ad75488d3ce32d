import {getCalendars} from 'expo-localization';

const readDeviceTimeZone = () => getCalendars()[0]?.timeZone ?? '';
const timeZoneAtStart = readDeviceTimeZone();

/** The time zone that `Date` uses. The Hermes engine reads it only when the app's code starts. */
export const timeZone = {
  getName: () => timeZoneAtStart,
  /** Whether the device has changed its time zone since. Only a restart updates `Date`. */
  isOutdated: () => readDeviceTimeZone() !== timeZoneAtStart,
};
