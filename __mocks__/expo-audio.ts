import type {AudioStatus, RecordingOptions} from 'expo-audio';

type Listener = (status: AudioStatus) => void;

let isActive = true;

/** A sound of four seconds as Android plays it. It goes on only when the test says so. */
class FakePlayer {
  playing = false;
  isLoaded = false;
  isBuffering = true;
  currentTime = 0;
  duration = 4;
  playbackRate = 1;
  isReleased = false;
  /** What the lock screen says while it has this player's controls. */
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
    // The phone says nothing, and nothing is heard. At its end a sound stays there.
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
  /** Takes it off the phone's list, and no more: it plays on. */
  remove() {}
  release() {
    this.isReleased = true;
  }

  /** It plays to its end. */
  finish() {
    this.change({playing: false, didJustFinish: true, currentTime: this.duration});
  }
  /** It waits for the network; Android then takes it for not loaded. */
  stall() {
    this.change({isLoaded: false, isBuffering: true});
  }
  fail(message: string) {
    this.change({playing: false, isLoaded: false, isBuffering: false, error: message});
  }
}

/** All that were made, for tests to finish, stall or fail them. */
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
