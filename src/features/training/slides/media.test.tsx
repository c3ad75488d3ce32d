/*
 * Tests which videos are mounted and which one plays as the current slide changes. The contexts
 * are real, but `VideoView` is replaced by a fake that records its state in `mockVideos`. Four
 * slides, A to D, are rendered together, and each hands its session and overlay state to module
 * variables, through which the tests swipe and change settings. Timers become fake only after
 * rendering, and from then on `advanceTime` moves them.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';

import {MediaOrientation} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import type {LoadedStatus} from '@/platform/playback.types';
import type {VideoHandle, VideoViewProps} from '@/platform/videoView.types';
import {renderScreen} from '@testing/renderScreen';

import {getTrainingExercisesListFromSets} from '../model/slides';
import {createTestExercise, createTestSet} from '../model/testFixtures';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {
  type TrainingSessionContext,
  TrainingSessionProvider,
  useTrainingSessionContext,
} from '../model/TrainingSessionContext';
import {
  type TrainingSetSlideContext,
  TrainingSetSlideProvider,
  useTrainingSetSlideContext,
} from '../model/TrainingSetSlideContext';
import {createTestSession} from '../set-card/renderInPlayer';
import {TrainingSessionScreenMedia} from './TrainingSessionScreenMedia';
import {useSlideDistance} from './useSlideDistance';

/**
 * The fake video counts as loaded from its first report. The `mock` prefix is what allows the
 * `jest.mock` factory to refer to this constant.
 */
const mockStatus: LoadedStatus = {
  isLoaded: true,
  isPlaying: false,
  isBuffering: false,
  didJustFinish: false,
  positionMillis: 0,
  rate: 1,
};
/** The mounted videos, by file name. */
const mockVideos = new Map<
  string,
  {isPlaying: boolean; reportStatus?: VideoViewProps['onStatus']} & Partial<VideoViewProps>
>();
jest.mock('@/platform/videoView', () => {
  // Jest hoists the factory above the imports, so it has to get React itself.
  const {useEffect, useImperativeHandle, useState} = jest.requireActual<typeof import('react')>('react');
  return {
    VideoView: ({uri, ref, onStatus, initialPositionMillis}: VideoViewProps) => {
      // One object per mount, shared by the map and the handle. It keeps the first `uri` and
      // `initialPositionMillis`, so a test can see with which values a video was mounted.
      const [video] = useState(() => ({isPlaying: false, reportStatus: onStatus, uri, initialPositionMillis}));
      // Runs after every render, so that reports reach the latest `onStatus`.
      useEffect(() => {
        video.reportStatus = onStatus;
      });
      // The part before the query is the name, so `A?expires=...` is stored as `A`. An entry
      // exists only while its video is mounted, which is why the tests can use the map to see what
      // is loaded.
      useEffect(() => {
        const [name = ''] = uri.split('?');
        mockVideos.set(name, video);
        video.reportStatus?.({...mockStatus, positionMillis: video.initialPositionMillis ?? 0});
        return () => void mockVideos.delete(name);
      }, [uri, video]);
      useImperativeHandle(ref, () => {
        // Reports the change at once, like a video that reacts without delay.
        const setPlaying = (isPlaying: boolean) => {
          video.isPlaying = isPlaying;
          video.reportStatus?.({...mockStatus, isPlaying});
        };
        return {
          play: () => setPlaying(true),
          pause: () => setPlaying(false),
          getStatus: () => ({...mockStatus, isPlaying: video.isPlaying}),
        } as VideoHandle;
      }, [video]);
      return null;
    },
  };
});

/**
 * Another `signature` gives the same file a different URL: only the query changes, not the name in
 * `mockVideos`.
 */
const withVideo = (id: string, signature = 'first') => {
  const plan = createTestExercise(id);
  const file = {
    __typename: 'File' as const,
    id,
    publicPath: `${id}?expires=4102444800&s=${signature}`,
    posterThumbnailPath: null,
    mimeType: 'video/mp4',
  };
  const metadata = {
    __typename: 'FileMetadata' as const,
    mediaOrientation: MediaOrientation.Landscape,
    mediaDurationInSeconds: null,
  };
  const video = {__typename: 'File' as const, id, convertedVersion: file, filesByKind: [], metadata};
  return createTestSet('straight', 1, {...plan, exercise: {...plan.exercise, video}});
};
const slides = getTrainingExercisesListFromSets(['A', 'B', 'C', 'D'].map(id => withVideo(id)));

let session: TrainingSessionContext;
let overlays: TrainingSetSlideContext['overlayState'][];

