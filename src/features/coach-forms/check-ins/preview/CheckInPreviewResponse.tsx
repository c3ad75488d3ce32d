/*
 * Lays out a submitted check-in as its submission time followed by one card per block, in the
 * order of the response. The goal from the profile is handed to each block together with the
 * setting that hides it.
 */
import type {CheckInResponseQuery} from '@/api/operations/check-ins/CheckInResponse.generated';
import {useProfile} from '@/core/profile/useProfile';
import {isNotNullish} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Text, YStack} from '@/ui';

import {CheckInPreviewResponseBlock} from './CheckInPreviewResponseBlock';

const DATE = {format: 'datetime', year: 'numeric', month: 'short', hour12: false} as const;

export function CheckInPreviewResponse({data}: {data: CheckInResponseQuery}) {
  const {formatDate} = useFormatDate(DATE);
  const {settings} = useProfile();
  // Without a response both are undefined, and the stack stays empty.
  const {submittedAt, blocks} = data.checkInResponse ?? {};
  // Read from the profile and not from the response, so an old check-in is shown against the
  // profile's goal.
  const weightGoal = data.me?.profile?.weightGoal;
  return (
    <YStack gap="$12">
      {submittedAt && (
        <Text variant="caption1" color="$textSecondary" ta="center">
          {formatDate(submittedAt)}
        </Text>
      )}
      {blocks?.filter(isNotNullish).map((block, index) => (
        <CheckInPreviewResponseBlock
          key={block.formBlock?.id ?? index}
          block={block}
          weightGoalTargetInKilograms={weightGoal?.targetInKilograms}
          weightGoalType={weightGoal?.type}
          shouldHideWeightGoal={!settings.displayWeightMeasurement}
        />
      ))}
    </YStack>
  );
}
