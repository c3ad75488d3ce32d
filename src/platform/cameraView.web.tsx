/*
 * Shows the browser's camera stream in a video element and lets the parent record it through
 * `ref`. One effect opens the stream and releases it when `facing` or `kind` changes, and another
 * reads barcodes from the same element while `kind` is "barcode". The stream, the current
 * recording and the newest callbacks are kept in refs, so replacing them neither renders nor
 * restarts an effect.
 */
import {useEffect, useImperativeHandle, useRef} from 'react';
import {View} from 'react-native';

import {readBarcodes} from './barcodeReader.web';
import type {CameraViewProps} from './cameraView.types';
import {recordStream, stopStream} from './recording.web';

export function CameraView({ref, kind, facing, onReady, onError, onBarcode, style}: CameraViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  const stream = useRef<MediaStream>(null);
  const recording = useRef<ReturnType<typeof recordStream>>(null);
  // A parent may pass new functions at each render. As effect dependencies, they would reopen the
  // camera each time.
  const callbacks = useRef({onReady, onError, onBarcode});
  useEffect(() => {
    callbacks.current = {onReady, onError, onBarcode};
  });

  useEffect(() => {
    let isMounted = true;
    const open = async () => {
      const openedStream = await navigator.mediaDevices.getUserMedia({
        video: {
          facingMode: facing === 'front' ? 'user' : 'environment',
          width: {ideal: kind === 'video' ? 1280 : 1920},
        },
        audio: kind === 'video',
      });
      // The user can answer the permission prompt after the cleanup has run. The cleanup couldn't
      // see this stream, so without this line the camera would stay on.
      if (!isMounted) return stopStream(openedStream);
      stream.current = openedStream;
      video.current!.srcObject = openedStream;
      await video.current!.play();
      callbacks.current.onReady?.();
    };
    // Errors after the cleanup are dropped, for example if `play` is interrupted because the
    // element was removed.
    open().catch((error: Error) => isMounted && callbacks.current.onError?.(error));
    return () => {
      isMounted = false;
      // End the recording first, while its stream still has live tracks.
      recording.current?.stop();
      if (stream.current) stopStream(stream.current);
      stream.current = null;
    };
  }, [facing, kind]);

  useEffect(() => {
    if (kind !== 'barcode') return;
    const scanner = new AbortController();
    readBarcodes(video.current!, text => callbacks.current.onBarcode?.(text), scanner.signal).catch(
      (error: Error) => scanner.signal.aborted || callbacks.current.onError?.(error),
    );
    return () => scanner.abort();
  }, [kind]);

  useImperativeHandle(
    ref,
    () => ({
      record: () => {
        // `stream` is null until the user has allowed access, and again after each cleanup.
        if (!stream.current) return Promise.reject(new Error('The camera is not ready'));
        recording.current = recordStream(stream.current, 'video');
        return recording.current.file;
      },
      stopRecording: () => recording.current?.stop(),
    }),
    [],
  );

  return (
    <View style={style}>
      <video
        ref={video}
        muted
        playsInline
        style={{
          position: 'absolute',
          width: '100%',
          height: '100%',
          // Show the whole photo or video.
          objectFit: kind === 'barcode' || kind === 'live' ? 'cover' : 'contain',
          // Mirror the front camera, as users expect.
          transform: facing === 'front' ? 'scaleX(-1)' : undefined,
        }}
      />
    </View>
  );
}
