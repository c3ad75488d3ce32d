/** The time zone by which `Date` counts: in a browser always the present one. */
export const timeZone = {
  getName: () => Intl.DateTimeFormat().resolvedOptions().timeZone,
  isOutdated: () => false,
};