/**
 * Reads `slides[index]` while rendering, so a replaced slide takes effect the next time this
 * renders.
 */
function Media({index}: {index: number}) {
  session = useTrainingSessionContext();
  overlays[index] = useTrainingSetSlideContext().overlayState;
  useSlideDistance();
  return <TrainingSessionScreenMedia exercise={slides[index]!.exercise} />;
}

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
/**
 * Sets the slide directly instead of scrolling. The wait is split in two, so that updates from the
 * first 100 ms are rendered before the remaining second passes.
 */
const swipeTo = async (slide: number) => {
  act(() => session.currentSlideSharedValue.set(slide));
  await advanceTime(100);
  await advanceTime(1000);
};
/** "A B>" if B is playing. */
const videos = () =>
  [...mockVideos]
    .map(([id, {isPlaying}]) => (isPlaying ? `${id}>` : id))
    .sort()
    .join(' ');

beforeEach(async () => {
  overlays = [];
  const value = createTestSession(() => undefined);
  await renderScreen(
    () => (
      <TrainingSessionProvider value={value}>
        {slides.map((slide, index) => (
          <TrainingSetSlideProvider key={slide.id} slideIndex={index} goToNextSet={jest.fn()}>
            <TrainingExerciseProvider slide={slide}>
              <Media index={index} />
            </TrainingExerciseProvider>
          </TrainingSetSlideProvider>
        ))}
      </TrainingSessionProvider>
    ),
    {leadsTo: ['Notes']},
  );
  jest.useFakeTimers();
  // Restarts the autoplay timeout, which was created with real timers.
  act(() => getDefaultStore().set(session.isAutoPlayingAtom, false));
  act(() => getDefaultStore().set(session.isAutoPlayingAtom, true));
  // After this second A is playing, which the tests take as their starting point.
  await advanceTime(1000);
});
afterEach(() => jest.useRealTimers());

it('plays the video of the current slide, and only loads those of its neighbours', async () => {
  expect(videos()).toBe('A> B');
  await swipeTo(1);
  expect(videos()).toBe('A B> C');
  // A is now two slides away, so it is unmounted, while D is loaded as the new neighbour.
  await swipeTo(2);
  expect(videos()).toBe('B C> D');
});

it('resumes a cached video at its last position, even if its URL has a new signature', async () => {
  // The URL with the first signature. The last line expects it again, although the slide holds the
  // second one by then.
  const {uri} = mockVideos.get('A')!;
  await swipeTo(1);
  // A is still mounted as a neighbour of B, so it can report a position of 9 seconds.
  act(() => mockVideos.get('A')!.reportStatus?.({...mockStatus, positionMillis: 9000}));
  await swipeTo(3);
  expect(mockVideos.has('A')).toBe(false);
  // Changes the shared array, so later tests keep this slide. They go by the file name, which
  // stays the same.
  slides[0] = getTrainingExercisesListFromSets([withVideo('A', 'second')])[0]!;
  await swipeTo(0);
  expect(mockVideos.get('A')).toMatchObject({uri, initialPositionMillis: 9000});
});

it('pauses while another screen is open, and only resumes a video that was playing', async () => {
  // Returns the videos during the visit to the other screen and after it.
  const leaveAndReturn = async () => {
    act(() => navigationRef.navigate('Notes' as never));
    await advanceTime(1000);
    const meanwhile = videos();
    act(() => navigationRef.goBack());
    await advanceTime(1000);
    return [meanwhile, videos()];
  };
  expect(await leaveAndReturn()).toEqual(['A B', 'A> B']);
  // With autoplay off, B doesn't start after the swipe, so there is nothing to resume on return.
  act(() => getDefaultStore().set(session.isAutoPlayingAtom, false));
  await swipeTo(1);
  expect(await leaveAndReturn()).toEqual(['A B C', 'A B C']);
});

it('hides the controls while a video plays, until the user taps it', async () => {
  expect(overlays[0]!.get()).toBe('visible');
  // The 4000 ms count from the start of playback, which was during the setup, so they are over by
  // now.
  await advanceTime(4000);
  expect(overlays[0]!.get()).toBe('hidden');
  fireEvent.press(screen.getAllByTestId('VideoOverlay')[0]!);
  expect(overlays[0]!.get()).toBe('visible');

  // A locked overlay ignores both the tap and the timer, even after twice the hiding time.
  act(() => overlays[0]!.set('visible-locked'));
  fireEvent.press(screen.getAllByTestId('VideoOverlay')[0]!);
  await advanceTime(8000);
  expect(overlays[0]!.get()).toBe('visible-locked');
});
