import {useQuery} from '@apollo/client/react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {TodayScreenGreetingDocument} from '@/api/operations/home/TodayScreen.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {Skeleton, Text, YStack} from '@/ui';

import {getCoachingProgress, hasProgress} from './coachingProgress';

/** In a browser nothing stands above the band. */
const NO_STATUS_BAR_PADDING = 12;

/** The band in the coach's colour that runs under the status bar. */
export function TodayScreenGreeting() {
  const {top} = useSafeAreaInsets();
  const {t} = useMobileTranslation();
  const {dateLocale} = useDateLocale();
  const now = useNow();
  const {firstName, productType} = useProfile();
  const {data, loading} = useQuery(TodayScreenGreetingDocument);

  const period = data?.me?.clientPeriod;
  const progress = period && getCoachingProgress(period, dateLocale, now);
  // The profile is there before the answer, so the band has its final size at once.
  const name = data?.me?.firstName ?? firstName;

  return (
    <YStack bg="$coachPrimary" jc="flex-end" pt={Math.max(top, NO_STATUS_BAR_PADDING)}>
      <YStack px="$16" pt="$8" pb="$12" gap="$8">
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
