// The package can't be loaded without its native module. Tests that play a video mock `useVideoPlayer`.
export const VideoView = 'VideoView';
export const useVideoPlayer = jest.fn();
