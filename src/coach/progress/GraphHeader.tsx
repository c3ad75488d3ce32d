/*
 * Shows the date of the selected check-in, its week if there is a period for it, and buttons for
 * the check-ins before and after. A press hands the neighbour to the parent, which owns the
 * selection and passes it back as the new measurement. The history runs from old to new, so the
 * left button leads to the older one.
 */
import {View} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {capitalize, IconButton, XStack} from '@/ui';
import {Caption, H3, Palette} from '@/ui/messenger';

import {getPeriodWeeks} from './periodWeeks';
import type {ClientPeriod, MeasurementRecord} from './progressRecord';

const day: TimestampOptions = {
  relativeTodayAndYesterday: 'label',
  weekday: 'long',
  month: 'short',
  hour: undefined,
  minute: undefined,
};

interface GraphHeaderProps {
  measurement: MeasurementRecord;
  setMeasurement: (measurement: MeasurementRecord) => void;
  measurementHistory: readonly MeasurementRecord[];
  clientPeriod: ClientPeriod | null;
}

export function GraphHeader({measurement, setMeasurement, measurementHistory, clientPeriod}: GraphHeaderProps) {
  const {t} = useMessengerTranslation();
  const {formatTimestamp} = useFormatTimestamp(day);
  // Compares by identity, so the measurement must be an object from this very history. An equal
  // copy would give -1 and make the first check-in look like the next one.
  const index = measurementHistory.indexOf(measurement);
  const weeks = getPeriodWeeks(clientPeriod, measurement.measuredAt);
  // At either end the neighbour is undefined, for example at index -1 for the oldest check-in. The
  // button then stays in place, dimmed and disabled.
  const step = (to: MeasurementRecord | undefined) => ({
    variant: 'contained' as const,
    disabled: !to,
    opacity: to ? 1 : 0.5,
    onPress: () => to && setMeasurement(to),
  });
  return (
    <XStack ai="center" gap="$12" px="$16" py="$12" bg={Palette.greyVeryLight}>
      <View style={{flex: 1}}>
        <H3 text={capitalize(formatTimestamp(measurement.measuredAt))} style={{fontSize: 18}} aria-live="polite" />
        {weeks && <Caption text={t('info.week_of', weeks)} color={Palette.greyText} />}
      </View>
      <IconButton
        icon="ChevronLeftIcon"
        aria-label={t('status.previous_update')}
        {...step(measurementHistory[index - 1])}
      />
      <IconButton
        icon="ChevronRightIcon"
        aria-label={t('status.next_update')}
        {...step(measurementHistory[index + 1])}
      />
    </XStack>
  );
}
