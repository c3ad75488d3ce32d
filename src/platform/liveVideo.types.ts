import type {ComponentType} from 'react';

type LiveRole = 'broadcaster' | 'audience';

interface LiveChannel {
  token: string;
  channelName: string;
  /** The user's id in the channel. 0 for the broadcaster. */
  uid: number;
}

export type LiveVideoEvent =
  /** The broadcaster has joined or left the channel. Only the audience receives this. */
  | {type: 'joined' | 'left'; uid: number}
  | {type: 'picture'; uid: number; isOn: boolean}
  /** The connection was lost or restored. The service reconnects automatically. */
  | {type: 'connection'; isConnected: boolean}
  /** The service has stopped reconnecting. Call `leave` and `join` to try again. */
  | {type: 'channelLost'};

export interface LiveVideoOptions {
  /** The key of the live video service. */
  appId: string;
  role: LiveRole;
  /** Called when the device's own camera starts working or fails. */
  onCamera: (isWorking: boolean) => void;
  onEvent: (event: LiveVideoEvent) => void;
}

export interface LiveVideo {
  /** False for the stub, which is used without a live video service: there is no video and there are no events of other users. */
  isConnected: boolean;
  join: (channel: LiveChannel) => Promise<void>;
  /** Also cancels a pending `join`, because the service may retry forever. `join` can be called again afterwards. */
  leave: () => void;
  /** Turns the broadcaster's microphone and camera on or off. Both are off at first. */
  setPublishing: (publishing: {sound: boolean; picture: boolean}) => void;
  /** Mutes or unmutes the broadcaster for the audience. */
  setAudioEnabled: (isEnabled: boolean) => void;
  switchCamera: () => void;
  /** Leaves the channel and releases the camera and microphone. */
  release: () => void;
  /** Displays the video of the user with this `uid`. Fills its container. */
  Video: ComponentType<{uid: number}>;
}

export type CreateLiveVideo = (options: LiveVideoOptions) => Promise<LiveVideo>;
