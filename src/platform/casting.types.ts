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

/** What plays on the connected device. */
export interface CastClient {
  loadMedia: (request: CastRequest) => Promise<void>;
  play: () => Promise<void>;
  onMediaPlaybackEnded: (listener: () => void) => {remove: () => void};
}

export interface CastSession {
  /** There while a device is connected. */
  client: CastClient | null;
  deviceName?: string;
  /** Missing until the device has told it. */
  playStatus?: 'idle' | 'playing' | 'paused' | 'loading' | 'buffering';
}

export interface Casting {
  getState: () => Promise<CastState | null>;
  /** Gives the function that ends it. */
  onStateChange: (listener: (state: CastState) => void) => () => void;
  /** The list of devices. */
  showDialog: () => Promise<unknown>;
  /** The controls of what plays on the device. */
  showControls: () => Promise<unknown>;
}

export interface NativeCastButtonProps {
  /** Tinted, the button fills what it stands in; else it has its own look and size. */
  tintColor?: string;
  hitSlop?: {top: number; right: number; bottom: number; left: number};
}
