/*
 * Shows the push notification groups once the settings have loaded and the phone's permission is
 * known. The two are separate: the stored settings decide whether a switch is on, and the
 * permission decides whether it can be used. Without permission, a card to ask for it appears
 * above the dimmed, disabled rows. The permission is read on mount, after asking, and whenever the
 * app returns to the foreground.
 */
import {useNavigation} from '@react-navigation/native';
import {useCallback, useState} from 'react';
import Animated, {FadeOut, LinearTransition} from 'react-native-reanimated';

import {useCoachFeatures} from '@/core/profile/useProfile';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useAsyncEffect} from '@/core/useAsyncEffect';
import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {CardListItem, Icon, ListItem, Switch} from '@/ui';

import {useRequestPushPermission} from '../../push-permission/pushPermission';
import {SettingsGroup} from '../SettingsGroup';
import {SettingsScrollView} from '../SettingsScrollView';
import {PushNotificationSettingListItem} from './PushNotificationSettingListItem';
import {usePushNotificationSettings} from './usePushNotificationSettings';

export function PushNotificationSettingsScreen() {
  const {query, pushNotificationSettings} = usePushNotificationSettings();
  return (
    <QueryContent
      query={query}
      // Clients who never changed the settings have none, which means all off. After an error, don't assume that.
      select={({me}) => (query.error ? pushNotificationSettings : me?.profile)}
      module="PushNotificationSettingsScreen"
    >
      {() => <NotificationGroups />}
    </QueryContent>
  );
}

function NotificationGroups() {
  const {isGranted, askForPermission} = usePushPermission();
  const {clientRecognition} = useCoachFeatures();
  const {t} = useMobileTranslation();
  const navigation = useNavigation();

  // Waits for the first reading. Treating undefined as denied would briefly show the permission
  // card to users who have already granted it. The hooks above must stay before this early return.
  if (isGranted === undefined) return <CenteredActivityIndicator />;

  // Passed to each row as well as used for the dimming, because opacity alone would not stop taps.
  // Stored values stay visible: a group that is on still shows as on.
  const disabled = !isGranted;
  // The group name doubles as the translation key, so `checkIn` reads `checkIn.description` here
  // and `checkIn.title` inside the row. A new group needs both texts.
  const renderSwitch = (group: 'newMessage' | 'checkIn' | 'live' | 'newContent') => (
    <PushNotificationSettingListItem
      notificationGroup={group}
      subtitle={t(`you.push_notifications_settings.${group}.description`)}
      disabled={disabled}
    />
  );
  return (
    <SettingsScrollView>
      {disabled && (
        <Animated.View exiting={FadeOut}>
          <PermissionCard onAsk={askForPermission} />
        </Animated.View>
      )}
      <Animated.View layout={LinearTransition} style={disabled && {opacity: 0.6}}>
        <SettingsGroup>
          {renderSwitch('newMessage')}
          {renderSwitch('checkIn')}
          <PushNotificationSettingListItem
            title={t('you.push_notifications_settings.groups.title')}
            subtitle={t('you.push_notifications_settings.groups.description')}
            disabled={disabled}
            onPress={() => navigation.navigate('GroupsPushNotificationsSettingsScreen')}
          />
          {renderSwitch('live')}
          {renderSwitch('newContent')}
          {clientRecognition && (
            <PushNotificationSettingListItem
              title={t('goals.streaks.streaks')}
              subtitle={t('goals.streaks.streak_notifications_description')}
              disabled={disabled}
              onPress={() => navigation.navigate('StreaksPushNotificationSettingsScreen')}
            />
          )}
        </SettingsGroup>
      </Animated.View>
    </SettingsScrollView>
  );
}

/** `isGranted` is undefined until the permission has been read. */
function usePushPermission() {
  // Starts as undefined instead of false, so that "not read yet" can be told apart from "denied".
  const [isGranted, setIsGranted] = useState<boolean>();
  const requestPermission = useRequestPushPermission();

  // Reads the actual state from the platform each time. The empty dependency list keeps the
  // function identical between renders for the effects below.
  const read = useCallback(async () => setIsGranted((await notifications.getPermission()).granted), []);
  useAsyncEffect(read, []);
  // The user may have changed it in the system settings.
  useAppStateEffect({onForeground: read});

  // Reads the permission again after the request instead of relying on its result. If the user
  // declines, `isGranted` stays false and the card remains.
  const askForPermission = async () => {
    await requestPermission();
    await read();
  };
  return {isGranted, askForPermission};
}

/**
 * The switch is fixed at off and works as a button: tapping it asks for the permission. It never
 * shows as on, because the card disappears once the permission is granted.
 */
function PermissionCard({onAsk}: {onAsk: () => Promise<void>}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const title = t('push_permission_setting_title');
  return (
    <CardListItem
      size="fit"
      title={title}
      subtitle={<ListItem.Subtitle numberOfLines={2}>{t('push_permission_title')}</ListItem.Subtitle>}
      startComponent={<CardListItem.Avatar size="md" bg="$textInfo" icon={<Icon name="BellIcon" />} />}
      endComponent={<Switch aria-label={title} checked={false} onCheckedChange={() => void onAsk()} />}
    />
  );
}
