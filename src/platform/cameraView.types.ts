import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface CameraHandle {
  /** Resolves with the video's local URI after `stopRecording`. */
  record: () => Promise<string>;
  stopRecording: () => void;
}

export interface CameraViewProps {
  ref?: Ref<CameraHandle>;
  kind: 'image' | 'video' | 'barcode' | 'live';
  facing: 'front' | 'back';
  onReady?: () => void;
  /** There is no camera, another app is using it, or it has failed. */
  onError?: (error: Error) => void;
  /** Called repeatedly while a barcode is visible. */
  onBarcode?: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}
