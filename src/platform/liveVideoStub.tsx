import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';

import {CameraView} from './cameraView';
import type {CreateLiveVideo, LiveVideo} from './liveVideo.types';

/**
 * Replaces the live video service in builds without a key for it. The broadcaster sees their own camera, but nothing is sent.
 * Everything else in a live session works normally.
 */
export const createLiveVideo: CreateLiveVideo = async ({role, onCamera}) => {
  let isCameraOn = false;
  let facing: 'front' | 'back' = 'front';
  let rerender: (() => void) | undefined;

  function OwnCamera() {
    const [, setRenderCount] = useState(0);
    useEffect(() => {
      rerender = () => setRenderCount(count => count + 1);
      return () => {
        rerender = undefined;
      };
    }, []);
    return (
      isCameraOn && (
        <CameraView
          kind="live"
          facing={facing}
          onReady={() => onCamera(true)}
          onError={() => onCamera(false)}
          style={StyleSheet.absoluteFill}
        />
      )
    );
  }

  const video: LiveVideo = {
    isConnected: false,
    join: async () => undefined,
    leave: () => undefined,
    setPublishing: ({picture}) => {
      isCameraOn = picture;
      rerender?.();
    },
    setAudioEnabled: () => undefined,
    switchCamera: () => {
      facing = facing === 'front' ? 'back' : 'front';
      rerender?.();
    },
    release: () => {
      isCameraOn = false;
      rerender?.();
    },
    Video: role === 'broadcaster' ? OwnCamera : () => null,
  };
  return video;
};
