/*
 * Tests the player through its rendered controls, with the native video view, orientation and
 * casting replaced by fakes. The fake view renders nothing but stores its latest props in a shared
 * variable, so the tests trigger video events by calling those callbacks. One shared handle
 * records calls, and its loaded flag follows load and unload. Call records and the flag are reset
 * before each test, and the cast tests disconnect afterwards so that the next one starts without a
 * device.
 */
import {ApolloLink, gql, type TypedDocumentNode} from '@apollo/client';
import {ApolloProvider, useQuery} from '@apollo/client/react';
import {act, screen, waitFor} from '@testing-library/react-native';
import {of} from 'rxjs';

import {createGraphQLClient} from '@/core/graphql/client';
import type {LoadedStatus} from '@/platform/playback.types';
import {screenOrientation} from '@/platform/screenOrientation';
import type {VideoHandle, VideoViewProps} from '@/platform/videoView.types';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {VideoPlayer} from './VideoPlayer';

/** Props of the mounted video. */
let mockVideo: VideoViewProps;
/**
 * A video playing 12.5 seconds into its 60. The cast test relies on this position.
 */
const mockStatus: LoadedStatus = {
  isLoaded: true,
  isPlaying: true,
  isBuffering: false,
  didJustFinish: false,
  positionMillis: 12_500,
  durationMillis: 60_000,
  rate: 1,
};
/**
 * Shows whether the local player has been given up for casting and later loaded again.
 */
let mockIsLoaded = true;
const mockHandle: VideoHandle = {
  play: jest.fn(),
  pause: jest.fn(),
  setPosition: jest.fn(),
  getStatus: () => (mockIsLoaded ? mockStatus : {isLoaded: false}),
  load: async () => void (mockIsLoaded = true),
  unload: async () => void (mockIsLoaded = false),
  presentFullscreen: jest.fn(async () => undefined),
  dismissFullscreen: jest.fn(async () => undefined),
};
// Jest hoists this call above the imports, and the factory may only use outer variables whose
// names start with "mock". They are read when the component renders, by which time they are
// initialized. React is required inside for the same reason.
jest.mock('@/platform/videoView', () => {
  const {useImperativeHandle} = jest.requireActual<typeof import('react')>('react');
  return {
    VideoView: (props: VideoViewProps) => {
      mockVideo = props;
      useImperativeHandle(props.ref, () => mockHandle);
      return null;
    },
  };
});

jest.mock('@/platform/screenOrientation', () => ({screenOrientation: {unlock: jest.fn(), lockToPortrait: jest.fn()}}));
jest.mock('@/platform/casting', () => jest.requireActual<object>('@testing/mockCasting'));
/**
 * Returns the same module instance that the components import, so connecting here changes what
 * they see.
 */
const {castDevice} = jest.requireMock<typeof import('@testing/mockCasting')>('@/platform/casting');
const {connect, disconnect} = castDevice;
const loadMedia = jest.mocked(castDevice.client.loadMedia);

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so the full-screen mocks still return
  // promises.
  jest.clearAllMocks();
  mockIsLoaded = true;
  jest.spyOn(console, 'warn').mockImplementation();
});

it('fetches a new URL when the user retries a failed video', async () => {
  const VIDEO: TypedDocumentNode<{video: string}> = gql`
    query Video {
      video
    }
  `;
  // Rises with each request, so the URL tells the fetches apart: s=1 on first load, s=2 after the
  // retry.
  let signature = 0;
  const link = new ApolloLink(() => of({data: {video: `https://files.test/squat.mp4?s=${++signature}`}}));
  const server = createGraphQLClient();
  // Keeps the rest of the app's client setup and answers queries locally.
  server.setLink(link);
  function Lesson() {
    const {data} = useQuery(VIDEO);
    return data ? <VideoPlayer src={data.video} shouldPlay /> : null;
  }
  await renderScreen(() => (
    <ApolloProvider client={server}>
      <Lesson />
    </ApolloProvider>
  ));
  await waitFor(() => expect(mockVideo.uri).toBe('https://files.test/squat.mp4?s=1'));
  act(() => mockVideo.onError?.(new Error('Expired')));
  await press('Try again');
  await waitFor(() => expect(mockVideo.uri).toBe('https://files.test/squat.mp4?s=2'));
  expect(screen.queryByText('Failed to load video')).toBeNull();
});

it('plays in full screen and returns to the poster at the end', async () => {
  await renderScreen(() => <VideoPlayer src="https://files.test/lunge.mp4" playInFullscreen />);
  await press('play video');
  act(() => mockVideo.onLoad?.());
  expect(mockHandle.presentFullscreen).toHaveBeenCalled();
  // The asynchronous act lets the awaited dismissal settle, as the player only returns to the
  // poster after it.
  await act(async () => mockVideo.onStatus?.({...mockStatus, isPlaying: false, didJustFinish: true}));
  expect(mockHandle.dismissFullscreen).toHaveBeenCalled();
  expect(await screen.findByRole('button', {name: 'play video'})).toBeOnTheScreen();
});

it('unlocks the screen orientation only in full screen, even if the video fails there', async () => {
  await renderScreen(() => <VideoPlayer src="https://files.test/turn.mp4" shouldPlay />);
  act(() => mockVideo.onFullscreenChange?.(true));
  expect(screenOrientation.unlock).toHaveBeenCalledTimes(1);
  // Locking belongs to the effect's cleanup, which must not have run yet.
  expect(screenOrientation.lockToPortrait).not.toHaveBeenCalled();
  // No event for leaving full screen is sent, so the lock has to come from the error handling.
  act(() => mockVideo.onError?.(new Error('Broken off')));
  expect(screenOrientation.lockToPortrait).toHaveBeenCalled();
});

describe('cast device', () => {
  const src = 'https://files.test/press.mp4';
  afterEach(() => act(disconnect));

  it('starts casting at the current position of the video', async () => {
    await renderScreen(() => <VideoPlayer src={src} shouldPlay />);
    // Connecting only brings up the cast view. Nothing is sent to the device until play is
    // pressed.
    await act(async () => connect());
    await press('play');
    expect(loadMedia).toHaveBeenCalledWith(expect.objectContaining({startTime: 12.5}));
    await act(async () => connect('playing'));
    expect(screen.getByText('Casting to Living room')).toBeOnTheScreen();
    expect(screen.getByRole('button', {name: 'Show controls'})).toBeOnTheScreen();
  });

  it('shows the play button again if casting fails or the device disconnects', async () => {
    await renderScreen(() => <VideoPlayer src={src} shouldPlay />);
    await act(async () => connect());
    // Affects just the next call, so the second press of play succeeds.
    loadMedia.mockRejectedValueOnce(new Error('Refused'));
    await press('play');
    expect(await screen.findByRole('button', {name: 'play'})).toBeOnTheScreen();

    await press('play');
    expect(screen.queryByRole('button', {name: 'play'})).toBeNull();
    await act(async () => disconnect());
    // Reloading starts in the state listener, which doesn't wait for it, so the test has to poll.
    await waitFor(() => expect(mockIsLoaded).toBe(true));
    // The disconnect has cleared the shared request, so after reconnecting the video must not
    // count as still being cast.
    await act(async () => connect());
    expect(screen.getByRole('button', {name: 'play'})).toBeOnTheScreen();
  });
});
