/*
 * Shows start, current and goal weight side by side, converted from kilograms to the user's unit.
 * A current weight that comes from an earlier check-in gets another label and its date in
 * brackets.
 */
import {useState} from 'react';
import {View} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {useConverter} from '@/shared/measurement';
import {XStack} from '@/ui';
import {B1, Caption, Colors} from '@/ui/messenger';

import {formatValue} from './details/formatValue';

const day: FormatDateOptions = {format: 'date'};

interface WeightFiguresProps {
  /** All weights are in kilograms. */
  startWeight: number | null | undefined;
  currentWeight: number | null | undefined;
  goalWeight: number | null;
  /** The current weight comes from an earlier check-in. */
  weightMeasuredAtDifferentDate: boolean;
  weightMeasurementDate: Date | null;
}

export function WeightFigures({
  startWeight,
  currentWeight,
  goalWeight,
  weightMeasuredAtDifferentDate,
  weightMeasurementDate,
}: WeightFiguresProps) {
  const {t} = useMessengerTranslation();
  const {formatDate} = useFormatDate(day);
  // An earlier weight needs more text. Keep the greatest height, so the graph below doesn't move under the finger.
  const [minHeight, setMinHeight] = useState(0);
  // The date appears only if there is a weight, it is from another check-in and its date is known.
  // Without any weight up to this check-in, the label stands above a plain dash.
  const isCarriedOver = currentWeight && weightMeasuredAtDifferentDate && weightMeasurementDate;
  // The height can only grow: after 40 and 60 it stays at 60, even if the text gets shorter again.
  // Setting the same number doesn't render again, so measuring the layout can't loop. The shares
  // 0.65, 1 and 0.5 add up to 2.15, which gives the columns about 30, 47 and 23 percent of the
  // width left by the gaps.
  return (
    <XStack
      gap="$8"
      px="$16"
      mih={minHeight}
      onLayout={({nativeEvent: {layout}}) => setMinHeight(current => Math.max(current, layout.height))}
    >
      <WeightFigure label={t('status.start')} weight={startWeight} share={0.65} />
      <WeightFigure
        label={t(weightMeasuredAtDifferentDate ? 'info.last_available_weight' : 'weight')}
        weight={currentWeight}
        suffix={isCarriedOver ? formatDate(weightMeasurementDate) : undefined}
        share={1}
      />
      <WeightFigure label={t('info.goal')} weight={goalWeight} share={0.5} />
    </XStack>
  );
}

interface WeightFigureProps {
  label: string;
  weight: number | null | undefined;
  /**
   * Stands in brackets after the weight and wraps to the next line if the column is too narrow.
   */
  suffix?: string;
  /** Of the row's width. */
  share: number;
}

/**
 * A weight of null, undefined or 0 counts as missing and appears as a grey dash without a unit.
 */
function WeightFigure({label, weight, suffix, share}: WeightFigureProps) {
  const {convertWeight} = useConverter();
  return (
    <View style={{flex: share}}>
      <Caption text={label} color={Colors.Texts.secondary} />
      <XStack flexWrap="wrap" ai="baseline" columnGap="$4">
        <B1
          text={weight ? formatValue(convertWeight(weight)) : '-'}
          color={weight ? Colors.primaryDark : Colors.Texts.secondary}
          style={{fontSize: 16}}
        />
        {suffix && <B1 text={`(${suffix})`} color={Colors.Texts.secondary} style={{fontSize: 14}} />}
      </XStack>
    </View>
  );
}
