/*
 * Draws a titled box of weight logs, and opens what a pressed one came from: the weight form for a
 * manual log, the check-in for others. Beside the title stands the change since the initial
 * weight, taken from the weight goal and not from the logs.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {MeasurementSource} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {MeasurementListItem, WeightDifference} from '@/shared/measurement';
import {WidgetBox} from '@/shared/screen';
import {Text, XStack, YStack} from '@/ui';

import {useOwnWeightUnit} from '../useOwnWeightUnit';
import {useWeightGoal} from '../useWeightGoal';
import {getWeight, type WeightLog} from '../weightLogs';

/**
 * `limit` cuts only the rows that are drawn. `measurements` has to be the full list, because the
 * first check-in is looked up in it.
 */
interface WeightGoalDetailsScreenWeightLogsProps {
  measurements: readonly WeightLog[];
  /** How many rows to draw. */
  limit?: number;
}

/** The client's weights, each with the way to where it came from. */
export function WeightGoalDetailsScreenWeightLogs({
  measurements,
  limit = measurements.length,
}: WeightGoalDetailsScreenWeightLogsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  // If either weight is null or 0, no difference is drawn. The `Boolean` around that test matters:
  // a bare 0 would be rendered outside a `Text`, which React Native doesn't allow.
  const {weightGoal, initialWeight} = useWeightGoal().weightGoalInProgress;
  const navigation = useNavigation();

  // Goes to every row. The rows are memoised, so a new function on each render would draw all of
  // them again.
  const open = useLatestCallback((log: WeightLog) => {
    if (log.source === MeasurementSource.ManualLog) {
      navigation.navigate('CreateNewWeightMeasurementScreen', {weightLog: log});
      return;
    }
    // Counts on the newest log standing first: of check-ins from March, February and January, the
    // last in the list is January's. The comparison below is by reference, so `log` has to come
    // from this same array.
    const firstCheckIn = measurements.findLast(({source}) => source === MeasurementSource.CheckIn);
    navigation.navigate('CheckInScreen', {
      coachFormResponseId: log.coachFormResponseId,
      from: 'WeightGoalDetailsScreen',
      isFirstCheckIn: log === firstCheckIn,
    });
  });

  return (
    <YStack px="$16" py="$24" gap="$8">
      <XStack gap="$8" ai="center" jc="space-between" flexWrap="wrap">
        <Text variant="subtitle1Bold" accessibilityRole="header">
          {t('weight_logs')}
        </Text>
        {Boolean(weightGoal?.currentWeight && initialWeight) && (
          <WeightDifference isLogScreen weights={{start: initialWeight, current: weightGoal?.currentWeight}} />
        )}
      </XStack>
      {measurements.length > 0 && (
        <WidgetBox py="$4">
          {measurements.slice(0, limit).map((log, index) => (
            <WeightLogRow key={log.id} log={log} isLast={index === measurements.length - 1} onPress={open} />
          ))}
        </WidgetBox>
      )}
    </YStack>
  );
}

interface WeightLogRowProps {
  log: WeightLog;
  isLast: boolean;
  onPress: (log: WeightLog) => void;
}

/**
 * Takes the log as it's stored and does the conversion and number format itself. `memo` compares
 * the props by reference, so a log that is a new object draws its row again.
 */
const WeightLogRow = memo(({log, isLast, onPress}: WeightLogRowProps) => {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {toOwnUnit, unit} = useOwnWeightUnit();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  // A check-in that can't be named can't be opened: the screen would begin a new one.
  const canOpen = log.source === MeasurementSource.ManualLog || log.coachFormResponseId;
  return (
    <MeasurementListItem
      date={log.measuredAt ?? ''}
      value={getLocalisedNumber(toOwnUnit(getWeight(log)))}
      unit={unit}
      source={log.source === MeasurementSource.CheckIn ? t('from_source_check-in') : t('from_source_manual_log')}
      hideBorder={isLast}
      onPress={canOpen ? () => onPress(log) : undefined}
    />
  );
});
// The arrow function inside `memo` has no name for React's developer tools to show.
WeightLogRow.displayName = 'WeightLogRow';
