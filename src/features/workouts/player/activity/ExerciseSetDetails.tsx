/*
 * Lays out the values of one set in a line: the letter or number, the repetitions and the weight,
 * the last two with their units below. Everything is derived from the props while rendering, and
 * presses are left to the parent. A "max" set first gets a countable unit, so that the shared
 * formatting functions can treat it like the others.
 */
import {memo} from 'react';

import {RepType, WeightType} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {
  displayReps,
  displayWeightRange,
  getRepUnit,
  getWeightRangeUnit,
  type PlannedReps,
  type PlannedWeight,
} from '@/shared/workouts';
import {Circle, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';
import {useFittedText} from '@/ui/text/useFittedText';

/**
 * Without a letter and a number, the two value columns share the whole width. setNumber must not
 * be 0: the && would then give React Native a bare 0 outside of a text.
 */
interface ExerciseSetDetailsProps {
  /** The letter of the exercise in a superset or circuit. */
  setIdentifier?: string;
  /** Only for straight sets, from 1. */
  setNumber?: number;
  /**
   * Draws the border, while disabled greys the text. The border is 2 wide in both states and
   * merely turns transparent, so the content does not shift when the highlight moves.
   */
  isActive?: boolean;
  disabled?: boolean;
  reps: PlannedReps;
  weight: PlannedWeight;
  /** The unit of a "max" set. */
  maxRepetitionType?: RepType;
}

/**
 * reps and weight are compared by content, so new objects with the same numbers do not render the
 * row again.
 */
export const ExerciseSetDetails = memo(
  ({
    setIdentifier,
    setNumber,
    isActive = false,
    disabled = false,
    reps,
    weight,
    maxRepetitionType = RepType.Repetition,
  }: ExerciseSetDetailsProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const {measurementSystem: system} = useMeasurementSystem();
    // Needs a range as well as the type. It also sets the caption below the set number in
    // capitals, to match the weight's unit.
    const is1RMUnit = weight.type === WeightType.Rm && Boolean(weight.range);
    const color = disabled ? 'text.secondaryText' : 'text.primaryText';
    // Replaces the type but keeps the range: a "max" set with a lower value of 12 shows 12 with
    // the unit of maxRepetitionType.
    const counted = reps.type === RepType.Max ? {...reps, type: maxRepetitionType} : reps;
    // A lower value of 0 counts as missing, so the translated word for "max" is shown in place of
    // a number.
    const isOpenMax = reps.type === RepType.Max && !reps.range?.lower;
    return (
      <XStack
        mih={60}
        py="$4"
        ai="center"
        br="$8"
        borderWidth={2}
        borderColor={isActive ? '$coachPrimary' : 'transparent'}
      >
        {setIdentifier && (
          <YStack w={48} ai="center">
            <Circle size="$24" bg="$surfaceTertiary">
              <LegacyText
                variant="subtitle2"
                color={isActive ? 'text.secondaryText' : 'text.primaryText'}
                maxFontSizeMultiplier={1.2}
              >
                {setIdentifier}
              </LegacyText>
            </Circle>
          </YStack>
        )}
        {setNumber && (
          <YStack w={74} ai="center">
            <LegacyText variant="h5" color={color}>
              {formatLocaleNumber(setNumber)}
            </LegacyText>
            <LegacyText variant="caption" color={color} textTransform={is1RMUnit ? 'uppercase' : 'lowercase'}>
              {t('set')}
            </LegacyText>
          </YStack>
        )}
        <ValueColumn
          value={isOpenMax ? t('activity.max') : displayReps(t, system, counted, false)}
          units={getRepUnit(counted, t, system)}
          disabled={disabled}
        />
        <ValueColumn
          value={displayWeightRange(system, weight, false)}
          units={getWeightRangeUnit(system, weight)}
          disabled={disabled}
          is1RMUnit={is1RMUnit}
        />
      </XStack>
    );
  },
  isDeepEqual,
);
ExerciseSetDetails.displayName = 'ExerciseSetDetails';

interface ValueColumnProps {
  value: string;
  units: string;
  disabled: boolean;
  is1RMUnit?: boolean;
}

/**
 * useFittedText is a hook, but it may be called within the JSX because nothing returns before it.
 * The props after the spread win over those it returns.
 */
function ValueColumn({value, units, disabled, is1RMUnit = false}: ValueColumnProps) {
  const color = disabled ? 'text.secondaryText' : 'text.primaryText';
  return (
    <YStack f={1} ai="center" px="$4">
      <LegacyText {...useFittedText()} variant="subtitle1" lineHeight={23} color={color}>
        {value}
      </LegacyText>
      <LegacyText variant="caption" color={color} textTransform={is1RMUnit ? 'uppercase' : 'lowercase'}>
        {units}
      </LegacyText>
    </YStack>
  );
}
