/*
 * Records a video in a full-screen overlay, plays it back for review and hands over its URL.
 * `VideoRecorder` shows a spinner until access is granted, then `Recording`, then `Review`;
 * whether `recorded` is null decides between the last two, so cancelling a review mounts a new
 * `Recording`. `isRecording` lives in the outer component because the overlay needs it for
 * `hasUnsavedWork`, while the camera handle and its readiness stay in `Recording`. A finished file
 * travels from `record()` through `onRecorded` to the review, and only sending it calls
 * `onFinishRecording`.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import Svg, {Path} from 'react-native-svg';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useKeepAwake} from '@/platform/awake';
import {CameraView} from '@/platform/cameraView';
import type {CameraHandle} from '@/platform/cameraView.types';
import {cameraPermission, microphonePermission} from '@/platform/mediaPermissions';
import {screenOrientation} from '@/platform/screenOrientation';
import {LoopingVideo, mediaPlaybackManager} from '@/shared/playback';
import {CenteredActivityIndicator} from '@/shared/screen';
import {RecordButton, useStopwatch} from '@/shared/voice';
import {Button, Toast, XStack} from '@/ui';
import {MessengerIconButton} from '@/ui/messenger';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';

import {useMissingPermissionAlert} from './useMissingPermissionAlert';

interface VideoRecorderProps {
  /** Receives the local URL of the video. The recorder then closes. */
  onFinishRecording: (uri: string) => void;
  onClose: () => void;
}

export function VideoRecorder({onFinishRecording, onClose}: VideoRecorderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const insets = useSafeAreaInsets();
  // Local URL of the finished video, or null while there is none to review.
  const [recorded, setRecorded] = useState<string | null>(null);
  const [facing, setFacing] = useState<'front' | 'back'>('front');
  const [isRecording, setIsRecording] = useState(false);
  const isPermitted = useVideoPermission(onClose);
  useKeepAwake('VideoRecorder');
  const isLandscape = useIsLandscape();
  // The screen may turn only while the recorder is open. React calls the returned `lockToPortrait`
  // on unmount, without a `this`.
  useEffect(() => {
    screenOrientation.followPhone();
    return screenOrientation.lockToPortrait;
  }, []);
  // Keeps the controls clear of notches and system bars. The absolutely positioned video ignores
  // this padding and fills the screen.
  const padding = {
    paddingTop: insets.top,
    paddingBottom: insets.bottom,
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };

  return (
    <OverlayLayer
      label={t('record_a_video')}
      onRequestClose={onClose}
      hasUnsavedWork={isRecording || recorded !== null}
    >
      <View style={[styles.screen, padding, isLandscape && !recorded && styles.row]}>
        {recorded && <LoopingVideo uri={recorded} shouldPlay style={StyleSheet.absoluteFill} />}
        <MessengerIconButton icon="close" iconSize={40} color="white" aria-label={t('close')} onPress={onClose} />
        {!recorded && !isPermitted && <CenteredActivityIndicator size="lg" color="white" />}
        {!recorded && isPermitted && (
          <Recording
            facing={facing}
            isRecording={isRecording}
            setIsRecording={setIsRecording}
            onSwitchCamera={() => setFacing(facing === 'front' ? 'back' : 'front')}
            onRecorded={setRecorded}
            onFailed={onClose}
          />
        )}
        {recorded && (
          <Review
            onCancel={() => setRecorded(null)}
            onSend={() => {
              // The URL is handed over before closing, so the parent has it by the time it removes
              // the recorder.
              onFinishRecording(recorded);
              onClose();
            }}
          />
        )}
      </View>
    </OverlayLayer>
  );
}

/**
 * Follows the window size, so it updates when the phone turns: 844 by 390 is landscape, while a
 * square window counts as portrait.
 */
function useIsLandscape() {
  const {width, height} = useWindowDimensions();
  return width > height;
}

/** Requests camera and microphone access. Closes the recorder if either is denied. */
function useVideoPermission(onClose: () => void) {
  const {t} = useMessengerTranslation();
  const {showPermissionsAlert} = useMissingPermissionAlert();
  const isMounted = useIsMounted();
  // Stays false while the dialogs are open and also after a denial, so the spinner is shown in
  // both cases.
  const [isPermitted, setIsPermitted] = useState(false);
  useEffect(() => {
    const requestPermissions = async () => {
      // One at a time: phones can't show two permission dialogs at once.
      const camera = await cameraPermission.request();
      const microphone = await microphonePermission.request();
      // The recorder may have been closed while a dialog was open; no alert should appear then.
      if (!isMounted()) return;
      if (camera.granted && microphone.granted) return setIsPermitted(true);
      showPermissionsAlert({message: t('conversation.no_video_permission'), onClose});
    };
    // A request that throws closes the recorder directly, whereas a denial shows the alert first.
    requestPermissions().catch((error: unknown) => {
      console.warn(error);
      onClose();
    });
    // oxlint-disable-next-line react/exhaustive-deps -- request once per opening
  }, []);
  return isPermitted;
}

interface RecordingProps {
  facing: 'front' | 'back';
  isRecording: boolean;
  setIsRecording: (isRecording: boolean) => void;
  onSwitchCamera: () => void;
  onRecorded: (uri: string) => void;
  /** The camera failed to open. */
  onFailed: () => void;
}

