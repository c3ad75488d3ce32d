/*
 * Shows a GPS recording while it runs and leads from it to the save screen. The location hook
 * supplies segments and distance, and the stats hook turns them into time, pace and calories.
 * Pausing and resuming go back through the location hook, whose new segments render the screen
 * again. Finish is offered only while paused, so its result describes a recording that has already
 * stopped. Finishing and discarding both update the stored activity first and then navigate
 * through `leave`.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {useEffect, useId} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {appReloadLocks} from '@/core/updates';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {routeLog} from '@/platform/routeLog';
import {formatDuration} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Icon, ScrollView, Separator, Text, useTheme, XStack, YStack} from '@/ui';
import {useFittedText} from '@/ui/text/useFittedText';

import {CaloriesIcon, PaceIcon, StopIcon} from '../trackingIcons';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSActivityStats} from '../useGPSActivityStats';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useGPSLocation} from '../useGPSLocation';
import {useDiscardDialog, usePreventLeaving} from '../usePreventLeaving';
import {GPSActivityActionButton} from './GPSActivityActionButton';
import {GPSActivityInfoRow} from './GPSActivityInfoRow';

/** In seconds. Before that, the average isn't meaningful. */
const MIN_SECONDS_FOR_PACE = 6;
/**
 * In seconds. Until then, the calories row shows `NO_VALUE`.
 */
const MIN_SECONDS_FOR_CALORIES = 2;
const NO_VALUE = '--';

/**
 * `void` drops the promise, so the handlers don't wait for the vibration.
 */
const hapticFeedback = (kind: keyof typeof NotificationFeedbackType) =>
  void notificationAsync(NotificationFeedbackType[kind]);

/** Formats as "H:mm:ss". Starts again at 0 after 24 hours. */
const formatTime = (seconds: number) => formatDuration(seconds * 1000, true).replace(/^0/, '');

export function GPSActivityTrackerScreen() {
  const {type, taskId, onSave} = useParams('GPSActivityTrackerScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const trackGPSEvent = useGPSAnalytics();
  const {clientWeight, settings} = useProfile();
  const {white} = useTheme().color;
  const confirmDiscard = useDiscardDialog();
  usePreventAppReload();
  const {isPaused, segments, distanceInMeters, pause, unpause} = useGPSLocation({type, taskId});
  const {duration, distanceInKm, avgPace, burnedCalories} = useGPSActivityStats({
    segments,
    distanceInMeters,
    bodyWeight: clientWeight,
    activity: type,
  });

  // Shared by finishing and discarding. `pause` updates the route log and the state, but the
  // `segments` that the calling handler sees are still those of its own render.
  const stop = () => {
    trackGPSEvent('ActivityCompleted', {activityType: type});
    pause();
  };
  // `leave` is declared further down, which works because this runs only after the render, from
  // the dialog. The recording has to be removed as well, or the next start with the same activity
  // type would resume it.
  const discard = () => {
    stop();
    unfinishedActivity.discardRecording();
    leave(navigation.goBack);
  };
  const {leave} = usePreventLeaving({onBack: () => confirmDiscard({onDiscard: discard})});

  const handlePause = () => {
    pause();
    hapticFeedback('Success');
    trackGPSEvent('ActivityPaused');
  };
  const handleResume = () => {
    unpause();
    hapticFeedback('Warning');
    trackGPSEvent('ActivityResumed');
  };
  const handleFinish = () => {
    stop();
    hapticFeedback('Success');
    // The last segment already has its end here, so `endedAt` is the moment of the last pause, not
    // of the press: pausing at 10:15 and finishing at 10:20 gives 10:15. `avgPace` is a speed in
    // metres per second, for runs too.
    const result = {
      avgPace: avgPace.value,
      distanceInMeters,
      durationInSeconds: duration,
      energyInCalories: burnedCalories,
      endedAt: segments.at(-1)?.to ?? Date.now(),
    };
    // With a result, the activity no longer counts as being recorded, so the next start adds a new
    // one instead of resuming it. `forResult` later finds it by its `endedAt`.
    unfinishedActivity.finish(result);
    // The route comes from the log, because the state holds only segments and distance.
    const params = {...result, type, taskId, onSave, routeCoordinates: routeLog.readPositions()};
    // `replace` takes the tracker off the stack, so that going back from the save screen doesn't
    // return to it.
    leave(() => navigation.dispatch(StackActions.replace('GPSCreateActivityTrackerScreen', params)));
  };

  const color = isPaused ? '$textSecondary' : '$textPrimary';
  // Without a weight the stats report 0 calories, which would look like a real value, so the row
  // is left out.
  const showsCalories = !settings.hideKcalIntakeAndMacros && Boolean(clientWeight);
  return (
    <ScrollView f={1} bg="$surfacePrimary" contentContainerStyle={{flexGrow: 1, padding: 16}}>
      <StatusBar style="dark" />
      <YStack ai="center" pt="$16" pb="$24">
        <Text variant="time" color={color} maxFontSizeMultiplier={1.5}>
          {formatTime(duration)}
        </Text>
        <Text color={color}>{t('activity_tracker.time').toUpperCase()}</Text>
      </YStack>
      <YStack ai="center" pb="$24">
        <Text {...useFittedText()} variant="distance" color={color}>
          {distanceInKm.value}
        </Text>
        <Text color={color}>{distanceInKm.unit.toUpperCase()}</Text>
      </YStack>
      <Separator borderColor="$borderPrimary" />
      <GPSActivityInfoRow
        icon={<PaceIcon size={20} />}
        title={t(type === TrackingActivityType.Cycling ? 'activity_tracker.avg_speed' : 'activity_tracker.avg_pace')}
        value={(duration >= MIN_SECONDS_FOR_PACE && avgPace.formatted) || NO_VALUE}
        unit={` ${avgPace.unit}`}
      />
      {showsCalories && (
        <GPSActivityInfoRow
          icon={<CaloriesIcon size={20} />}
          title={t('activity_tracker.calories_burned')}
          value={`${duration >= MIN_SECONDS_FOR_CALORIES ? formatLocaleNumber(burnedCalories) : NO_VALUE} `}
          unit={t('common.short_energy.calorie')}
        />
      )}
      <XStack f={1} ai="flex-end" jc="center" gap="$32" pt="$24" pb="$32">
        {isPaused ? (
          <>
            <GPSActivityActionButton
              icon={<StopIcon size={40} color={white.val} />}
              bgColor="$buttonNegative"
              label={t('activity_actions.finish')}
              onPress={handleFinish}
            />
            <GPSActivityActionButton
              icon={<Icon name="PlayIcon" size={40} color="$white" />}
              bgColor="$buttonPositive"
              label={t('activity_actions.resume')}
              onPress={handleResume}
            />
          </>
        ) : (
          <GPSActivityActionButton
            icon={<Icon name="PauseIcon" size={40} />}
            bgColor="$brightYellow"
            label={t('activity_actions.pause')}
            onPress={handlePause}
          />
        )}
      </XStack>
    </ScrollView>
  );
}

/** Prevents the app from reloading for an update while the screen is open. */
function usePreventAppReload() {
  // The id is unique to this mounted screen, so closing it releases only its own lock and leaves
  // those of others in place.
  const id = useId();
  useEffect(() => {
    appReloadLocks.add(id);
    return () => void appReloadLocks.delete(id);
  }, [id]);
}
