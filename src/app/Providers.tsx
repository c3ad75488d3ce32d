/*
 * Wraps the app in the theme, keyboard, overlay, analytics, measurement and confirmation contexts.
 * The user's role, the coach's colors, the profile and the kit settings are read by hooks here and
 * handed down as props or as a context value. These hooks run above the providers rendered here,
 * so they can't depend on any of them.
 */
import {type ReactNode, useMemo} from 'react';
import {KeyboardProvider} from 'react-native-keyboard-controller';

import {AnalyticsProvider} from '@/core/analytics/AnalyticsProvider';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {ConfirmationDialogProvider} from '@/shared/confirmation';
import {useKitConfig} from '@/shared/formatting';
import {MeasurementSystemContext} from '@/shared/measurement';
import {useCoachTheme, VexiaLegacyKitProvider} from '@/ui/legacy';
import {OverlayHost} from '@/ui/overlays/OverlayHost';
import {VexiaThemeProvider} from '@/ui/theme/VexiaThemeProvider';

export function Providers({children}: {children: ReactNode}) {
  const {role} = useUser();
  const {colors} = useCoachTheme();
  const {measurementSystem} = useProfile();
  const vuiConfig = useKitConfig();
  // Keeps the same object until the measurement system changes. A new object on each render would
  // re-render all consumers of the context.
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
