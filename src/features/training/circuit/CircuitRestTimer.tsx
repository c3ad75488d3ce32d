/*
 * Shows the remaining rest with a button to skip it, and nothing while no rest is running. The
 * timer comes from an atom in the training session. Skipping sets it to null, which also removes
 * the bar.
 */
import {useAtomValue} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {IconButton, Text, XStack} from '@/ui';

import {type RestTimer, useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useRestCountdown, useRestTimer} from '../timers/useRestTimer';

/** The rest after the previous set, as a small bar that doesn't cover the circuit's plan. */
export function CircuitRestTimer() {
  const rest = useAtomValue(useTrainingSessionContext().restTimerAtom);
  // Keyed by the end time, so a new rest mounts a new bar and its countdown doesn't continue from
  // the previous one.
  return rest && <RestBar key={rest.endsAt} rest={rest} />;
}

function RestBar({rest}: {rest: RestTimer}) {
  const {t} = useMobileTranslation();
  // Counts in seconds, while `formatDuration` is given milliseconds, so 90 seconds are passed on
  // as 90000.
  const {remainingTimeSeconds} = useRestCountdown(rest, {isSilent: true});
  const setRest = useRestTimer();
  return (
    <XStack
      ai="center"
      jc="space-between"
      pl="$16"
      pr="$8"
      py="$4"
      bg="$surfaceOverlayMin"
      borderColor="$borderPrimaryActive"
      borderTopWidth={1}
      borderBottomWidth={1}
    >
      <Text variant="headline" color="$textInvertPrimary" fontVariant={['tabular-nums']} accessibilityRole="timer">
        {`${t('workouts.activity.rest_for')}: ${formatDuration(remainingTimeSeconds * 1000)}`}
      </Text>
      <IconButton
        icon="CloseIcon"
        variant="primaryLight"
        aria-label={t('workouts.skip_button')}
        onPress={() => setRest(null)}
      />
    </XStack>
  );
}
