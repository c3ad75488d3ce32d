/*
 * Lays out the key figures of an activity in three variants: general, with distance and pace, and
 * for workouts. They share the same rows and the `Duration`, `Sessions` and `Energy` stats, which
 * each take the whole KPIs object and handle missing values themselves. Durations, distances and
 * energy arrive as raw numbers and are converted and formatted here, just before display.
 */
import type {ReactNode} from 'react';

import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import type {ActivityOverviewActivityScreen_TrackingActivityKpIsFragment as ActivityKPIs} from '@/api/operations/activities/ActivityOverview.generated';
import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {useFormatDuration, useLocalisedNumberFormat} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {capitalize, Separator, Stack, XStack, YStack} from '@/ui';

import {useDurationText} from '../useDurationText';
import {Stat, UNKNOWN} from './Stat';
import {getAverageCompletion, getPace} from './stats';

interface KPIsProps {
  /** Undefined while loading. The stats then show a dash. */
  KPIs: ActivityKPIs | undefined;
}

/** Fits the longest translation of "Sessions", which is Finnish. */
const RIGHT_COLUMN_WIDTH = 104;

/**
 * Tests the type rather than truthiness, so that 0 counts as a known value and is displayed. Only
 * null and undefined lead to the dash.
 */
const isNumber = (value: number | null | undefined): value is number => typeof value === 'number';

interface RowProps {
  left: ReactNode;
  /**
   * The column keeps its minimum width even if this is empty, so the left sides of all rows get
   * the same space.
   */
  right?: ReactNode;
}

/**
 * The left side takes the remaining width and wraps, so two long stats end up below each other
 * instead of pushing the right column out.
 */
const Row = ({left, right}: RowProps) => (
  <XStack gap="$12">
    <XStack f={1} flexWrap="wrap" columnGap="$24" rowGap="$16">
      {left}
    </XStack>
    <Stack minWidth={RIGHT_COLUMN_WIDTH}>{right}</Stack>
  </XStack>
);

const Rows = ({children}: {children: ReactNode}) => (
  <YStack p="$16" gap="$16">
    {children}
  </YStack>
);

export function ActivityOverviewKPIs({KPIs}: KPIsProps) {
  const {profileSettings} = useProfileSettings();
  return (
    <Rows>
      <Row left={<Duration KPIs={KPIs} />} right={<Sessions KPIs={KPIs} />} />
      {!profileSettings.hideKcalIntakeAndMacros && (
        <>
          <Separator />
          <Row left={<Energy KPIs={KPIs} />} />
        </>
      )}
    </Rows>
  );
}

const oneDecimal = {minimumFractionDigits: 1, maximumFractionDigits: 1};
/**
 * From this pace on, the unit comes from the formatter instead of the fixed "min". For example,
 * 300 seconds per km is labelled "min/km", while 4000 is past the limit.
 */
const SECONDS_IN_HOUR = 3600;
/** For these activities, the label is "Pace" instead of "Speed". */
const PACE_ACTIVITIES = new Set<TrackingActivityType>([TrackingActivityType.Walking, TrackingActivityType.Running]);

interface DistanceKPIsProps extends KPIsProps {
  type: TrackingActivityType;
}

/**
 * Energy shares a row with pace and duration here, so hiding calories empties only the right
 * column and needs no change to the separators.
 */
export function DistanceActivityOverviewKPIs({KPIs, type}: DistanceKPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {profileSettings} = useProfileSettings();
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter(oneDecimal);
  const {formatDurationNumeric} = useFormatDuration();
  const {distanceInMeters, durationInSeconds} = KPIs ?? {};
  const isDistanceKnown = isNumber(distanceInMeters);
  // Pace needs both values. A known distance of 0 still counts, and `getPace` then returns 0
  // instead of dividing by it.
  const isPaceKnown = isDistanceKnown && isNumber(durationInSeconds);
  // An unknown distance is converted as 0 to keep the calculations below free of null. The result
  // isn't shown, because the stats check `isDistanceKnown` first.
  const distance = convertToKmOrMi('m', distanceInMeters ?? 0);
  // Uses the converted distance, so the pace matches the displayed unit. For 5000 m in 1500
  // seconds, a client who uses km gets 1500 / 5 = 300 seconds per km.
  const secondsPerUnit = getPace(durationInSeconds, distance.value);
  const pace = formatDurationNumeric({durationInSeconds: secondsPerUnit});
  // Always "min/km", as on the tracker screen, even in languages that abbreviate minutes differently.
  const paceUnit = secondsPerUnit < SECONDS_IN_HOUR ? 'min' : pace.unit;
  return (
    <Rows>
      <Row
        left={
          <Stat
            value={isDistanceKnown ? getLengthLocalized(distance.value) : UNKNOWN}
            unit={isDistanceKnown && distance.unit}
            caption={t('distance')}
          />
        }
        right={<Sessions KPIs={KPIs} />}
      />
      <Separator />
      <Row
        left={
          <>
            <Stat
              value={isPaceKnown ? pace.value : UNKNOWN}
              unit={isPaceKnown && `${paceUnit}/${distance.unit}`}
              caption={PACE_ACTIVITIES.has(type) ? t('pace') : t('speed')}
            />
            <Duration KPIs={KPIs} />
          </>
        }
        right={!profileSettings.hideKcalIntakeAndMacros && <Energy KPIs={KPIs} />}
      />
    </Rows>
  );
}

interface WorkoutKPIsProps extends KPIsProps {
  /**
   * Undefined while loading, which shows a dash. An empty list is a real result and shows 0
   * percent. A workout at 50 and one without details average (50 + 100) / 2 = 75.
   */
  workoutHistory: readonly Pick<ActivityHistory, 'workoutActivity'>[] | undefined;
}

/**
 * The average also waits for the KPIs, although it is calculated from the history alone, so it
 * doesn't appear before the other stats.
 */
export function WorkoutActivityOverviewKPIs({KPIs, workoutHistory}: WorkoutKPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  return (
    <Rows>
      <Row left={<Duration KPIs={KPIs} />} right={<Sessions KPIs={KPIs} />} />
      <Separator />
      <Row
        left={
          <Stat
            value={KPIs && workoutHistory ? formatPercent(getAverageCompletion(workoutHistory)) : UNKNOWN}
            caption={t('average_completion_pct')}
          />
        }
      />
    </Rows>
  );
}

function Duration({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const getDurationText = useDurationText();
  const seconds = KPIs?.durationInSeconds;
  return <Stat value={isNumber(seconds) ? getDurationText(seconds) : UNKNOWN} caption={t('duration')} />;
}

function Sessions({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const sessions = KPIs?.sessions;
  return <Stat value={isNumber(sessions) ? getLocalisedNumber(sessions) : UNKNOWN} caption={t('sessions')} />;
}

/**
 * Doesn't check whether the client hides calories. Components that render it have to do so, as
 * both callers above do.
 */
function Energy({KPIs}: KPIsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const energy = KPIs?.energyInCalories;
  // Rounded before formatting, so 249.6 is shown as 250 without decimals.
  const value = isNumber(energy) ? getLocalisedNumber(Math.round(energy)) : UNKNOWN;
  return <Stat value={value} caption={capitalize(t('kcal'))} />;
}
