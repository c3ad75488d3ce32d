import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';

import {CameraView} from './cameraView';
import type {CreateLiveVideo, LiveVideo} from './liveVideo.types';

/**
 * Stands for the live video service where the build has no key for it: the broadcaster sees the own camera, and nothing is sent.
 * Everything around the picture works as it will with the service.
 */
export const createLiveVideo: CreateLiveVideo = async ({role, onCamera}) => {
  let isPictureOn = false;
  let facing: 'front' | 'back' = 'front';
  let redraw: (() => void) | undefined;

  function OwnCamera() {
    const [, setDrawn] = useState(0);
    useEffect(() => {
      redraw = () => setDrawn(count => count + 1);
      return () => {
        redraw = undefined;
      };
    }, []);
    return (
      isPictureOn && (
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
    setSending: ({picture}) => {
      isPictureOn = picture;
      redraw?.();
    },
    setHearing: () => undefined,
    switchCamera: () => {
      facing = facing === 'front' ? 'back' : 'front';
      redraw?.();
    },
    release: () => {
      isPictureOn = false;
      redraw?.();
    },
    Picture: role === 'broadcaster' ? OwnCamera : () => null,
  };
  return video;
};
