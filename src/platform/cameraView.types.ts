import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface CameraHandle {
  /** Records until `stopRecording`, and gives the video's local address. */
  record: () => Promise<string>;
  stopRecording: () => void;
}

export interface CameraViewProps {
  ref?: Ref<CameraHandle>;
  /** What it is for: to take pictures or videos, to read the barcodes of packaged goods, or to be seen by others. */
  kind: 'image' | 'video' | 'barcode' | 'live';
  facing: 'front' | 'back';
  /** The camera can take pictures from now on. */
  onReady?: () => void;
  /** It shows nothing: there is no camera, another program has it, or it broke. */
  onError?: (error: Error) => void;
  /** Comes again and again while a code is in sight. */
  onBarcode?: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}
