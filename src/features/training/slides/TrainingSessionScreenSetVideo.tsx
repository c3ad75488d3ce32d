/*
 * Shows a card with the time and seek bar of a train-along video, or the cast device once one is
 * connected, next to a checkbox for the whole exercise. Playback time arrives through the slide's
 * atom, and seeking goes back through the video instance. Checking the box stores the completion
 * and then moves to the next slide.
 */
import {useAtom, useAtomValue} from 'jotai';
import {useRef, useState} from 'react';

import {useTimeout} from '@/core/react/useTimeout';
import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {formatDuration} from '@/shared/formatting';
import {useCast} from '@/shared/playback';
import {Button, Card, SliderTrack, Text, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {getPerformanceItemAtom} from '../model/performanceItems';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext, useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {SetCheckbox} from '../set-card/SetCheckbox';
import {VerticalSeparator} from '../set-card/VerticalSeparator';
import {SlideFooter} from './SlideFooter';
import {useSeekVideo} from './useSeekVideo';

/** Lets the user see the check mark. */
const NEXT_SLIDE_DELAY_MS = 300;
/**
 * Limits how often the video seeks during a drag. The thumb itself follows each change.
 */
const SEEK_INTERVAL_MS = 200;

/** A video to train along with. It has one checkbox for all of it. */
export function TrainingSessionScreenSetVideo() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {getPerformanceItem} = useTrainingSessionContext();
  const {uniqueExerciseId} = useTrainingExerciseContext().slide;
  const {goToNextSet} = useTrainingSetSlideContext();
  const [{isCompleted}, setState] = useAtom(getPerformanceItemAtom(getPerformanceItem, {uniqueExerciseId}));
  const {isCastConnected} = useCast();
  const timeout = useTimeout();

  const toggleCompleted = (isChecked: boolean) => {
    // Cancels a pending move first, so unchecking within 300 ms keeps the user on this slide, and
    // checking again starts the delay anew.
    timeout.cancel();
    // Keeps the item's other fields and replaces only its completion.
    setState(old => ({...old, isCompleted: isChecked}));
    if (isChecked) timeout.run(goToNextSet, NEXT_SLIDE_DELAY_MS);
  };
  return (
    <SlideFooter>
      <Card
        checked={isCompleted}
        bg={isCompleted ? '$alertBackgroundSuccess' : '$surfacePrimary'}
        flexDirection="row"
        mx="$8"
        mb={IS_ANDROID ? 54 : 0}
        p={0}
      >
        <YStack f={1} p="$16" gap="$8" jc="center">
          {isCastConnected ? <CastPanel /> : <Duration />}
        </YStack>
        <VerticalSeparator />
        <SetCheckbox isCompleted={isCompleted} label={t('workout_done')} width={56} onChange={toggleCompleted} />
      </Card>
    </SlideFooter>
  );
}

function Duration() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {progressPrimary, progressBackground} = useColors();
  const {videoInstance} = useTrainingSetSlideVideoInstance();
  const {position: playbackPosition, duration} = useAtomValue(useTrainingSetSlideContext().videoTimeAtom);
  // In milliseconds, like the playback position, and null when nobody is dragging. During a drag
  // it takes precedence, so that status updates don't pull the thumb back.
  const [dragPosition, setDragPosition] = useState<number | null>(null);
  const position = dragPosition ?? playbackPosition;
  const seekTo = useSeekVideo();
  // A ref, because the time of the last seek must outlast renders without causing one.
  const lastSeek = useRef(0);

  const seek = (seconds: number) => {
    // The slider counts in seconds, the player in milliseconds. The thumb moves before the
    // throttle: of changes at 0, 100 and 250 ms, the first and third also seek, the second only
    // moves it.
    setDragPosition(seconds * 1000);
    if (Date.now() - lastSeek.current < SEEK_INTERVAL_MS) return;
    lastSeek.current = Date.now();
    seekTo(seconds * 1000);
  };
  return (
    <>
      <Text
        variant="caption1"
        fontVariant={['tabular-nums']}
      >{`${formatDuration(position)} / ${formatDuration(duration)}`}</Text>
      {duration > 0 && (
        <SliderTrack
          value={Math.floor(position / 1000)}
          maximumValue={Math.ceil(duration / 1000)}
          step={1}
          thumbSize={16}
          trackColor={progressBackground}
          fillColor={progressPrimary}
          accessibilityLabel={t('duration')}
          onSlideStart={() => videoInstance?.pause()}
          onChange={seek}
          onSlideEnd={seconds => {
            setDragPosition(null);
            // Seeks without the throttle, because the last change of the drag may have been
            // skipped. Playback was paused when the drag began and resumes from here.
            seekTo(seconds * 1000);
            videoInstance?.play();
          }}
        />
      )}
    </>
  );
}

/** Replaces the video's position, which the TV displays. */
function CastPanel() {
  const {t} = useMobileTranslation({keyPrefix: 'cast'});
  const {deviceName, playStatus, showCastControls} = useCast();
  // A missing status counts as idle: the device is connected but plays nothing, so there are no
  // controls to open yet.
  const isIdle = !playStatus || playStatus === 'idle';
  return (
    <>
      <YStack>
        <Text variant="caption1" color="$textSecondary">
          {t(isIdle ? 'ready_to_cast_to' : 'casting_to', {deviceName: ''})}
        </Text>
        <Text numberOfLines={1}>{deviceName}</Text>
      </YStack>
      {!isIdle && <Button size="sm" colorVariant="secondary" text={t('show_controls')} onPress={showCastControls} />}
    </>
  );
}
