import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface CameraHandle {
  /** Gives the picture's local address. */
  takePhoto: () => Promise<string>;
  /** Records until `stopRecording`, and gives the video's local address. */
  record: () => Promise<string>;
  stopRecording: () => void;
}

export interface CameraViewProps {
  ref?: Ref<CameraHandle>;
  kind: 'image' | 'video';
  facing: 'front' | 'back';
  /** The camera can take pictures from now on. */
  onReady?: () => void;
  onError?: (error: Error) => void;
  style?: StyleProp<ViewStyle>;
}
