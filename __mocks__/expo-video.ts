// The package's build needs its native module to load. A test that plays a video brings a player of its own.
export const VideoView = 'VideoView';
export const useVideoPlayer = jest.fn();
