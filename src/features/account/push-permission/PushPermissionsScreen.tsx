/*
 * Asks the user to enable notifications and closes itself once they are enabled. The button starts
 * the request, which may show the system prompt or open the system settings. The permission is
 * then checked again when the request completes and whenever the app returns to the foreground, so
 * both ways lead to the same closing step.
 */
import {useNavigation} from '@react-navigation/native';
import {useCallback, useLayoutEffect, useState} from 'react';
import {useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useUser} from '@/core/login/UserContext';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {useParams} from '@/shared/navigation';
import {Button, ScrollView, Text} from '@/ui';

import {useRequestPushPermission} from './pushPermission';
import {PushPermissionImage} from './PushPermissionImage';

export function PushPermissionsScreen() {
  const {onClose} = useParams('PushPermissionsScreen');
  const {isClient} = useUser();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {height} = useWindowDimensions();
  const {bottom} = useSafeAreaInsets();
  const [isBusy, setIsBusy] = useState(false);

  // Listens to the removal of the screen, so onClose runs whether the user goes back or the screen
  // closes itself. addListener returns the unsubscribe function, which serves as the effect's
  // cleanup.
  useLayoutEffect(() => navigation.addListener('beforeRemove', onClose), [navigation, onClose]);

  const closeIfGranted = useCallback(async () => {
    const {granted} = await notifications.getPermission();
    // Called both on foregrounding and after the request. Go back only once.
    if (granted && navigation.isFocused()) navigation.goBack();
  }, [navigation]);
  useAppStateEffect({onForeground: closeIfGranted});

  const requestPermission = useRequestPushPermission({
    // Runs after a refusal or an error too, so the button becomes usable again. After opening the
    // settings it runs right away, and the foreground check closes the screen later.
    onComplete: () => {
      setIsBusy(false);
      return closeIfGranted();
    },
  });
  const handlePress = () => {
    setIsBusy(true);
    void requestPermission();
  };

  // The image is a square that follows the window height: 700 gives a side of 200.
  const side = height / 3.5;
  return (
    <ScrollView
      testID="PushPermissionsScreen"
      f={1}
      bg="$white"
      contentContainerStyle={{
        flexGrow: 1,
        ai: 'center',
        jc: 'center',
        gap: '$24',
        px: '$24',
        pt: '$24',
        pb: bottom + 24,
      }}
    >
      <PushPermissionImage width={side} height={side} />
      <Text variant="subtitle1" ta="center">
        {t(isClient ? 'push_permission_body' : 'coach_push_permission_body')}
      </Text>
      <Button
        testID="submitButton"
        text={t('push_permission_button')}
        disabled={isBusy}
        loading={isBusy}
        onPress={handlePress}
      />
    </ScrollView>
  );
}
