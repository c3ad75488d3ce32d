/*
 * Turns a goal's amount into text with a unit. TrackingGoalInfoLineUnit picks the conversion by
 * display unit, getContent returns one value-unit pair or a list of them, and TrackingGoalUnit
 * formats the pairs into a single Text. The remaining props pass through to that Text, so callers
 * style the result as if it were one.
 */
import {TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';
import {humanizeKey, useMobileTranslation} from '@/i18n';
import {formatWithUnit, UnitVariant, useFormatDuration} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {Text} from '@/ui';
import type {TextProps} from '@/ui/text/Text';

interface ValueWithUnit {
  value: number | string;
  unit: string;
}

interface TrackingGoalUnitProps extends Omit<TextProps, 'children'> {
  content: ValueWithUnit | readonly ValueWithUnit[];
  addSpaceBetweenValueAndUnit?: boolean;
}

export function TrackingGoalUnit({content, addSpaceBetweenValueAndUnit = true, ...text}: TrackingGoalUnitProps) {
  // flat() lets a single pair and a list take the same path. A list such as 1 h and 30 min is
  // joined by spaces, even if addSpaceBetweenValueAndUnit is false, because that flag only applies
  // within a pair.
  const parts = [content].flat().map(part => formatWithUnit(part, addSpaceBetweenValueAndUnit));
  return <Text {...text}>{parts.join(' ')}</Text>;
}

interface TrackingGoalInfoLineUnitProps extends Omit<TextProps, 'children'> {
  /** In metres, seconds, kilocalories or steps. Renders nothing if it's missing. */
  value: number | null | undefined;
  displayUnit: TrackingGoalDisplayUnitType | null;
}

/** Distances are shown in the client's unit, not the goal's. */
export function TrackingGoalInfoLineUnit({value, displayUnit, ...text}: TrackingGoalInfoLineUnitProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter({maximumFractionDigits: 2});
  // emptyDurations is declared further down, which works because it's read during rendering, after
  // the module has been evaluated. Units without an entry fall back to seconds.
  const {formatDuration} = useFormatDuration({
    excludeSeconds: true,
    emptyUnit: (displayUnit && emptyDurations[displayUnit]) ?? UnitVariant.S,
  });

  const getContent = (amount: number, unit: TrackingGoalDisplayUnitType): ValueWithUnit | readonly ValueWithUnit[] => {
    switch (unit) {
      case TrackingGoalDisplayUnitType.Kcal:
        return {value: Math.round(amount), unit: t('short_unit_kcal')};
      case TrackingGoalDisplayUnitType.Steps:
        return {value: Math.round(amount), unit: t('short_unit_steps')};
      case TrackingGoalDisplayUnitType.M:
      case TrackingGoalDisplayUnitType.Km:
      case TrackingGoalDisplayUnitType.Mi: {
        // The amount is in metres whichever of the three units the goal has, so they share one
        // branch. The unit in the result comes from the converter, not from the switch.
        const distance = convertToKmOrMi('m', amount);
        return {value: getLengthLocalized(distance.value), unit: distance.unit};
      }
      case TrackingGoalDisplayUnitType.H:
      case TrackingGoalDisplayUnitType.Min:
      case TrackingGoalDisplayUnitType.S:
        return formatDuration({durationInSeconds: amount});
      default:
        // A unit without a case above still gets a readable label, but its amount is neither
        // converted nor rounded.
        return {value: amount, unit: humanizeKey(unit)};
    }
  };
  // The typeof check lets 0 through, so a goal without progress displays a zero. A missing unit
  // renders nothing, like a missing value.
  return (
    typeof value === 'number' && displayUnit && <TrackingGoalUnit content={getContent(value, displayUnit)} {...text} />
  );
}

/** The unit in which a time goal displays zero. */
const emptyDurations: Partial<Record<TrackingGoalDisplayUnitType, UnitVariant>> = {
  [TrackingGoalDisplayUnitType.H]: UnitVariant.H,
  [TrackingGoalDisplayUnitType.Min]: UnitVariant.Min,
};
