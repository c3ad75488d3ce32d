/*
 * Shows a full-screen camera dialog in the browser and hands back the result as a promise.
 * `showCamera` renders `BrowserCamera` into a dialog of its own, and the component's `onEnd` and
 * `onError` settle the promise, which in turn removes the dialog. Inside the component, `taken`
 * switches between the live camera and the preview of the result, while `isReady` keeps the
 * shutter disabled until the camera view has reported that it is ready.
 */
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {createRoot} from 'react-dom/client';
import {ActivityIndicator, Pressable, StyleSheet, View} from 'react-native';
import {Path, Svg} from 'react-native-svg';

import {i18n} from '@/i18n';

import {CameraView} from './cameraView';
import type {CameraHandle} from './cameraView.types';
import type {CameraOptions} from './mediaPicker.types';
import {VideoView} from './videoView';

/**
 * Stands for the phone's camera app: take, look at it, use it or take it again. Gives the local address, or null when the user
 * took nothing; fails where there is no camera.
 */
export function showCamera(options: CameraOptions): Promise<string | null> {
  const dialog = document.createElement('dialog');
  dialog.style.cssText =
    'border: 0; padding: 0; width: 100%; height: 100%; max-width: 100%; max-height: 100%; background: black';
  document.body.append(dialog);
  // The browser keeps the focus inside and closes it by Escape.
  dialog.showModal();
  // A separate root receives no context from the app's React tree, so the components in here can't
  // rely on providers mounted there.
  const root = createRoot(dialog);
  return new Promise<string | null>((resolve, reject) => {
    // Without this, closing the dialog by Escape would leave the promise pending and the root
    // mounted.
    dialog.oncancel = () => resolve(null);
    root.render(<BrowserCamera {...options} onEnd={resolve} onError={reject} />);
  }).finally(() => {
    // Runs after a result, a cancellation and an error alike. Unmounting also runs the effect
    // cleanups, such as the one that clears the recording timer, which removing the element alone
    // wouldn't do.
    root.unmount();
    dialog.remove();
  });
}

interface BrowserCameraProps extends CameraOptions {
  onEnd: (uri: string | null) => void;
  onError: (error: Error) => void;
}

