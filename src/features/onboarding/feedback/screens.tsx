/*
 * Registers the feedback form as a modal whose code loads on demand. Without the gesture, a swipe
 * can't bypass the confirmation on closing.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getFeedbackScreen = lazyScreen(async () => (await import('./FeedbackScreen')).FeedbackScreen);

export function useFeedbackFormScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  return (
    <Stack.Screen
      name="FeedbackScreen"
      getComponent={getFeedbackScreen}
      options={{title: t('feedback.feedback'), presentation: 'modal', gestureEnabled: false}}
    />
  );
}
