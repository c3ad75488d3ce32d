import type {AudioStatus, RecordingOptions} from 'expo-audio';

type Listener = (status: AudioStatus) => void;

let isActive = true;

/** A four-second sound that behaves as on Android. Its position only changes when the test changes it. */
class FakePlayer {
  playing = false;
  isLoaded = false;
  isBuffering = true;
  currentTime = 0;
  duration = 4;
  playbackRate = 1;
  isReleased = false;
  /** The text on the lock screen while it has controls for this player. */
  lockScreen: object | null = null;
  private listeners = new Set<Listener>();

  constructor(readonly source: unknown) {
    queueMicrotask(() => this.change({isLoaded: true, isBuffering: false}));
  }

  get currentStatus() {
    const {playing, isLoaded, isBuffering, currentTime, duration, playbackRate} = this;
    return {playing, isLoaded, isBuffering, currentTime, duration, playbackRate, didJustFinish: false} as AudioStatus;
  }

  private change(part: Partial<AudioStatus>) {
    if (this.isReleased) throw new Error('The player was released');
    const {didJustFinish, error, ...fields} = part;
    Object.assign(this, fields);
    this.listeners.forEach(listener =>
      listener({...this.currentStatus, didJustFinish: didJustFinish ?? false, error: error ?? null}),
    );
  }

  addListener(_event: 'playbackStatusUpdate', listener: Listener) {
    this.listeners.add(listener);
    return {remove: () => void this.listeners.delete(listener)};
  }
  play() {
    // Ignored if the audio session is inactive, or if the sound is at its end.
    if (isActive && this.currentTime < this.duration) this.change({playing: true});
  }
  pause() {
    this.change({playing: false});
  }
  async seekTo(currentTime: number) {
    this.change({currentTime});
  }
  setPlaybackRate(playbackRate: number) {
    this.change({playbackRate});
  }
  setActiveForLockScreen(_isActive: boolean, about: object) {
    this.lockScreen = about;
  }
  clearLockScreenControls() {
    this.lockScreen = null;
  }
  /** Doesn't stop the sound. */
  remove() {}
  release() {
    this.isReleased = true;
  }

  /** Simulates reaching the end. */
  finish() {
    this.change({playing: false, didJustFinish: true, currentTime: this.duration});
  }
  /** Simulates buffering. Android reports `isLoaded: false` meanwhile. */
  stall() {
    this.change({isLoaded: false, isBuffering: true});
  }
  fail(message: string) {
    this.change({playing: false, isLoaded: false, isBuffering: false, error: message});
  }
}

/** All players created so far. Tests can finish, stall or fail them. */
export const players: FakePlayer[] = [];

export const createAudioPlayer = (source: unknown) => {
  const player = new FakePlayer(source);
  players.push(player);
  return player;
};

export const setAudioModeAsync = jest.fn(async () => undefined);
export const setIsAudioActiveAsync = jest.fn(async (active: boolean) => {
  isActive = active;
  if (!active) players.filter(({playing}) => playing).forEach(player => player.pause());
});

const granted = {granted: true, status: 'granted'};
export const getRecordingPermissionsAsync = jest.fn(async () => granted);
export const requestRecordingPermissionsAsync = jest.fn(async () => granted);

class FakeRecorder {
  uri: string | null = null;
  private isRecording = false;
  private options?: Partial<RecordingOptions>;

  async prepareToRecordAsync(options?: Partial<RecordingOptions>) {
    this.options = options;
  }
  record() {
    if (!this.options) throw new Error('The recorder has no format');
    this.isRecording = true;
  }
  getStatus() {
    return {isRecording: this.isRecording, durationMillis: this.isRecording ? 1000 : 0};
  }
  async stop() {
    this.isRecording = false;
    this.uri = `file:///cache/recording${this.options?.extension}`;
  }
}
export const AudioModule = {AudioRecorder: FakeRecorder};
export const RecordingPresets = {HIGH_QUALITY: {extension: '.m4a'}};
