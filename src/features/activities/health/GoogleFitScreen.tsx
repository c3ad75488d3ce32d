/*
 * Connects the app to the health store on the phone and offers a manual sync once connected.
 * `handleSignIn` wraps `signIn` with the loading state and error handling, and `signIn` saves the
 * result and chooses what follows. `isIntegrationsEnabled` from `useHealthIntegration` then
 * disables the connect button and shows the sync section.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';
import {Button, Text, YStack} from '@/ui';

import {HealthServicePage} from './HealthServicePage';
import {GoogleFitLogo} from './logos';
import {SyncButton} from './SyncButton';
import {useHealthIntegration} from './useHealthIntegration';

const report = (error: unknown, extra?: Record<string, unknown>) =>
  crashReports.captureException(error, {tags: {module: 'googleFitAuthorizeFail'}, extra});

export function GoogleFitScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  const {
    resync,
    disableGoogleFit,
    isIntegrationsEnabled,
    setIntegrationsEnabled,
    requestGoogleFitPhysicalActivityPermission,
  } = useHealthIntegration();
  const [hasError, setHasError] = useState(false);
  const [isConnecting, setIsConnecting] = useState(false);

  const signIn = async () => {
    const {success, message, isMissing} = await health.connect();
    // Runs for failures too, so an unsuccessful attempt leaves the integration off, both in the
    // saved status and on the screen.
    saveCurrentIntegrationStatus(success);
    setIntegrationsEnabled(success);
    if (success) {
      // Ignore a refusal, because the next sync asks again and explains why.
      await requestGoogleFitPhysicalActivityPermission().catch(report);
      return;
    }
    // A missing health store isn't treated as an error. The user is sent to install it, and the
    // button stays enabled for another attempt.
    if (isMissing) {
      await health.openSettings();
      return;
    }
    // The page shows an error only if the answer has a message. The report is sent either way.
    setHasError(Boolean(message));
    report(new Error('Could not connect to the health store'), {errorMessage: message});
  };

  const handleSignIn = async () => {
    setIsConnecting(true);
    try {
      await signIn();
    } catch (error) {
      setHasError(true);
      report(error, {error});
    }
    setIsConnecting(false);
  };

  const syncAndClose = () => {
    resync();
    navigation.goBack();
  };

  return (
    <HealthServicePage
      logo={<GoogleFitLogo size={96} />}
      service={t('google_fit')}
      texts={[t('what_is_google_fit'), t('why_connect_google_fit')]}
      hasError={hasError}
      bg="$surfacePrimary"
      control={
        <>
          <Button
            colorVariant="ghost"
            alignSelf="stretch"
            borderWidth={1}
            borderColor="$borderPrimary"
            bg={isIntegrationsEnabled ? '$controlsDisabled' : '$white'}
            disabled={isIntegrationsEnabled}
            loading={isConnecting}
            text={t('sign_in_with_google')}
            onPress={() => void handleSignIn()}
          />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('disconnect_google_fit')}
          </Text>
        </>
      }
    >
      {isIntegrationsEnabled && (
        <YStack gap="$12" alignItems="center" alignSelf="stretch">
          <SyncButton onPress={syncAndClose} />
          <Text variant="caption1" color="$textSecondary" ta="center">
            {t('sync_description')}
          </Text>
          <Button size="sm" colorVariant="ghost" text={t('disable_google_fit')} onPress={disableGoogleFit} />
        </YStack>
      )}
    </HealthServicePage>
  );
}
