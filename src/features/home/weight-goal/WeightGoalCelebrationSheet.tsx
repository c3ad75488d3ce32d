/*
 * Derives the celebration from the goal in progress and opens a sheet with a medal for it. Closing
 * the sheet and pressing its button do the same thing: the goal is marked as celebrated on the
 * phone at once, then the server is told. If the server call fails, the sheet stays closed for
 * now, and a toast and a crash report follow.
 */
import {useState} from 'react';

import {useWeightGoal} from '@/features/weight/useWeightGoal';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useEncouragement, useOpenWhenIdle} from '@/shared/celebration';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {useWeightConverter} from '@/shared/measurement';
import {BottomSheet, Text, Toast, XStack, YStack} from '@/ui';

import {MedalIcon} from './MedalIcon';
import {getWeightGoalCelebration} from './weightGoalCelebration';

/** Opens automatically when a weight goal or milestone was reached today. */
export function WeightGoalCelebrationSheet() {
  const {t} = useMobileTranslation();
  const {weightGoalInProgress, startNextWeightGoal, completeWeightGoal} = useWeightGoal();
  // The goal from the server can look uncelebrated until it has been updated, which would open the
  // sheet again. Keeping the id instead of a flag still lets the next goal open it.
  const [celebratedId, setCelebratedId] = useState<string | null>(null);

  const celebration = getWeightGoalCelebration(weightGoalInProgress);
  // The sheet has to be both due and allowed to open: the hook holds it back until the app is
  // idle.
  const {isOpen} = useOpenWhenIdle(celebration !== null && celebration.id !== celebratedId);
  // Hooks can't be skipped, so there is a fallback key for when there is no celebration.
  const text = useEncouragement(celebration?.id, celebration?.texts ?? ['weight_goal_reached']);
  const isMilestone = celebration?.isMilestone;

  const celebrate = () => {
    // `onClose` also fires when `open` becomes false.
    if (!isOpen || !celebration) return;
    // Set before the request, so the sheet closes without waiting for the server. The close then
    // calls this function again, and the check above stops that second call.
    setCelebratedId(celebration.id);
    // A milestone leads on to the next goal, while a final goal is completed. The title and the
    // button text follow the same choice.
    const complete = isMilestone ? startNextWeightGoal : completeWeightGoal;
    complete().catch((error: unknown) => {
      // The server still has it as not celebrated, so it appears again on the next start.
      Toast.show({status: 'error', title: t('error.something_went_wrong')});
      crashReports.captureException(error, {tags: {module: 'WeightGoalCelebrationSheet'}});
    });
  };

  return (
    <BottomSheet
      open={isOpen}
      onClose={celebrate}
      title={
        <Text variant="title1" px="$16" mb="$16" textAlign="center" accessibilityRole="header">
          {t(isMilestone ? 'weight_goal.milestone_reached' : 'weight_goal.weight_goal_reached')}
        </Text>
      }
      button={
        <XStack>
          <BottomSheet.Button
            fill
            colorVariant="positive"
            text={t(isMilestone ? 'weight_goal.start_next_milestone' : 'weight_goal.complete_button')}
            onPress={celebrate}
          />
        </XStack>
      }
    >
      {celebration && <Medal {...celebration} text={text} />}
    </BottomSheet>
  );
}

interface MedalProps {
  /** In kilograms. */
  target: number;
  /** Kilograms gained or lost. */
  change: number;
  /**
   * A translation key below `weight_goal`, not the finished text.
   */
  text: string;
}

function Medal({target, change, text}: MedalProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const weights = useWeightConverter();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  // Converts kilograms to the user's unit and formats the number. The result fits both uses: as
  // the two lines on the medal, and as the `value` and `unit` parameters of the text.
  const display = (kilograms: number) => {
    const {value, unit} = weights.convertWeight({value: kilograms, sourceUnit: 'kg'});
    return {value: getLocalisedNumber(value), unit};
  };
  const {value, unit} = display(target);
  // The number and the unit are laid over the medal at fixed offsets, 28 and 58 of its height of
  // 108. Changing the size of the medal means changing these too.
  return (
    <YStack pb={50} gap="$16">
      <YStack alignSelf="center" ai="center">
        <MedalIcon />
        <Text variant="title1" color="$white" position="absolute" top={28}>
          {value}
        </Text>
        <Text variant="title2" color="$white" position="absolute" top={58}>
          {unit}
        </Text>
      </YStack>
      <Text variant="body2" textAlign="center">
        {t(text, display(change))}
      </Text>
    </YStack>
  );
}
