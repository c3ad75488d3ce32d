/*
 * Gathers the app's date and duration formatters and translated texts into the one object that the
 * UI kit expects.
 */
import {useMemo} from 'react';

import {useMobileTranslation} from '@/i18n';
import type {VuiConfig} from '@/ui/theme/VexiaThemeProvider';

import {useFormatDate} from './useFormatDate';
import {useFormatDuration} from './useFormatDuration';

/** The translated texts and formatters of the UI kit. */
export function useKitConfig(): VuiConfig {
  const {t: tDatePicker} = useMobileTranslation({keyPrefix: 'date_picker'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {formatDate} = useFormatDate();
  const {formatDurationToString} = useFormatDuration();
  // Memoized so that the config keeps its identity until a formatter or a translation changes.
  // `formatDate` changes at midnight, and the config with it.
  return useMemo(
    () => ({
      calendarStrip: {getWeekDayLetter: date => formatDate(date, {format: 'none', weekday: 'narrow'})},
      datePicker: {
        // A countdown arrives as a date whose local time of day is the duration: 01:30 becomes
        // 5400 seconds, shown as hours and minutes. The date's own seconds are ignored. Other
        // formats always show the year.
        formatDate: (date, format) =>
          format === 'countdown'
            ? formatDurationToString({durationInSeconds: (date.getHours() * 60 + date.getMinutes()) * 60})
            : formatDate(date, {format, year: 'numeric'}),
        t: tDatePicker,
      },
      actionSheet: {labels: {closeButton: tCommon('cancel')}},
    }),
    [formatDate, formatDurationToString, tDatePicker, tCommon],
  );
}
