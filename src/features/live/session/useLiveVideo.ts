/*
 * Owns the lifetime of the video object. One effect asks for permissions if the role is
 * `broadcaster`, pauses other playback, loads the service and stores the object in state; its
 * cleanup releases the object. The effect runs again when `isEnabled` or `role` changes, or when
 * `openCamera` raises `attempt`. If permissions are refused, a dialog leads to the device
 * settings, and returning to the app from there starts a new attempt.
 */
import {useCallback, useEffect, useRef, useState} from 'react';

import {AppEnv} from '@/core/env';
import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import type {LiveVideo, LiveVideoOptions} from '@/platform/liveVideo.types';
import {cameraPermission, microphonePermission} from '@/platform/mediaPermissions';
import {mediaPlaybackManager} from '@/shared/playback';
import {Dialog} from '@/ui';

import type {Camera} from './sessionState';

/** The video SDK is large, and useless without its key. */
async function openLiveVideo(options: Omit<LiveVideoOptions, 'appId'>) {
  const appId = AppEnv.liveVideoAppId ?? '';
  // The imports are dynamic, so the real module is loaded only if there is an app id. The stub
  // offers the same `createLiveVideo` function.
  const {createLiveVideo} = appId ? await import('@/platform/liveVideo') : await import('@/platform/liveVideoStub');
  return createLiveVideo({appId, ...options});
}

/**
 * The requests run one after the other. If the camera is refused, the microphone isn't requested.
 */
const requestPermissions = async () =>
  (await cameraPermission.request()).granted && (await microphonePermission.request()).granted;

interface Options extends Pick<LiveVideoOptions, 'role' | 'onEvent'> {
  /** Setting this to false turns off the camera, microphone and sound immediately. */
  isEnabled: boolean;
  /** The coach has declined to grant the permissions. */
  onRefused: () => void;
}

/** Opens the video service and, for the coach, the camera and microphone. */
export function useLiveVideo({role, isEnabled, onEvent, onRefused}: Options) {
  const {t} = useMobileTranslation();
  const [video, setVideo] = useState<LiveVideo>();
  const [camera, setCamera] = useState<Camera>('opening');
  const [attempt, setAttempt] = useState(0);
  const isInSettings = useRef(false);

  const openCamera = useCallback(() => {
    isInSettings.current = false;
    setCamera('opening');
    setAttempt(count => count + 1);
  }, []);
  // Only a return from the settings retries. Without the flag, each return to the foreground would
  // reopen a working camera.
  const onForeground = useCallback(() => {
    if (isInSettings.current) openCamera();
  }, [openCamera]);
  useAppStateEffect({onForeground});

  const askForPermissions = useLatestCallback(() =>
    Dialog.show({
      title: t('live_session.enable_permissions_dialog.title'),
      description: t('live_session.enable_permissions_dialog.description'),
      submitLabel: t('common.confirm'),
      onSubmit: () => {
        isInSettings.current = true;
        openAppDeviceSettings();
      },
      cancelLabel: t('common.cancel'),
      onCancel: onRefused,
    }),
  );

  // The wrapper lets the effect call the current `onEvent` without reopening the video when the
  // caller passes a new function.
  const handleEvent = useLatestCallback(onEvent);
  useEffect(() => {
    if (!isEnabled) return;
    // Cleanup can run during any `await` below, so `isOpen` is checked after each one. If the
    // video is still loading at that point, `opened` is undefined in the cleanup, and `open`
    // itself releases the object when it arrives.
    let isOpen = true;
    let opened: LiveVideo | undefined;
    const open = async () => {
      if (role === 'broadcaster' && !(await requestPermissions())) {
        if (!isOpen) return;
        setCamera('refused');
        return askForPermissions();
      }
      if (!isOpen) return;
      mediaPlaybackManager.pauseOthers();
      opened = await openLiveVideo({
        role,
        onCamera: isWorking => setCamera(isWorking ? 'working' : 'missing'),
        onEvent: handleEvent,
      });
      if (isOpen) setVideo(opened);
      else opened.release();
    };
    open().catch((error: unknown) => {
      crashReports.captureMessage('Error setting up Agora SDK', {tags: {module: 'liveSession'}, extra: {error}});
      if (isOpen) setCamera('missing');
    });
    return () => {
      isOpen = false;
      opened?.release();
      setVideo(undefined);
    };
  }, [askForPermissions, attempt, handleEvent, isEnabled, role]);

  return {video, camera, openCamera};
}
