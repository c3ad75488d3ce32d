import {type ReactNode, useMemo} from 'react';
import {KeyboardProvider} from 'react-native-keyboard-controller';

import {AnalyticsProvider} from '@/core/analytics/AnalyticsProvider';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ConfirmationDialogProvider} from '@/shared/confirmation';
import {useFormatDate, useFormatDuration} from '@/shared/formatting';
import {MeasurementSystemContext} from '@/shared/measurement';
import {useCoachTheme, VexiaLegacyKitProvider} from '@/ui/legacy';
import {OverlayHost} from '@/ui/overlays/OverlayHost';
import {VexiaThemeProvider, type VuiConfig} from '@/ui/theme/VexiaThemeProvider';

function useVuiConfig(): VuiConfig {
  const {t: tDatePicker} = useMobileTranslation({keyPrefix: 'date_picker'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {formatDate} = useFormatDate();
  const {formatDurationToString} = useFormatDuration();
  return useMemo(
    () => ({
      calendarStrip: {getWeekDayLetter: date => formatDate(date, {format: 'none', weekday: 'narrow'})},
      datePicker: {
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

/** What every screen may count on: the kit in the coach's colours, overlays, the user's units. */
export function Providers({children}: {children: ReactNode}) {
  const {role} = useUser();
  const {colors} = useCoachTheme();
  const {measurementSystem} = useProfile();
  const vuiConfig = useVuiConfig();
  const measurement = useMemo(() => ({measurementSystem}), [measurementSystem]);
  return (
    <VexiaThemeProvider coachTheme={colors} userRole={role} vuiConfig={vuiConfig}>
      <VexiaLegacyKitProvider coachTheme={colors}>
        <KeyboardProvider statusBarTranslucent>
          <OverlayHost>
            <AnalyticsProvider>
              <MeasurementSystemContext value={measurement}>
                <ConfirmationDialogProvider>{children}</ConfirmationDialogProvider>
              </MeasurementSystemContext>
            </AnalyticsProvider>
          </OverlayHost>
        </KeyboardProvider>
      </VexiaLegacyKitProvider>
    </VexiaThemeProvider>
  );
}
