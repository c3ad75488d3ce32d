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

/** The service's code is large, and nothing without its key. */
async function openLiveVideo(options: Omit<LiveVideoOptions, 'appId'>) {
  const appId = AppEnv.liveVideoAppId ?? '';
  const {createLiveVideo} = appId ? await import('@/platform/liveVideo') : await import('@/platform/liveVideoStub');
  return createLiveVideo({appId, ...options});
}

const isAllowed = async () =>
  (await cameraPermission.request()).granted && (await microphonePermission.request()).granted;

interface Options extends Pick<LiveVideoOptions, 'role' | 'onEvent'> {
  /** Once it is false, camera, microphone and sound are off at once. */
  isWanted: boolean;
  /** The coach wants to give no permission. */
  onRefused: () => void;
}

/** Camera, microphone and channel of a live screen, from its opening to its end. */
export function useLiveVideo({role, isWanted, onEvent, onRefused}: Options) {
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

  const hear = useLatestCallback(onEvent);
  useEffect(() => {
    if (!isWanted) return;
    let isOpen = true;
    let opened: LiveVideo | undefined;
    const open = async () => {
      if (role === 'broadcaster' && !(await isAllowed())) {
        if (!isOpen) return;
        setCamera('refused');
        return askForPermissions();
      }
      if (!isOpen) return;
      mediaPlaybackManager.pauseRest();
      opened = await openLiveVideo({
        role,
        onCamera: isWorking => setCamera(isWorking ? 'working' : 'missing'),
        onEvent: hear,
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
  }, [askForPermissions, attempt, hear, isWanted, role]);

  return {video, camera, openCamera};
}
