/*
 * Renders one weight log as a part of the card that the rows form together, and opens its source
 * when pressed. A manual log leads to the form for editing it, anything else to the check-in it
 * came from. Position and check-in order are derived from the complete list.
 */
import {useNavigation} from '@react-navigation/native';

import {MeasurementSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {MeasurementListItem} from '@/shared/measurement';
import {Stack} from '@/ui';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {getWeight, type WeightLog} from '../weightLogs';

interface WeightLogRowProps {
  log: WeightLog;
  /** All rows of the list. Together they look like one card. */
  all: readonly WeightLog[];
}

export function WeightLogRow({log, all}: WeightLogRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {toClientUnit, unit} = useClientWeightUnit();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const navigation = useNavigation();
  const isManual = log.source === MeasurementSource.ManualLog;
  // Compares by identity, so `log` must be an element of `all` and not a copy.
  const isLast = log === all.at(-1);

  // The last check-in in the list counts as the client's first, so the list has to be sorted from
  // newest to oldest.
  const open = () => {
    if (isManual) return navigation.navigate('CreateNewWeightMeasurementScreen', {weightLog: log});
    navigation.navigate('CheckInScreen', {
      coachFormResponseId: log.coachFormResponseId,
      from: 'WeightGoalDetailsScreen',
      isFirstCheckIn: log === all.findLast(({source}) => source === MeasurementSource.CheckIn),
    });
  };
  return (
    <Stack
      mx="$16"
      px="$12"
      bg="$white"
      {...(log === all[0] && {borderTopLeftRadius: '$8', borderTopRightRadius: '$8'})}
      {...(isLast && {borderBottomLeftRadius: '$8', borderBottomRightRadius: '$8'})}
    >
      <MeasurementListItem
        date={log.measuredAt ?? ''}
        value={getLocalisedNumber(toClientUnit(getWeight(log)))}
        unit={unit}
        source={t(isManual ? 'from_source_manual_log' : 'from_source_check-in')}
        hideBorder={isLast}
        // Without a response id, the screen would start a new check-in.
        onPress={isManual || log.coachFormResponseId ? open : undefined}
      />
    </Stack>
  );
}
