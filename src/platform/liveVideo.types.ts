import type {ComponentType} from 'react';

/** Who is on air sends, everybody else watches. */
type LiveRole = 'broadcaster' | 'audience';

interface LiveChannel {
  token: string;
  channelName: string;
  /** Who joins; 0 for the broadcaster. */
  uid: number;
}

/** What the service tells until `release`. */
export type LiveVideoEvent =
  /** For the audience: the broadcaster is in the channel from now on, or has left it. */
  | {type: 'joined' | 'left'; uid: number}
  | {type: 'picture'; uid: number; isOn: boolean}
  /** The service lost the phone, or has found it again: it tries by itself. */
  | {type: 'connection'; isThere: boolean}
  /** The service tries no more, or gives no picture: `leave` and another `join` may bring it back. */
  | {type: 'channelLost'};

export interface LiveVideoOptions {
  /** The key of the live video service. */
  appId: string;
  role: LiveRole;
  /** Whether the own camera gives a picture. */
  onCamera: (isWorking: boolean) => void;
  onEvent: (event: LiveVideoEvent) => void;
}

export interface LiveVideo {
  /** False where there is no service: nobody's picture comes, and nobody tells of the others. */
  isConnected: boolean;
  /** Resolves once the phone is in the channel. */
  join: (channel: LiveChannel) => Promise<void>;
  /** Also gives up entering: the service may try without end. Then `join` may be called again. */
  leave: () => void;
  /** What the broadcaster's phone may send, from this moment on. Nothing at first. */
  setSending: (sending: {sound: boolean; picture: boolean}) => void;
  /** Whether the audience hears the broadcaster. */
  setHearing: (isHearing: boolean) => void;
  switchCamera: () => void;
  /** Leaves the channel and lets go of camera and microphone. */
  release: () => void;
  /** The broadcaster's picture, filling its place. `uid` says whose it is. */
  Picture: ComponentType<{uid: number}>;
}

export type CreateLiveVideo = (options: LiveVideoOptions) => Promise<LiveVideo>;
