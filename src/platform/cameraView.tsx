import {type BarcodeSettings, CameraView as NativeCameraView} from 'expo-camera';
import {useImperativeHandle, useRef} from 'react';

import type {CameraViewProps} from './cameraView.types';

const barcodes = {barcodeTypes: ['ean13', 'ean8', 'upc_a', 'upc_e']} satisfies BarcodeSettings;

/** Request camera permission first, and microphone permission before recording. */
export function CameraView({ref, kind, facing, onReady, onError, onBarcode, style}: CameraViewProps) {
  const camera = useRef<NativeCameraView>(null);
  useImperativeHandle(
    ref,
    () => ({
      record: async () => {
        const video = await camera.current!.recordAsync();
        if (!video) throw new Error('The recording produced no file');
        return video.uri;
      },
      stopRecording: () => camera.current?.stopRecording(),
    }),
    [],
  );
  return (
    <NativeCameraView
      ref={camera}
      mode={kind === 'video' ? 'video' : 'picture'}
      facing={facing}
      // Show the whole photo or video. In live sessions, fill the screen instead.
      ratio={kind === 'live' ? undefined : '4:3'}
      videoQuality="480p"
      // iOS only: records in the device's orientation, although the screen is locked to portrait.
      responsiveOrientationWhenOrientationLocked
      barcodeScannerSettings={kind === 'barcode' ? barcodes : undefined}
      onBarcodeScanned={onBarcode && (({data}) => onBarcode(data))}
      onCameraReady={onReady}
      onMountError={({message}) => onError?.(new Error(message))}
      style={style}
    />
  );
}
