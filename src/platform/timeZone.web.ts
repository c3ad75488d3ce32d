/** In browsers, `Date` always uses the current time zone. */
export const timeZone = {
  getName: () => Intl.DateTimeFormat().resolvedOptions().timeZone,
  isOutdated: () => false,
};