/**
 * Shows the camera and its controls. `isRecording` drives the buttons and ends as soon as the user
 * stops, `isCapturing` lasts until the file has arrived or recording has failed, and `isReady`
 * enables the record button.
 */
function Recording({facing, isRecording, setIsRecording, onSwitchCamera, onRecorded, onFailed}: RecordingProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const camera = useRef<CameraHandle>(null);
  const isMounted = useIsMounted();
  const stopwatch = useStopwatch();
  const isLandscape = useIsLandscape();
  // True until the file is ready, even after recording has stopped.
  const [isCapturing, setIsCapturing] = useState(false);
  // The camera keeps the orientation it was opened with, so remount it when the phone is rotated.
  const [isCameraLandscape, setIsCameraLandscape] = useState(isLandscape);
  // Keep this when switching cameras: iOS reports it only once.
  const [isReady, setIsReady] = useState(false);
  // Setting state during render makes React render again at once, and the condition is false by
  // then, so this can't loop. Turning from portrait to landscape changes the camera's `key` from
  // "false" to "true", which remounts it. A turn during a capture is made up for here if the
  // recording fails.
  if (isCameraLandscape !== isLandscape && !isCapturing) {
    setIsCameraLandscape(isLandscape);
    // The new camera has yet to report that it is ready, so the record button is disabled until
    // then.
    setIsReady(false);
  }

  const resetRecording = () => {
    setIsRecording(false);
    stopwatch.reset();
  };
  const start = async () => {
    if (!camera.current) return;
    setIsRecording(true);
    // Not reset on success: `onRecorded` makes the parent replace this component with the review.
    setIsCapturing(true);
    stopwatch.start();
    mediaPlaybackManager.pauseOthers();
    try {
      // Stays pending while recording. `stop` only asks the camera to finish; the URL arrives
      // here.
      const uri = await camera.current.record();
      // Discard the video if the recorder was closed in the meantime.
      if (isMounted()) onRecorded(uri);
    } catch (error) {
      console.warn(error);
      if (!isMounted()) return;
      setIsCapturing(false);
      resetRecording();
    }
  };
  // Resets the button and the stopwatch without waiting for the file. `isCapturing` stays true, so
  // turning the phone in the meantime can't remount the camera and lose the video.
  const stop = () => {
    resetRecording();
    camera.current?.stopRecording();
  };

  return (
    <>
      <CameraView
        key={String(isCameraLandscape)}
        ref={camera}
        kind="video"
        facing={facing}
        onReady={() => setIsReady(true)}
        onError={error => {
          // A failed recording lets the user try again, but a camera error ends in `onFailed`,
          // which closes the recorder.
          console.warn(error);
          Toast.show({title: t('unknown_error'), status: 'error'});
          onFailed();
        }}
        style={isLandscape ? styles.wideCamera : styles.camera}
      />
      <View style={[styles.controls, isLandscape ? styles.beside : styles.below]}>
        <RecordButton
          isRecording={isRecording}
          disabled={!isReady}
          startRecording={() => void start()}
          stopRecording={stop}
          stopwatch={stopwatch}
          startIcon="record"
          textColorRecording="white"
          textColorStopped="gray.400"
        />
        {!isRecording && (
          <MessengerIconButton
            icon={renderSwitchIcon}
            aria-label={t('switch_camera')}
            onPress={onSwitchCamera}
            style={isLandscape ? styles.turnBelow : styles.turn}
          />
        )}
      </View>
    </>
  );
}

/**
 * Defined outside the component so that `icon` keeps its identity between renders.
 */
const renderSwitchIcon = () => (
  <Svg width={40} height={40} viewBox="0 0 40 40" fill="none">
    <Path
      d="M8 16a13 13 0 0 1 23-4l3 4M34 8v8h-8M32 24a13 13 0 0 1-23 4l-3-4M6 32v-8h8"
      stroke="white"
      strokeWidth={2.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

/**
 * Only the buttons, pushed to the bottom by the auto margin. The parent plays the video behind
 * them.
 */
function Review({onCancel, onSend}: {onCancel: () => void; onSend: () => void}) {
  const {t} = useMessengerTranslation();
  return (
    <XStack mt="auto" width="100%" p="$16" gap="$12">
      <Button fill text={t('cancel')} colorVariant="secondary" onPress={onCancel} />
      {/* The only button color that is visible on a dark background. */}
      <Button fill text={t('send')} colorVariant="positive" onPress={onSend} />
    </XStack>
  );
}

/**
 * Portrait pairs `camera` with `below` and `turn`; landscape pairs `wideCamera` with `beside` and
 * `turnBelow`. The ratios are width to height, so a portrait camera 390 wide wants a height of
 * 520. `flexShrink` lets it give way to the minimum size of the controls.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, alignItems: 'flex-start', backgroundColor: 'black'},
  row: {flexDirection: 'row'},
  camera: {width: '100%', aspectRatio: 3 / 4, flexShrink: 1},
  wideCamera: {height: '100%', aspectRatio: 4 / 3, flexShrink: 1},
  controls: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  below: {width: '100%', minHeight: 130},
  beside: {height: '100%', minWidth: 160},
  turn: {position: 'absolute', right: 20},
  turnBelow: {position: 'absolute', bottom: 20},
});
