import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {
  OnboardingTasksWidget_HideWidgetDocument,
  OnboardingTasksWidget_TasksDocument,
} from '@/api/operations/onboarding/OnboardingTasks.generated';
import {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useMobileBranding} from '@/shared/branding';
import {useSave} from '@/shared/form';
import {Dialog} from '@/ui';

import {countCompletedTasks, getCachedTasks} from './onboardingTasks';
import {OnboardingTasksWidgetPromoCard} from './OnboardingTasksWidgetPromoCard';

const FADE_OUT_MS = 400;

/** Invites a new client to the first steps, in the coach's own words, until the client hides it. */
export function OnboardingTasksWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {getMobileBrandingBanner} = useMobileBranding();
  const {data, loading} = useQuery(OnboardingTasksWidget_TasksDocument);
  const {isVisible, fadingStyle, hide} = useHiding();

  const banner = getMobileBrandingBanner(MobileBrandingBannerType.Onboarding);
  if (!isVisible || !banner) return null;

  const tasks = getCachedTasks(data?.me?.profile?.onboardingTasks);
  const amountOfAllTasks = tasks.length;
  const amountOfCompletedTasks = countCompletedTasks(tasks);
  const isAllDone = amountOfCompletedTasks > 0 && amountOfCompletedTasks === amountOfAllTasks;
  const progress = t('onboarding_tasks.widget.button', {amountOfCompletedTasks, amountOfAllTasks});

  const openTaskList = () => {
    trackEvent({feature: 'OnboardingTasks', action: 'TaskListScreenOpened', pageOrScreen: 'TodayScreen'});
    navigation.navigate('OnboardingTaskListScreen');
  };
  const confirmHide = () =>
    Dialog.show({
      variant: 'default',
      title: t('onboarding_tasks.dismiss_banner.title'),
      description: t('onboarding_tasks.dismiss_banner.description'),
      submitLabel: t('onboarding_tasks.dismiss_banner.button_confirm'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => void hide(),
    });

  return (
    <Animated.View style={fadingStyle}>
      <OnboardingTasksWidgetPromoCard
        title={banner.title ?? ''}
        description={banner.description ?? ''}
        image={banner.image?.thumbnailPath}
        buttonText={
          // Of tasks that can't be loaded nobody knows how many there are.
          isAllDone ? t('common.completed') : amountOfAllTasks > 0 ? progress : t('common.get_started')
        }
        buttonColorVariant={isAllDone ? 'positive' : 'secondary'}
        isLoading={loading && !data}
        onPress={openTaskList}
        onClose={confirmHide}
      />
    </Animated.View>
  );
}

/** Hides the banner for good: it fades out, and then the tab itself leaves it out. */
function useHiding() {
  const {mutate} = useApolloClient();
  const {refetch: refetchProfile} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {save} = useSave({module: 'OnboardingTasksWidget'});
  const [isVisible, setIsVisible] = useState(true);
  const opacity = useSharedValue(1);
  const fadingStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));

  const sendHiding = () => mutate({mutation: OnboardingTasksWidget_HideWidgetDocument, context: {canRetry: true}});
  const fadeOut = () => {
    trackEvent({feature: 'OnboardingTasks', action: 'TaskWidgetDismissed', pageOrScreen: 'TodayScreen'});
    opacity.set(withTiming(0, {duration: FADE_OUT_MS}));
    // Also for a client who has left the tab by then: the profile says which widgets a tab has.
    setTimeout(() => {
      setIsVisible(false);
      refetchProfile().catch(() => undefined);
    }, FADE_OUT_MS);
  };
  return {isVisible, fadingStyle, hide: () => save(sendHiding, {onSaved: fadeOut})};
}
