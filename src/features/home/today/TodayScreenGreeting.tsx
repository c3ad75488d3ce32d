/*
 * Renders the coloured header of Today with a greeting and, for products that have it, the
 * client's progress in the coaching period. The name comes from the stored profile until the query
 * answers, while the progress text depends on the query and is computed from the current time.
 */
import {useQuery} from '@apollo/client/react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {TodayScreenGreetingDocument} from '@/api/operations/home/TodayScreen.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Skeleton, Text, YStack} from '@/ui';

import {getCoachingProgress, hasProgress} from './coachingProgress';

/** Browsers have no status bar. */
const MIN_TOP_PADDING = 12;

/**
 * An inset of 47 is used as it is, while an inset of 0 becomes 12. The add button on short windows
 * is positioned with the same value, so it stays aligned with the header.
 */
export const useHeaderTopPadding = () => Math.max(useSafeAreaInsets().top, MIN_TOP_PADDING);

/** On short windows, the header contains the add button. */
export const IS_SHORT_WINDOW = WINDOW_HEIGHT < 600;
/**
 * Keeps a long name from running under the button, and keeps the header tall enough for it even
 * when there is neither a name nor progress.
 */
const ADD_BUTTON_SPACE = {pr: 80, minHeight: 68};

export function TodayScreenGreeting() {
  const {t} = useMobileTranslation();
  const {dateLocale} = useDateLocale();
  const now = useNow();
  const {firstName, productType} = useProfile();
  // The skeleton below shows only during a load without any data, so a refetch doesn't replace
  // text that is already visible.
  const {data, loading} = useQuery(TodayScreenGreetingDocument);

  const period = data?.me?.clientPeriod;
  // Stays null or undefined without a period. The current time is passed in, so the text follows
  // the clock as `useNow` updates.
  const progress = period && getCoachingProgress(period, dateLocale, now);
  // The profile is available before the response, so the header doesn't change its height.
  const name = data?.me?.firstName ?? firstName;

  return (
    <YStack bg="$coachPrimary" jc="flex-end" pt={useHeaderTopPadding()}>
      <YStack px="$16" pt="$8" pb="$12" gap="$8" {...(IS_SHORT_WINDOW && ADD_BUTTON_SPACE)}>
        {Boolean(name) && (
          <Text variant="title2" color="$coachTextOnPrimary" numberOfLines={2} accessibilityRole="header">
            {t('common.greeting_tracker', {name})}
          </Text>
        )}
        {progress ? (
          <Text variant="subtitle2" color="$coachTextOnPrimary">
            {t(progress.key, progress.values)}
          </Text>
        ) : (
          loading && !data && hasProgress(productType) && <Skeleton.Text variant="subtitle2" width={80} />
        )}
      </YStack>
    </YStack>
  );
}
