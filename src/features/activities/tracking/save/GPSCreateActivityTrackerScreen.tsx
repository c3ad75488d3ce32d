/*
 * Shows the summary of a finished recording, takes a rating and a comment, and saves them with it.
 * The figures come from the route's params, while `useFeedback` holds the rating and comment and
 * also writes them to the stored recording. `useSaveGPSActivity` receives their current values and
 * returns `save` and the states that lock the inputs. `useScrollToBlock` moves the page to the
 * block being edited, using positions noted during layout.
 */
import {useRef, useState} from 'react';
import type {LayoutChangeEvent, ScrollView} from 'react-native';
import {useSharedValue} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';
import {FormElementControl} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Button, IconButton, Input, Stack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {ActivityPage} from '../../log/summary/ActivityPage';
import {ActivityTrackerSummaryDetails} from '../../log/summary/ActivityTrackerSummaryDetails';
import {ActivityTrackerSummaryRating} from '../../log/summary/ActivityTrackerSummaryRating';
import {ActivityTrackerSummaryStats} from '../../log/summary/ActivityTrackerSummaryStats';
import {unfinishedActivity} from '../unfinishedActivity';
import {useSaveGPSActivity} from './useSaveGPSActivity';

export function GPSCreateActivityTrackerScreen() {
  // The start shown in the details is derived from the end: 23:50 less 1800 seconds gives 23:20.
  const {type, routeCoordinates, endedAt, durationInSeconds, distanceInMeters, energyInCalories, avgPace} = useParams(
    'GPSCreateActivityTrackerScreen',
  );
  const {t} = useMobileTranslation();
  const {comment, rating, setComment, setRating} = useFeedback();
  const {isSaving, isSaved, save, goBack} = useSaveGPSActivity({comment, rating});
  // Stays locked after saving, since pressing the button again then only completes the task.
  const isLocked = isSaving || isSaved;
  const page = useScrollToBlock();
  const {bottom} = useSafeAreaInsets();

  return (
    <ActivityPage
      ref={page.ref}
      type={type}
      routeCoordinates={routeCoordinates}
      topBar={<CloseButton onPress={goBack} />}
      scrollOffset={page.offset}
    >
      <YStack p="$16" pb={16 + bottom} gap="$24">
        <YStack gap="$16">
          <ActivityTrackerSummaryDetails
            activityName={t(`activities.${type}`)}
            trackedAt={new Date(endedAt - durationInSeconds * 1000)}
            showMenu={false}
          />
          <ActivityTrackerSummaryStats
            type={type}
            energyInCalories={energyInCalories}
            distanceInMeters={distanceInMeters}
            durationInSeconds={durationInSeconds}
            avgPace={avgPace}
          />
        </YStack>
        <Stack onLayout={page.measure('rating')}>
          <ActivityTrackerSummaryRating
            value={rating}
            isDisabled={isLocked}
            onChange={value => {
              setRating(value);
              // Moves on to the rating only if the page hasn't been scrolled yet. Otherwise the
              // user keeps their position.
              if (page.isAtTop()) page.scrollTo('rating');
            }}
          />
        </Stack>
        <Stack onLayout={page.measure('comment')}>
          <FormElementControl label={t('common.comment')}>
            <Input
              multiline
              value={comment}
              isDisabled={isLocked}
              onChangeText={setComment}
              placeholder={t('activity_tracker.comment_input')}
              accessibilityLabel={t('common.comment')}
              onFocus={() => page.scrollTo('comment')}
              onBlur={() => page.scrollTo('rating')}
            />
          </FormElementControl>
        </Stack>
        <Button
          // Once the activity is saved, only its task remains to be completed.
          text={t(isSaved ? 'common.mark_as_completed' : 'common.save')}
          loading={isSaving}
          onPress={() => void save()}
        />
      </YStack>
    </ActivityPage>
  );
}

/** Persisted with the recording until it's saved. */
function useFeedback() {
  const params = useParams('GPSCreateActivityTrackerScreen');
  // `endedAt` identifies the recording, so feedback doesn't end up in a newer one that is in
  // progress.
  const recording = unfinishedActivity.forResult(params.endedAt);
  // Runs in the first render only. Stored values win over the params, which serve if no recording
  // is stored. A missing comment becomes an empty text, and a missing rating null.
  const [feedback, setFeedback] = useState(() => {
    const {comment = '', rating = null} = recording.read() ?? params;
    return {comment, rating};
  });
  // Changes the screen and the stored recording together, so that feedback outlives the screen.
  // Merging into `current` keeps a change to the other field that was made just before.
  const change = (changes: Partial<typeof feedback>) => {
    setFeedback(current => ({...current, ...changes}));
    recording.change(changes);
  };
  return {
    ...feedback,
    setComment: (comment: string) => change({comment}),
    setRating: (rating: number | null) => change({rating}),
  };
}

type Block = 'rating' | 'comment';

function useScrollToBlock() {
  const ref = useRef<ScrollView>(null);
  const offset = useSharedValue(0);
  // A ref, as new positions need no render. Until a block is laid out, scrolling to it leads to
  // the top.
  const positions = useRef<Record<Block, number>>({rating: 0, comment: 0});
  return {
    ref,
    offset,
    // Returns a layout handler for the block. `y` counts from the direct parent, so both blocks
    // have to stay children of the same `YStack` for their positions to be comparable.
    measure:
      (block: Block) =>
      ({nativeEvent}: LayoutChangeEvent) => {
        positions.current[block] = nativeEvent.layout.y;
      },
    // Reads the offset at the time of the call, as a shared value changes without a render.
    isAtTop: () => offset.get() === 0,
    scrollTo: (block: Block) => ref.current?.scrollTo({y: positions.current[block], animated: true}),
  };
}

function CloseButton({onPress}: {onPress: () => void}) {
  const {top} = useSafeAreaInsets();
  return (
    <Stack position="absolute" right="$16" top="$16" mt={IS_IOS ? 0 : top} br="$24" bg="$white">
      <IconButton icon="CloseIcon" hitSlop={20} onPress={onPress} {...getAccessibilityProps('button', 'close')} />
    </Stack>
  );
}
