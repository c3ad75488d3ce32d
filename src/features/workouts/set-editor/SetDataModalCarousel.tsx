/*
 * Shows the reps and weight columns side by side, with a coloured band behind the selected row. It
 * keeps no state: values and the typed column come from the parent, and each column reports back
 * through callbacks that carry its name. At most one column has the text field, and submitting or
 * leaving it decides which column is next.
 */
import {transparentize} from 'color2k';
import {StyleSheet, View} from 'react-native';

import {RepType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {XStack} from '@/ui';
import {useCoachTheme} from '@/ui/legacy';
import {Palette} from '@/ui/messenger';

import type {ColumnType} from './columnValues';
import {SetValueWheel, WHEEL_HEIGHT} from './SetValueWheel';

export type SetValues = Record<ColumnType, number>;

interface SetDataModalCarouselProps {
  values: SetValues;
  repType: RepType;
  /** Unit of the reps column. */
  counterLabel: string;
  /**
   * The weight is a percentage of the 1RM, so its wheel ends at 100 and shows "%" instead of kg or
   * lb.
   */
  is1RMUnit: boolean;
  isMetric: boolean;
  /** The column with the text field, if any. */
  typedColumn: ColumnType | null;
  /**
   * Takes only an updater, because a blur must check which column is current by then.
   */
  setTypedColumn: (change: (current: ColumnType | null) => ColumnType | null) => void;
  onChange: (column: ColumnType, value: number) => void;
  onScrollStateChange: (column: ColumnType, isTurning: boolean) => void;
}

export function SetDataModalCarousel({
  values: {reps, weight},
  repType,
  counterLabel,
  is1RMUnit,
  isMetric,
  typedColumn,
  setTypedColumn,
  onChange,
  onScrollStateChange,
}: SetDataModalCarouselProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity.data_unit'});
  const {primaryHighlight} = useCoachTheme().colors;
  // `next` is the column that gets the text field when this one loses focus. If submitting has
  // already moved on, the blur changes nothing: after "done" has set null, a blur of the weight
  // field finds null instead of 'weight' and keeps it. Without that check, the reps field would
  // open again.
  const getColumnProps = (type: ColumnType, next: ColumnType) => ({
    type,
    shouldFocusItem: typedColumn === type,
    onChange: (value: number) => onChange(type, value),
    onScrollStateChange: (isTurning: boolean) => onScrollStateChange(type, isTurning),
    onEditItem: () => setTypedColumn(() => type),
    // Number pads may lack a "next" key. Tapping outside the field moves on instead.
    onBlur: () => setTypedColumn(current => (current === type ? next : current)),
  });
  // Metres and kilocalories come in large numbers, so their wheel reaches further: 400 m goes up
  // to 500, but 10 repetitions only to 20. The end moves along with the chosen value.
  const isLongCount = repType === RepType.Meter || repType === RepType.Kcal;
  return (
    <XStack jc="space-evenly" py="$8" style={styles.columns}>
      <View
        pointerEvents="none"
        style={[styles.band, {backgroundColor: transparentize(primaryHighlight, BAND_TRANSPARENCY)}]}
      />
      <SetValueWheel
        {...getColumnProps('reps', 'weight')}
        value={reps}
        maxValue={reps + (isLongCount ? 100 : 10)}
        isDecimalReps={repType === RepType.Meter || repType === RepType.Kilometer || repType === RepType.Minute}
        counterLabel={counterLabel}
        returnKeyType="next"
        onSubmitEditing={() => setTypedColumn(() => 'weight')}
      />
      <SetValueWheel
        {...getColumnProps('weight', 'reps')}
        value={weight}
        maxValue={is1RMUnit ? 100 : weight + 25}
        is1RMUnit={is1RMUnit}
        unit={is1RMUnit ? '%' : undefined}
        counterLabel={is1RMUnit ? '1RM' : t(isMetric ? 'kg' : 'lb')}
        returnKeyType="done"
        onSubmitEditing={() => setTypedColumn(() => null)}
      />
    </XStack>
  );
}

/**
 * The amount taken from the opacity, so an opaque highlight colour keeps 0.125.
 */
const BAND_TRANSPARENCY = 0.875;
const BAND_HEIGHT = 48;
const PADDING = 8;

/**
 * The band is centred on the wheel: its top is 8 + (120 - 48) / 2 = 44. `PADDING` is part of the
 * sum because an absolute position ignores the padding of the parent.
 */
const styles = StyleSheet.create({
  columns: {
    paddingVertical: PADDING,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Palette.greyLight,
  },
  band: {
    position: 'absolute',
    top: PADDING + (WHEEL_HEIGHT - BAND_HEIGHT) / 2,
    left: 0,
    right: 0,
    height: BAND_HEIGHT,
    borderRadius: 4,
  },
});
