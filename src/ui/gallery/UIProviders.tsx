/*
 * Wraps children in the theme, safe area, gesture, keyboard and overlay providers. The containers
 * for toasts, sheets, dialogs and the backdrop are mounted beside the children inside OverlayHost,
 * so one wrapper covers both the components and their overlays.
 */
import type {ReactNode} from 'react';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import {KeyboardProvider} from 'react-native-keyboard-controller';
import {initialWindowMetrics, type Metrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {ActionSheet} from '../overlays/ActionSheet';
import {AnimatedBackdrop} from '../overlays/AnimatedBackdrop';
import {Dialog} from '../overlays/Dialog';
import {OverlayHost} from '../overlays/OverlayHost';
import {Toast} from '../overlays/Toast';
import type {CoachBrand} from '../theme/brand';
import {VexiaThemeProvider, type VuiConfig} from '../theme/VexiaThemeProvider';

/**
 * getDay counts from Sunday as 0, so a Wednesday gives 3 and the letter W. The t function returns
 * the key itself, so date picker texts show up as untranslated keys.
 */
const vuiConfig: VuiConfig = {
  calendarStrip: {getWeekDayLetter: date => 'SMTWTFS'.charAt(date.getDay())},
  datePicker: {formatDate: date => date.toLocaleString('en'), t: key => key},
  actionSheet: {labels: {closeButton: 'Cancel'}},
};

interface UIProvidersProps {
  brand?: CoachBrand | null;
  /**
   * Leaving this out uses the initial window metrics; null is passed on as null, because a default
   * only replaces undefined.
   */
  metrics?: Metrics | null;
  children?: ReactNode;
}

/** The providers that UI components need, for the gallery and tests. */
export function UIProviders({brand, metrics = initialWindowMetrics, children}: UIProvidersProps) {
  return (
    <VexiaThemeProvider userRole="Client" coachTheme={brand} vuiConfig={vuiConfig}>
      <SafeAreaProvider initialMetrics={metrics}>
        <GestureHandlerRootView style={{flex: 1}}>
          <KeyboardProvider>
            <OverlayHost>
              {children}
              <Toast.Container />
              <ActionSheet.Container />
              <Dialog.Container />
              <AnimatedBackdrop.Container />
            </OverlayHost>
          </KeyboardProvider>
        </GestureHandlerRootView>
      </SafeAreaProvider>
    </VexiaThemeProvider>
  );
}
