/*
 * Lets the user enter the reps and weight of one set, on wheels or by typing. The outer component
 * decides when a fresh dialog is mounted, and the dialog owns the unsaved values, the column being
 * typed and the wheels still moving. Changes come up from the carousel into that state and reach
 * the caller only through `onSave`. Above the wheels, the previous and the planned values are
 * shown as text for comparison.
 */
import {type ComponentProps, useState} from 'react';

import {RepType, WeightType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ConfirmationDialog} from '@/shared/confirmation';
import {useMeasurementSystem} from '@/shared/measurement';
import {rem} from '@/shared/screen';
import {displayReps, displayWeightRange, getRepUnit, type PlannedReps, type PlannedWeight} from '@/shared/workouts';
import {XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

import type {ColumnType} from './columnValues';
import {NumpadElement} from './NumpadElement';
import {SetDataModalCarousel, type SetValues} from './SetDataModalCarousel';

export interface SetDataModalProps {
  visible: boolean;
  onSave: (values: SetValues) => void;
  /**
   * Called on cancel and dismiss, but not after saving.
   */
  onClose: () => void;
  /** Number of the round, from 1. */
  setNumber: number;
  reps: PlannedReps;
  weight?: PlannedWeight | null;
  /** The values from the last workout. */
  previous?: {repsDone?: number | null; weight?: number | null} | null;
  /**
   * Only shown as text. The wheels start from `reps` and `weight`.
   */
  coachPlannedValue?: {reps?: PlannedReps | null; weight?: PlannedWeight | null} | null;
  /** The unit of a "max" set. */
  maxRepetitionType?: RepType | null;
}

/** Each time it opens, it starts from the given values. */
export function SetDataModal({visible, ...props}: SetDataModalProps) {
  const [opening, setOpening] = useState({isOpen: false, count: 0});
  // Setting state while rendering makes React render again at once, and the comparison stops it
  // from looping, because `isOpen` then equals `visible`. Only opening raises the count: it goes
  // from 0 to 1 on the first opening, stays 1 on closing and becomes 2 on the next opening. The
  // new key then remounts the dialog and drops its old state.
  if (visible !== opening.isOpen) setOpening({isOpen: visible, count: opening.count + Number(visible)});
  // Every row has a modal, and few are ever opened, so render it on first use.
  return opening.count > 0 && <SetDataDialog key={opening.count} visible={visible} {...props} />;
}

function SetDataDialog({visible, onSave, onClose, setNumber, ...set}: SetDataModalProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  // A range starts at its lower end, so 8 to 12 reps start at 8. A missing number starts at 0.
  // Later changes of the props don't reach this state until the dialog is opened again.
  const [values, setValues] = useState<SetValues>({
    reps: set.reps.range?.lower ?? 0,
    weight: set.weight?.range?.lower ?? 0,
  });
  const [typedColumn, setTypedColumn] = useState<ColumnType | null>(null);
  /** Columns whose wheel is still moving. Saving waits for them. */
  const [turning, setTurning] = useState<readonly ColumnType[]>([]);

  // Adds or removes a column. The list holds each column at most once, and a repeated report
  // returns the same array, so React has nothing to update.
  const turn = (column: ColumnType, isTurning: boolean) =>
    setTurning(current => {
      if (current.includes(column) === isTurning) return current;
      return isTurning ? [...current, column] : current.filter(other => other !== column);
    });
  // Receives both typed values and those chosen on a wheel. A new value also means that the wheel
  // has settled, so it unblocks saving even if no separate stop is reported.
  const change = (column: ColumnType, value: number) => {
    setValues(current => ({...current, [column]: value}));
    turn(column, false);
  };
  // Accepts a column, null or an updater, like the state setter it wraps. The keypad button uses
  // an updater to switch from any typed column back to the wheels, or from the wheels to the reps
  // field.
  const type: typeof setTypedColumn = column => {
    setTypedColumn(column);
    // The text field replaces the wheel, which then never reports that it has stopped.
    setTurning([]);
  };
  const cancel = () => {
    setTypedColumn(null);
    onClose();
  };
  // Leaves typing mode first, so that the text field doesn't stay focused behind a closed dialog.
  // The values are those of the last change, as typing updates them with every keystroke.
  const save = () => {
    setTypedColumn(null);
    onSave(values);
    trackEvent({feature: 'WorkoutTracker', action: 'SetValueSaved', pageOrScreen: 'WorkoutTrackerScreen'});
  };
  return (
    <ConfirmationDialog
      visible={visible}
      headerText={`${t('set')} ${setNumber}`}
      confirmButtonText={t('save')}
      confirmButtonProps={{isDisabled: typedColumn === null && turning.length > 0}}
      showFooterIcon
      footerIcon={
        <NumpadElement isPressed={typedColumn !== null} onPress={() => type(current => (current ? null : 'reps'))} />
      }
      onConfirm={save}
      onCancel={cancel}
      onDismiss={cancel}
    >
      <SetData
        {...set}
        values={values}
        typedColumn={typedColumn}
        setTypedColumn={type}
        onChange={change}
        onScrollStateChange={turn}
      />
    </ConfirmationDialog>
  );
}

/**
 * Takes the carousel's props except the four that `SetData` derives from the plan and the
 * measurement system.
 */
interface SetDataProps
  extends
    Pick<SetDataModalProps, 'reps' | 'weight' | 'previous' | 'coachPlannedValue' | 'maxRepetitionType'>,
    Omit<ComponentProps<typeof SetDataModalCarousel>, 'repType' | 'counterLabel' | 'is1RMUnit' | 'isMetric'> {}

function SetData({reps, weight, previous, coachPlannedValue: planned, maxRepetitionType, ...columns}: SetDataProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {measurementSystem: system, isMetric} = useMeasurementSystem();
  // A "max" set says nothing about what is counted, so its unit comes from `maxRepetitionType`: a
  // "max" set with `RepType.Minute` counts minutes. Without any type, plain repetitions are
  // assumed.
  const repType = (reps.type === RepType.Max ? maxRepetitionType : reps.type) ?? RepType.Repetition;

  // Joins reps and weight with " × ". A part that is missing or 0 is left out together with the
  // separator, so 12 reps with a weight of 0 show only the reps. If both are missing, the text is
  // empty and `Line` shows nothing.
  const describe = (ofReps: PlannedReps | null | undefined, ofWeight: PlannedWeight | null | undefined) => {
    // "Max" without a number has no unit.
    const counted = ofReps?.range?.lower ? {...ofReps, type: repType} : ofReps;
    // "Max" is worth showing even without a number, unlike the other types.
    const hasReps = Boolean(ofReps?.range?.lower) || ofReps?.type === RepType.Max;
    return [
      hasReps && displayReps(t, system, counted),
      Boolean(ofWeight?.range?.lower) && displayWeightRange(system, ofWeight),
    ]
      .filter(Boolean)
      .join(' × ');
  };
  // The previous values are bare numbers, so they are described with the rep type and weight type
  // of the current set.
  return (
    <YStack>
      {previous && (
        <Line
          label={t('previuos')}
          value={describe({range: {lower: previous.repsDone}}, {type: weight?.type, range: {lower: previous.weight}})}
        />
      )}
      {(planned?.reps?.range || planned?.weight?.range) && (
        <Line label={t('planned')} value={describe(planned.reps, planned.weight)} />
      )}
      <SetDataModalCarousel
        {...columns}
        repType={repType}
        counterLabel={getRepUnit({...reps, type: repType}, t, system)}
        is1RMUnit={weight?.type === WeightType.Rm && typeof weight.range?.lower === 'number'}
        isMetric={isMetric}
      />
    </YStack>
  );
}

function Line({label, value}: {label: string; value: string}) {
  return (
    value && (
      <XStack jc="space-between" gap="$16" mb="$8">
        <LegacyText fontSize={rem(14)}>{label}:</LegacyText>
        <LegacyText fontSize={rem(14)} flexShrink={1} textAlign="right">
          {value}
        </LegacyText>
      </XStack>
    )
  );
}
