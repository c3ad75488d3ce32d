/*
 * Runs the steps behind a help button: send a debug log, cover the screen with a spinner, sign in
 * to the chat, then open it. A failed sign-in is reported and leads to the support screen instead.
 */
import {useNavigation} from '@react-navigation/native';

import {MobileAppDebugLogMessage, useMobileAppDebugLog} from '@/core/useMobileAppDebugLog';
import {crashReports} from '@/platform/crashReports';
import {customerMessenger} from '@/platform/customerMessenger';
import {CenteredActivityIndicator} from '@/shared/screen';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {useIntercomInitializer} from './useIntercomInitializer';

/**
 * Adds the route to the global navigation types, so `navigate` accepts its name, without params.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      SupportScreen: undefined;
    }
  }
}

/** `openSupport` opens the support chat, or the support screen if that fails. Requires a signed-in user. */
export function useSupport() {
  const navigation = useNavigation();
  const {createDebugLog} = useMobileAppDebugLog();
  const {initializeIntercom} = useIntercomInitializer();

  const openSupport = async () => {
    createDebugLog(MobileAppDebugLogMessage.ContactSupport).catch(() => undefined); // the chat works without it
    AnimatedBackdrop.show({content: <CenteredActivityIndicator f={0} color="$white" />});
    try {
      await initializeIntercom();
      customerMessenger.open().catch(console.warn);
    } catch {
      crashReports.captureException('Failed to open Intercom SDK Screen', {
        level: 'error',
        tags: {module: 'SettingsScreen_openSupport'},
      });
      navigation.navigate('SupportScreen');
    }
    // Reached on both paths because the `catch` doesn't rethrow. Otherwise the spinner would stay
    // over the support screen.
    AnimatedBackdrop.hide();
  };

  return {openSupport};
}
