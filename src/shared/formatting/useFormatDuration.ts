/*
 * Binds the duration functions to translated unit names and one set of options, and returns the
 * three formatters together.
 */
import {useMemo} from 'react';

import {useMobileTranslation} from '@/i18n';

import {type DurationOptions, durationParts, numericDuration, type UnitVariant} from './durationParts';
import {formatWithUnit} from './formatWithUnit';

interface Duration {
  durationInSeconds: number | null | undefined;
}

/** Formats SECONDS as parts (1 h, 2 min), as a clock (01:02:05) or as one text. */
export function useFormatDuration({emptyUnit, excludeSeconds}: DurationOptions = {}) {
  const {t} = useMobileTranslation({keyPrefix: 'common.short_duration'});
  // The options are listed one by one, so callers can pass an inline object without getting new
  // formatters on each render.
  return useMemo(() => {
    const options = {emptyUnit, excludeSeconds};
    const label = (unit: UnitVariant) => t(unit);
    const formatDuration = ({durationInSeconds}: Duration) => durationParts(durationInSeconds, options, label);
    return {
      formatDuration,
      formatDurationNumeric: ({durationInSeconds}: Duration) => numericDuration(durationInSeconds, options, label),
      // Joins the output of `formatDuration`: 3665 seconds gives three parts. Each part keeps a
      // no-break space before its unit, so with the default delimeter a line can break only
      // between parts. The arrow function in `map` keeps the index from being passed as
      // `hasSpace`, where 0 would drop the gap.
      formatDurationToString: ({durationInSeconds, delimeter = ' '}: Duration & {delimeter?: string}) =>
        formatDuration({durationInSeconds})
          .map(part => formatWithUnit(part))
          .join(delimeter),
    };
  }, [emptyUnit, excludeSeconds, t]);
}
