export type CastState = 'noDevicesAvailable' | 'notConnected' | 'connecting' | 'connected';

export interface CastRequest {
  /** In seconds. */
  startTime: number;
  mediaInfo: {
    contentUrl: string;
    contentType: string;
    metadata: {type: 'generic'; title: string; images: {url: string}[]};
  };
}

export interface CastClient {
  loadMedia: (request: CastRequest) => Promise<void>;
  play: () => Promise<void>;
  onMediaPlaybackEnded: (listener: () => void) => {remove: () => void};
}

export interface CastSession {
  /** Null if no device is connected. */
  client: CastClient | null;
  deviceName?: string;
  /** Undefined until the device has reported it. */
  playStatus?: 'idle' | 'playing' | 'paused' | 'loading' | 'buffering';
}

export interface Casting {
  getState: () => Promise<CastState | null>;
  /** Returns a function that unsubscribes. */
  onStateChange: (listener: (state: CastState) => void) => () => void;
  /** Lets the user choose a device. */
  showDialog: () => Promise<unknown>;
  showControls: () => Promise<unknown>;
}

export interface NativeCastButtonProps {
  /** If set, the button fills its container. Otherwise it has its default size and colour. */
  tintColor?: string;
  hitSlop?: {top: number; right: number; bottom: number; left: number};
}
