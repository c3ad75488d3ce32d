/*
 * Lists an activity's figures as rows with an icon, a title and a formatted value. The values are
 * converted and localised by functions from the hooks, which also supply the units of distance,
 * duration and pace. The duration row is always there; the others appear only if the log has a
 * value for them.
 */
import {type TrackingActivityLogIntensity, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration, useLocalisedNumberFormat} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {YStack} from '@/ui';

import {GPSActivityInfoRow} from '../../tracking/tracker/GPSActivityInfoRow';
import {usePaceFormatter} from '../../tracking/usePaceFormatter';
import {getElementIconByType} from './statIcons';

/**
 * Outside the component, so that the hook gets the same object on each render.
 */
const twoDecimals = {maximumFractionDigits: 2};

interface ActivityTrackerSummaryStatsProps {
  type: TrackingActivityType;
  /**
   * Rounded before it is formatted: 212.6 becomes 213. The row is left out for 0 or a missing
   * value, and also if the profile hides calories.
   */
  energyInCalories?: number | null;
  distanceInMeters?: number | null;
  durationInSeconds?: number | null;
  /** In metres per second. */
  avgPace?: number | null;
  /**
   * Also the last part of a translation key, so each value needs an entry under intensities.
   */
  intensity?: TrackingActivityLogIntensity | null;
}

export function ActivityTrackerSummaryStats({
  type,
  energyInCalories,
  distanceInMeters,
  durationInSeconds,
  avgPace,
  intensity,
}: ActivityTrackerSummaryStatsProps) {
  const {t} = useMobileTranslation();
  const {profileSettings} = useProfileSettings();
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter(twoDecimals);
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const {formatDurationNumeric} = useFormatDuration();
  // The pace row needs this formatter as well as a pace, and is left out if there is none for the
  // type. The title for cycling speaks of speed instead of pace.
  const paceFormatter = usePaceFormatter({activity: type});
  // A missing distance is converted as 0 only to keep the call simple, since the row is then left
  // out. The conditions below wrap numbers in Boolean because a bare 0 before && would itself be
  // rendered, and React Native fails on text outside a Text.
  const distance = convertToKmOrMi('m', distanceInMeters ?? 0);
  // Unlike the other figures, a missing duration is shown, as 0 seconds put through the formatter.
  const duration = formatDurationNumeric({durationInSeconds: durationInSeconds ?? 0});
  return (
    <YStack borderTopWidth={1} borderColor="$borderSecondary">
      {Boolean(distanceInMeters) && (
        <GPSActivityInfoRow
          icon={getElementIconByType('distance')}
          title={t('activity_tracker.distance')}
          value={getLengthLocalized(distance.value)}
          unit={` ${distance.unit}`}
        />
      )}
      <GPSActivityInfoRow
        icon={getElementIconByType('duration')}
        title={t('activity_tracker.duration')}
        value={duration.value}
        unit={` ${duration.unit}`}
      />
      {Boolean(avgPace) && paceFormatter && (
        <GPSActivityInfoRow
          icon={getElementIconByType('avgPace')}
          title={t(type === TrackingActivityType.Cycling ? 'activity_tracker.avg_speed' : 'activity_tracker.avg_pace')}
          value={paceFormatter.format(avgPace ?? 0)}
          unit={` ${paceFormatter.unit}`}
        />
      )}
      {intensity && (
        <GPSActivityInfoRow
          icon={getElementIconByType('intensity')}
          title={t('activity_tracker.intensity')}
          value={t(`intensities.${intensity}`)}
        />
      )}
      {!profileSettings.hideKcalIntakeAndMacros && Boolean(energyInCalories) && (
        <GPSActivityInfoRow
          icon={getElementIconByType('calorie')}
          title={t('activity_tracker.total_calories_burned')}
          value={getLocalisedNumber(Math.round(energyInCalories ?? 0))}
          unit={` ${t('common.short_energy.calorie')}`}
        />
      )}
    </YStack>
  );
}
