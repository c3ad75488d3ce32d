/*
 * Shows the client's personal screen: a header with avatar, first name and settings button, above
 * tabs that come from the app profile's navigation configuration. YouTabs runs the file query
 * once, hands it to the library tab and also uses its data to flag that tab as having new content.
 * Which tab is open is kept by useSelectedTab, which combines the user's taps with the
 * initialTabKey navigation parameter and then clears that parameter.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useDeferredValue, useEffect, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {YouScreen_DataDocument} from '@/api/operations/account/YouScreen.generated';
import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useStorageContext} from '@/core/storage/StorageContext';
import {useLessons} from '@/features/lessons';
import {useMobileTranslation} from '@/i18n';
import {ErrorBoundary} from '@/shared/errors';
import {useParams, useRefreshOnReturn} from '@/shared/navigation';
import {IconButton, Tabs, Text, XStack, YStack} from '@/ui';
import {useFittedText} from '@/ui/text/useFittedText';

import {MissingConfigAlert} from '../widgets/MissingConfigAlert';
import {useHasNewOffers} from './benefits/useHasNewOffers';
import {YouScreenBenefits} from './benefits/YouScreenBenefits';
import {YouScreenLibrary} from './library/YouScreenLibrary';
import {YouScreenProgress} from './progress/YouScreenProgress';
import {YouScreenStreaks} from './streaks/YouScreenStreaks';
import {YouScreenAvatar} from './YouScreenAvatar';
import {getYouTabs, type YouTab, type YouTabKey} from './youTabs';

export function YouScreen() {
  const {top} = useSafeAreaInsets();
  const {getNavigationTabByName} = useProfileApp();
  // Undefined if the configuration has no such tab or the tab has no children; the alert below is
  // then shown. Pages that exist but yield no tabs leave just the header.
  const pages = getNavigationTabByName(ProfileAppNavigationTabName.You)?.children;
  const tabs = getYouTabs(pages);
  return (
    <YStack f={1} pt={top} bg="$surfaceSecondary">
      <Header />
      {tabs.length > 0 && <YouTabs tabs={tabs} />}
      {!pages && <MissingConfigAlert />}
    </YStack>
  );
}

function Header() {
  const {clientAvatarPath, firstName} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();

  const openSettings = () => {
    trackEvent({feature: 'Settings', action: 'SettingsOpened', pageOrScreen: 'YouScreen'});
    navigation.navigate('SettingsScreen');
  };

  return (
    <XStack ai="center" gap="$12" px="$16" py="$8">
      <YouScreenAvatar imageUrl={clientAvatarPath} />
      <Text {...useFittedText()} variant="headline" f={1} accessibilityRole="header">
        {firstName}
      </Text>
      <IconButton icon="SettingsIcon" aria-label={t('settings')} onPress={openSettings} />
    </XStack>
  );
}

/**
 * A key without an entry, such as progressTab, is opened without an analytics event.
 */
const openedEvents: Partial<Record<YouTabKey, {feature: string; action: string}>> = {
  streakTab: {feature: 'Streak', action: 'StreakTabOpened'},
  libraryTab: {feature: 'Library', action: 'LibraryTabOpened'},
  benefitsTab: {feature: 'BenefitsReferrals', action: 'BenefitsTabOpened'},
};

function YouTabs({tabs}: {tabs: readonly YouTab[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  const {trackEvent} = useAnalyticsTracker();
  const [selectedKey, select] = useSelectedTab();
  const files = useFiles();
  const {lessons} = useLessons();
  const {getHasUnreadDocuments} = useStorageContext();
  const hasNewOffers = useHasNewOffers();
  // Render the selected tab first, and the hidden ones at low priority.
  const isFirstRendered = useDeferredValue(true, false);

  // The selected tab may not exist, for example after a configuration change.
  const index = Math.max(
    0,
    tabs.findIndex(({key}) => key === selectedKey),
  );
  // Taken from the clamped index, not from selectedKey. With nothing selected yet, findIndex gives
  // -1, index becomes 0 and the first tab counts as selected.
  const selected = tabs[index]?.key;

  const profile = files.data?.me?.profile;
  // The library flag stays false until the profile has loaded, even if lessons are already there.
  // After that, one lesson without viewedAt or one unread file is enough.
  const hasNewContent: Partial<Record<YouTabKey, boolean>> = {
    libraryTab:
      Boolean(profile) &&
      (Boolean(lessons?.some(({viewedAt}) => !viewedAt)) || getHasUnreadDocuments(profile?.files ?? [])),
    benefitsTab: hasNewOffers,
  };
  const renderTab = ({key, widgets}: YouTab): ReactNode => {
    // In the first pass isFirstRendered is false, so the hidden tabs get null. React then renders
    // again with true and fills them in.
    if (!isFirstRendered && key !== selected) return null;
    switch (key) {
      case 'progressTab':
        return <YouScreenProgress widgets={widgets} />;
      case 'streakTab':
        // Once the first pass is over, this element is created for a hidden tab too, so isFocused
        // has to tell the streaks whether they are the selected tab.
        return (
          <ErrorBoundary autoRetry>
            <YouScreenStreaks isFocused={key === selected} />
          </ErrorBoundary>
        );
      case 'libraryTab':
        return <YouScreenLibrary query={files} />;
      default:
        // Catches each key without its own case, so a new tab key would show the benefits until it
        // gets one.
        return <YouScreenBenefits />;
    }
  };

  const changeTab = (position: number) => {
    const next = tabs[position]?.key;
    // Also called when the user taps the current tab.
    if (!next || next === selected) return;
    select(next);
    const event = openedEvents[next];
    if (event) trackEvent({...event, pageOrScreen: 'YouScreen'});
  };

  return (
    <Tabs
      index={index}
      onIndexChange={changeTab}
      routes={tabs.map(tab => ({
        key: tab.key,
        title: t(tab.key),
        hasNewContent: hasNewContent[tab.key],
        component: renderTab(tab),
      }))}
    />
  );
}

/** The last tab that the user or a link selected. */
function useSelectedTab() {
  const params = useParams('YouScreen');
  const navigation = useNavigation();
  // The parameter counts here for the first render alone; later links arrive through the
  // comparison below.
  const [selectedKey, select] = useState(params?.initialTabKey);
  const [handledParams, setHandledParams] = useState(params);
  // Setting state while rendering makes React render again before it shows the old tab. The
  // comparison is by reference, and handledParams must be updated or this would loop. When a link
  // brings 'benefitsTab', that tab is selected; when the effect below then clears the key, the new
  // params pass through here without touching the selection.
  if (params !== handledParams) {
    setHandledParams(params);
    if (params?.initialTabKey) select(params.initialTabKey);
  }
  const hasInitialTab = Boolean(params?.initialTabKey);
  useEffect(() => {
    // Clear the parameter, or returning to this screen would select the tab again.
    if (hasInitialTab) navigation.setParams({initialTabKey: undefined});
  }, [hasInitialTab, navigation]);
  return [selectedKey, select] as const;
}

/** File URLs expire, so refetch them when the user returns. */
function useFiles() {
  const query = useQuery(YouScreen_DataDocument);
  useRefreshOnReturn(query.refetch);
  return query;
}
