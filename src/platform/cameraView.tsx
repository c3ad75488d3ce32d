import {type BarcodeSettings, CameraView as NativeCameraView} from 'expo-camera';
import {useImperativeHandle, useRef} from 'react';

import type {CameraViewProps} from './cameraView.types';

const barcodes = {barcodeTypes: ['ean13', 'ean8', 'upc_a', 'upc_e']} satisfies BarcodeSettings;

/** What the camera sees. Ask for its permission before, and for the microphone's to record. */
export function CameraView({ref, kind, facing, onReady, onError, onBarcode, style}: CameraViewProps) {
  const camera = useRef<NativeCameraView>(null);
  useImperativeHandle(
    ref,
    () => ({
      record: async () => {
        const video = await camera.current!.recordAsync();
        if (!video) throw new Error('The recording left no file');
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
      // The whole picture, as it will be taken; others see you in full height.
      ratio={kind === 'live' ? undefined : '4:3'}
      videoQuality="480p"
      // An iPhone's camera knows how it is held. Android's films as the screen lay when it opened.
      responsiveOrientationWhenOrientationLocked
      barcodeScannerSettings={kind === 'barcode' ? barcodes : undefined}
      onBarcodeScanned={onBarcode && (({data}) => onBarcode(data))}
      onCameraReady={onReady}
      onMountError={({message}) => onError?.(new Error(message))}
      style={style}
    />
  );
}
