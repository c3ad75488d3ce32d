import {useMobileTranslation} from '@/i18n';

import {XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {durationToDate} from './durations';
import {range, Wheel} from './Wheel';

const HOURS = range(0, 23);
const MINUTES = range(0, 59);

interface DurationPickerProps {
  /** The duration, stored as local hours and minutes. */
  value: Date;
  minuteInterval?: number;
  onChange: (event: {type: 'set'; nativeEvent: object}, date: Date) => void;
}

/** Used on iOS and in browsers, which have no native duration dialog. */
export function DurationPickerIOS({value, minuteInterval = 1, onChange}: DurationPickerProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common.short_duration'});
  const hours = value.getHours();
  const minutes = value.getMinutes();
  // Keep the current value selectable, even if it doesn't match the interval.
  const choices = MINUTES.filter(minute => minute % minuteInterval === 0 || minute === minutes);
  const report = (time: {hours: number; minutes: number}) =>
    onChange({type: 'set', nativeEvent: {}}, durationToDate(time.hours * 60 + time.minutes, 'min'));
  return (
    <XStack alignItems="center" justifyContent="center" gap="$8">
      <Wheel label={t('hour')} values={HOURS} value={hours} onChange={next => report({hours: next, minutes})} />
      <Text variant="subtitle1Bold" fontSize={18} mt={2} mr="$8">
        {t('hour')}
      </Text>
      <Wheel label={t('minute')} values={choices} value={minutes} onChange={next => report({hours, minutes: next})} />
      <Text variant="subtitle1Bold" fontSize={18} mt={2}>
        {t('minute')}
      </Text>
    </XStack>
  );
}
