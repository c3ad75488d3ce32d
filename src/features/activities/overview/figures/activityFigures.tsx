/*
 * Lays out the key figures of a period in one or two rows, with one variant each for activities
 * with distance, for workouts and for the rest. The variants combine the same small components for
 * duration, sessions and energy, which take the KPIs and do their own formatting. Undefined KPIs
 * mean a dash in every figure, whereas a missing number within loaded KPIs counts as 0. Flex
 * shares of 4, 4 and 3 keep the columns of both rows aligned.
 */
import type {ReactNode} from 'react';

import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import type {ActivityOverviewActivityScreen_TrackingActivityKpIsFragment as ActivityKPIs} from '@/api/operations/activities/ActivityOverview.generated';
import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation, writePercent} from '@/i18n';
import {useFormatDuration, useLocalisedNumberFormat} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {capitalize, Separator, Stack, XStack, YStack} from '@/ui';

import {Figure} from './Figure';
import {useDurationText} from '../useDurationText';
import {getAverageCompletion, getPace} from './figures';

interface KPIsProps {
  /** None while they are loading: the figures show a dash then. */
  KPIs: ActivityKPIs | undefined;
}

const UNKNOWN = '–';

/** Three to a row: a long pace needs more room than a number. */
const WIDE = 4;
const NARROW = 3;
/**
 * Takes the place of the middle column in rows with two figures, so that the last one stays in the
 * third column.
 */
const Gap = () => <Stack f={WIDE} />;

interface RowsProps {
  first: ReactNode;
  second?: ReactNode;
}

/**
 * The separator belongs to the second row, so both vanish if that is undefined or false.
 */
const Rows = ({first, second}: RowsProps) => (
  <YStack p="$16" gap="$16">
    <XStack gap="$12">{first}</XStack>
    {second && (
      <>
        <Separator />
        <XStack gap="$12">{second}</XStack>
      </>
    )}
  </YStack>
);

/** For activities that go nowhere. */
export function ActivityOverviewKPIs({KPIs}: KPIsProps) {
  // Energy is the only figure in the second row here, so hiding calories removes the whole row.
  const {profileSettings} = useProfileSettings();
  return (
    <Rows
      first={<DurationAndSessions KPIs={KPIs} />}
      second={!profileSettings.hideKcalIntakeAndMacros && <Energy KPIs={KPIs} />}
    />
  );
}

const oneDecimal = {minimumFractionDigits: 1, maximumFractionDigits: 1};
/** Of the others it is called speed. */
const PACED = new Set<TrackingActivityType>([TrackingActivityType.Walking, TrackingActivityType.Running]);

interface DistanceKPIsProps extends KPIsProps {
  type: TrackingActivityType;
}

/**
 * Distance and pace share one conversion, so both follow the unit that the user sees.
 */
export function DistanceActivityOverviewKPIs({KPIs, type}: DistanceKPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {profileSettings} = useProfileSettings();
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter(oneDecimal);
  const {formatDurationNumeric} = useFormatDuration();
  const distance = convertToKmOrMi('m', KPIs?.distanceInMeters ?? 0);
  // Computed from the converted distance, which makes it a time per kilometre or per mile to match
  // the unit shown next to it. It is also computed before the KPIs are there, but a dash is shown
  // then.
  const pace = formatDurationNumeric({durationInSeconds: getPace(KPIs?.durationInSeconds, distance.value)});
  // With calories hidden, an empty stack of the same share replaces the energy, as the pace and
  // duration would otherwise widen and no longer line up with the row above.
  return (
    <Rows
      first={
        <>
          <Figure
            f={WIDE}
            value={KPIs ? getLengthLocalized(distance.value) : UNKNOWN}
            unit={KPIs && distance.unit}
            caption={t('distance')}
          />
          <Gap />
          <Sessions KPIs={KPIs} />
        </>
      }
      second={
        <>
          <Figure
            f={WIDE}
            value={KPIs ? pace.value : UNKNOWN}
            unit={KPIs && `${pace.unit}/${distance.unit}`}
            caption={PACED.has(type) ? t('pace') : t('speed')}
          />
          <Duration KPIs={KPIs} />
          {profileSettings.hideKcalIntakeAndMacros ? <Stack f={NARROW} /> : <Energy KPIs={KPIs} />}
        </>
      }
    />
  );
}

interface WorkoutKPIsProps extends KPIsProps {
  /**
   * Only the workout of each entry is needed, so any list with that field will do.
   */
  workoutHistory: readonly Pick<ActivityHistory, 'workoutActivity'>[];
}

/**
 * The average completion is worked out from the individual workouts in the history, while the
 * other figures come from the KPIs.
 */
export function WorkoutActivityOverviewKPIs({KPIs, workoutHistory}: WorkoutKPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  return (
    <Rows
      first={<DurationAndSessions KPIs={KPIs} />}
      second={
        <Figure
          value={KPIs ? writePercent(getAverageCompletion(workoutHistory)) : UNKNOWN}
          caption={t('average_completion_pct')}
        />
      }
    />
  );
}

/**
 * The first row for activities without distance. The gap keeps the sessions in the same column as
 * in the distance variant.
 */
const DurationAndSessions = ({KPIs}: KPIsProps) => (
  <>
    <Duration KPIs={KPIs} />
    <Gap />
    <Sessions KPIs={KPIs} />
  </>
);

/**
 * A loaded period without any duration is written as a duration of 0, which keeps it distinct from
 * the dash for one still loading.
 */
function Duration({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const getDurationText = useDurationText();
  return (
    <Figure f={WIDE} value={KPIs ? getDurationText(KPIs.durationInSeconds ?? 0) : UNKNOWN} caption={t('duration')} />
  );
}

function Sessions({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  return <Figure f={NARROW} value={KPIs ? getLocalisedNumber(KPIs.sessions ?? 0) : UNKNOWN} caption={t('sessions')} />;
}

function Energy({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  // Rounded before formatting, so that no decimals appear. The 0 for missing KPIs is never
  // displayed, because the dash takes its place.
  const energy = Math.round(KPIs?.energyInCalories ?? 0);
  return <Figure f={NARROW} value={KPIs ? getLocalisedNumber(energy) : UNKNOWN} caption={capitalize(t('kcal'))} />;
}
