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

import {FailedSetup} from '../widgets/FailedSetup';
import {useHasNewOffers} from './benefits/useHasNewOffers';
import {YouScreenBenefits} from './benefits/YouScreenBenefits';
import {YouScreenLibrary} from './library/YouScreenLibrary';
import {YouScreenProgress} from './progress/YouScreenProgress';
import {YouScreenStreaks} from './streaks/YouScreenStreaks';
import {YouScreenAvatar} from './YouScreenAvatar';
import {getYouTabs, type YouTab, type YouTabKey} from './youTabs';

/** The client's own corner: how far they have come, and what the coach has given them. */
export function YouScreen() {
  const {top} = useSafeAreaInsets();
  const {getNavigationTabByName} = useProfileApp();
  const pages = getNavigationTabByName(ProfileAppNavigationTabName.You)?.children;
  const tabs = getYouTabs(pages);
  return (
    <YStack f={1} pt={top} bg="$surfaceSecondary">
      <Header />
      {tabs.length > 0 && <YouTabs tabs={tabs} />}
      {!pages && <FailedSetup />}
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

const openedEvents: Partial<Record<YouTabKey, {feature: string; action: string}>> = {
  streakTab: {feature: 'Streak', action: 'StreakTabOpened'},
  libraryTab: {feature: 'Library', action: 'LibraryTabOpened'},
  benefitsTab: {feature: 'BenefitsReferrals', action: 'BenefitsTabOpened'},
};

function YouTabs({tabs}: {tabs: readonly YouTab[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'you'});
  const {trackEvent} = useAnalyticsTracker();
  const [chosen, choose] = useChosenTab();
  const files = useFiles();
  const {lessons} = useLessons();
  const {getHasUnreadDocuments} = useStorageContext();
  const hasNewOffers = useHasNewOffers();
  // The hidden pages are built once the chosen one can be read, and never hold up a press.
  const isFirstDrawn = useDeferredValue(true, false);

  // What was chosen may not be there, or no longer.
  const index = Math.max(
    0,
    tabs.findIndex(({key}) => key === chosen),
  );
  const selected = tabs[index]?.key;

  const profile = files.data?.me?.profile;
  const news: Partial<Record<YouTabKey, boolean>> = {
    libraryTab:
      Boolean(profile) &&
      (Boolean(lessons?.some(({viewedAt}) => !viewedAt)) || getHasUnreadDocuments(profile?.files ?? [])),
    benefitsTab: hasNewOffers,
  };
  const draw = ({key, widgets}: YouTab): ReactNode => {
    if (!isFirstDrawn && key !== selected) return null;
    switch (key) {
      case 'progressTab':
        return <YouScreenProgress widgets={widgets} />;
      case 'streakTab':
        return (
          <ErrorBoundary autoRetry>
            <YouScreenStreaks isFocused={key === selected} />
          </ErrorBoundary>
        );
      case 'libraryTab':
        return <YouScreenLibrary query={files} />;
      default:
        return <YouScreenBenefits />;
    }
  };

  const changeTab = (position: number) => {
    const next = tabs[position]?.key;
    // A press on the shown page's own name comes here too.
    if (!next || next === selected) return;
    choose(next);
    const event = openedEvents[next];
    if (event) trackEvent({...event, pageOrScreen: 'YouScreen'});
  };

  return (
    <Tabs
      index={index}
      onIndexChange={changeTab}
      routes={tabs.map(tab => ({key: tab.key, title: t(tab.key), hasNewContent: news[tab.key], component: draw(tab)}))}
    />
  );
}

/** The page that the client has chosen, or that a link has opened since. */
function useChosenTab() {
  const params = useParams('YouScreen');
  const navigation = useNavigation();
  const [chosen, choose] = useState(params?.initialTabKey);
  const [heeded, setHeeded] = useState(params);
  if (params !== heeded) {
    setHeeded(params);
    if (params?.initialTabKey) choose(params.initialTabKey);
  }
  const isAsked = Boolean(params?.initialTabKey);
  useEffect(() => {
    // It is done: a later press on the tab, which brings the parameters back, keeps the client's own choice.
    if (isAsked) navigation.setParams({initialTabKey: undefined});
  }, [isAsked, navigation]);
  return [chosen, choose] as const;
}

/** The coach's files. Their addresses are good for a while only, and are asked for anew when the client comes back. */
function useFiles() {
  const query = useQuery(YouScreen_DataDocument);
  useRefreshOnReturn(query.refetch);
  return query;
}