function BrowserCamera({kind, longestVideo, onEnd, onError}: BrowserCameraProps) {
  const camera = useRef<CameraHandle>(null);
  const [facing, setFacing] = useState<'front' | 'back'>('back');
  const [isReady, setIsReady] = useState(false);
  const [isRecording, setIsRecording] = useState(false);
  const [taken, setTaken] = useState<string | null>(null);

  useEffect(() => {
    if (!isRecording) return;
    // `longestVideo` is in seconds, so 30 stops the recording after 30,000 ms. Stopping lets the
    // pending `record()` in `take` resolve, just as a second press of the shutter does.
    const timer = setTimeout(() => camera.current?.stopRecording(), longestVideo * 1000);
    return () => clearTimeout(timer);
  }, [isRecording, longestVideo]);

  const take = async () => {
    // The second press only stops the recording. The call from the first press is still waiting
    // for `record()` and stores the video.
    if (isRecording) return camera.current?.stopRecording();
    if (kind === 'image') return setTaken(await camera.current!.takePhoto());
    // Set before waiting, because it starts the time limit and turns the shutter into a stop
    // button. If `record()` fails, the steps after it are skipped and the error goes to `onError`,
    // which ends the dialog.
    setIsRecording(true);
    const video = await camera.current!.record();
    setIsRecording(false);
    setTaken(video);
  };
  const takeAgain = () => {
    // The preview has replaced the camera view, so a new one is mounted now. Keeping the old
    // `true` would enable the shutter before that one is ready.
    setIsReady(false);
    setTaken(null);
  };
  const turn = () => {
    // Disables the shutter and shows the spinner until the view calls `onReady` again.
    setIsReady(false);
    setFacing(facing === 'back' ? 'front' : 'back');
  };

  const startLabel = kind === 'image' ? 'common.take_a_new_photo' : 'common.record_a_video';
  return (
    <View style={styles.screen}>
      <View style={styles.picture}>
        {!taken && (
          <CameraView
            ref={camera}
            kind={kind}
            facing={facing}
            onReady={() => setIsReady(true)}
            onError={onError}
            style={StyleSheet.absoluteFill}
          />
        )}
        {!taken && !isReady && <ActivityIndicator color="white" />}
        {taken && kind === 'image' && (
          <img src={taken} alt="" style={{position: 'absolute', width: '100%', height: '100%', objectFit: 'contain'}} />
        )}
        {taken && kind === 'video' && <VideoView uri={taken} shouldPlay isLooping style={StyleSheet.absoluteFill} />}
      </View>
      <View style={styles.buttons}>
        {taken ? (
          <>
            <RoundButton label={i18n.t('common.try_again')} onPress={takeAgain}>
              <Glyph d="M20 11a8 8 0 1 0-2.3 6.3M20 4v7h-7" />
            </RoundButton>
            <View style={styles.gap} />
            <RoundButton label={i18n.t('common.ok')} onPress={() => onEnd(taken)}>
              <Glyph d="M5 13l4 4L19 7" />
            </RoundButton>
          </>
        ) : (
          <>
            <RoundButton label={i18n.t('common.cancel')} onPress={() => onEnd(null)}>
              <Glyph d="M6 6l12 12M18 6L6 18" />
            </RoundButton>
            <Pressable
              role="button"
              aria-label={i18n.t(isRecording ? 'activity_actions.stop' : startLabel)}
              disabled={!isReady}
              onPress={() => void take().catch(onError)}
              style={[styles.shutter, !isReady && styles.faint]}
            >
              <View style={[styles.shutterCore, kind === 'video' && styles.red, isRecording && styles.stop]} />
            </Pressable>
            <RoundButton label="switch camera" isHidden={isRecording} onPress={turn}>
              <Glyph d="M4 9a8 8 0 0 1 14-3l2 2M20 3v5h-5M20 15a8 8 0 0 1-14 3l-2-2M4 21v-5h5" />
            </RoundButton>
          </>
        )}
      </View>
    </View>
  );
}

interface RoundButtonProps {
  label: string;
  isHidden?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * A hidden button keeps its place in the row, so the shutter doesn't move when recording starts.
 * It must be disabled too, because an element with zero opacity still reacts to presses.
 */
function RoundButton({label, isHidden = false, onPress, children}: RoundButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={isHidden}
      onPress={onPress}
      style={[styles.round, isHidden && styles.hidden]}
    >
      {children}
    </Pressable>
  );
}

/**
 * Paths are drawn as white outlines without a fill, with coordinates from 0 to 24.
 */
const Glyph = ({d}: {d: string}) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
    <Path d={d} stroke="white" strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);

/**
 * `gap` is as wide as `shutter`, so the outer buttons stay in the same places when the preview
 * replaces the camera. `red` and `stop` only override parts of `shutterCore` and must come after
 * it in the style list.
 */
const styles = StyleSheet.create({
  screen: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, backgroundColor: 'black'},
  picture: {flex: 1, justifyContent: 'center'},
  buttons: {flexDirection: 'row', justifyContent: 'space-evenly', alignItems: 'center', height: 132},
  round: {
    width: 52,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.16)',
  },
  hidden: {opacity: 0},
  gap: {width: 76},
  shutter: {
    width: 76,
    height: 76,
    borderRadius: 38,
    borderWidth: 4,
    borderColor: 'white',
    alignItems: 'center',
    justifyContent: 'center',
  },
  faint: {opacity: 0.4},
  shutterCore: {width: 60, height: 60, borderRadius: 30, backgroundColor: 'white'},
  red: {backgroundColor: '#e5484d'},
  stop: {width: 30, height: 30, borderRadius: 6},
});
