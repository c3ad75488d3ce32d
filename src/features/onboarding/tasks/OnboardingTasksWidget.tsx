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
import {BannerCard, type BannerCardProps, useMobileBranding} from '@/shared/branding';
import {useSave} from '@/shared/form';
import {Dialog} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';

import {countCompletedTasks, getSupportedTasks} from './onboardingTasks';

const FADE_OUT_MS = 400;

/** Shows the coach's own text and image. Visible until the client hides it. */
export function OnboardingTasksWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {getMobileBrandingBanner} = useMobileBranding();
  const {data, loading} = useQuery(OnboardingTasksWidget_TasksDocument);
  const {isVisible, fadingStyle, hide} = useHideWidget();

  const banner = getMobileBrandingBanner(MobileBrandingBannerType.Onboarding);
  if (!isVisible || !banner) return null;

  const tasks = getSupportedTasks(data?.me?.profile?.onboardingTasks);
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
          // If the tasks failed to load, their number is unknown.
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

/** Hides the banner permanently. */
function useHideWidget() {
  const {mutate} = useApolloClient();
  const {refetch: refetchProfile} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {save} = useSave({module: 'OnboardingTasksWidget'});
  const [isVisible, setIsVisible] = useState(true);
  const opacity = useSharedValue(1);
  const fadingStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));

  const sendRequest = () => mutate({mutation: OnboardingTasksWidget_HideWidgetDocument, context: {canRetry: true}});
  const fadeOut = () => {
    trackEvent({feature: 'OnboardingTasks', action: 'TaskWidgetDismissed', pageOrScreen: 'TodayScreen'});
    opacity.set(withTiming(0, {duration: FADE_OUT_MS}));
    // Must run even if the widget has unmounted: the profile contains the list of widgets.
    setTimeout(() => {
      setIsVisible(false);
      refetchProfile().catch(() => undefined);
    }, FADE_OUT_MS);
  };
  return {isVisible, fadingStyle, hide: () => save(sendRequest, {onSaved: fadeOut})};
}

interface OnboardingTasksWidgetPromoCardProps extends BannerCardProps {
  onClose?: () => void;
  buttonText?: string;
  buttonColorVariant?: ButtonProps['colorVariant'];
  isLoading?: boolean;
}

function OnboardingTasksWidgetPromoCard({
  buttonText,
  onClose = () => undefined,
  ...card
}: OnboardingTasksWidgetPromoCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.widget'});
  const nothingDone = {amountOfCompletedTasks: 0, amountOfAllTasks: 5};
  return <BannerCard {...card} buttonText={buttonText ?? t('button', nothingDone)} onClose={onClose} isPressable />;
}
