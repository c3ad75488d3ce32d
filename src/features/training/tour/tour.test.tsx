/*
 * Plays the whole tour against a demo backend: tick a set, swipe the cards, swipe the slides, tap
 * the video and confirm the dialog. Each new instruction is awaited before the next gesture, which
 * proves that the gesture moved the tour on. The end is checked in the navigation state, the step
 * atom and the client's stored settings.
 */
import {fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {Dimensions, ScrollView} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {tourStepAtom} from '../model/tourStep';
import {TrainingSessionGuidedTourScreen} from './TrainingSessionGuidedTourScreen';

// The tour works without a video player.
jest.mock('@/platform/videoView', () => ({VideoView: () => null}));

const account = 'basic@demo.test';
/**
 * The tour passes these on unchanged, so the session screen's text must show the same JSON at the
 * end.
 */
const params = {index: 0, workoutSessionId: 'session', workoutPlanVersionId: 'version'};

/** The slides are in the first scroll view, the first slide's cards in the second. */
function swipe(what: 'slides' | 'cards', page: number) {
  // Leaves out scroll views that don't page, so that the two indexes below hold.
  const pagers = screen.UNSAFE_getAllByType(ScrollView).filter(({props}) => props.pagingEnabled);
  const pager = pagers[what === 'slides' ? 0 : 1]!;
  fireEvent(pager, 'scrollBeginDrag');
  // The offset is in points: on a window 400 wide, page 2 is x = 800.
  fireEvent.scroll(pager, {nativeEvent: {contentOffset: {x: page * Dimensions.get('window').width, y: 0}}});
}

it('waits for each gesture, then opens the session and isn’t offered again', async () => {
  const backend = createDemoBackend();
  const {accounts, clients} = backend.store();
  const client = clients.find(({accountId}) => accountId === accounts.find(({email}) => email === account)?.id)!;
  await renderScreen(TrainingSessionGuidedTourScreen, {backend, account, params, leadsTo: ['TrainingSessionScreen']});

  expect(screen.getByText('Tap the checkbox to complete a set')).toBeVisible();
  // Other gestures don't continue the tour.
  await userEvent.press(screen.getAllByTestId('VideoOverlay')[0]!);
  await userEvent.press(screen.getAllByRole('checkbox')[0]!);
  expect(await screen.findByText('Swipe the card to move between sets')).toBeVisible();
  swipe('cards', 2);
  expect(await screen.findByText('Swipe the video to move between exercises')).toBeVisible();
  swipe('slides', 1);
  expect(await screen.findByText('Tap on the video to show or hide controls')).toBeVisible();
  // The last overlay belongs to the exercise just swiped to. The first one was already pressed
  // above, when the tap had to be ignored.
  await userEvent.press(screen.getAllByTestId('VideoOverlay').at(-1)!);
  // The dialog opens half a second after the tap, so its button has to be awaited.
  await userEvent.press(await screen.findByRole('button', {name: 'Start workout'}));

  expect(await screen.findByText(`TrainingSessionScreen ${JSON.stringify(params)}`)).toBeVisible();
  // The tour was replaced, not covered: going back from the session leads to the screen below.
  expect(navigationRef.getRootState()?.routes.map(({name}) => name)).toEqual(['ScreenBelow', 'TrainingSessionScreen']);
  expect(getDefaultStore().get(tourStepAtom)).toBeNull();
  // The dialog's handler doesn't wait for this setting to be saved, so it is polled.
  await waitFor(() =>
    expect(client.profile.settings?.trainingTrackerSettings).toMatchObject({promptForGuidedTour: false}),
  );
});
