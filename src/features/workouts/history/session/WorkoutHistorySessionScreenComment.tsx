/*
 * Shows the client's text under a translated heading: plain and padded with `newTrainingTracker`,
 * otherwise as a bordered card. An empty text would still get its heading, so the caller has to
 * decide whether to render this at all.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';

/** What the client wrote when the workout was saved. */
export function WorkoutHistorySessionScreenComment({comment}: {comment: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {newTrainingTracker} = useCoachFeatures();
  if (newTrainingTracker)
    return (
      <YStack px="$16" pb="$16">
        <Text variant="body2" color="$textSecondary">
          {t('comment')}
        </Text>
        <Text variant="body2">{comment}</Text>
      </YStack>
    );
  return (
    <YStack mx="$16" p="$12" gap="$4" bg="$surfacePrimary" borderWidth={1} borderColor="$borderPrimary" br="$8">
      <Text variant="subtitle2Bold">{t('comment')}</Text>
      <Text variant="body2">{comment}</Text>
    </YStack>
  );
}
