import {useState} from 'react';

import {useUser} from '@/core/login/UserContext';
import {crashReports} from '@/platform/crashReports';
import {mediaPicker} from '@/platform/mediaPicker';
import {cameraPermission} from '@/platform/mediaPermissions';
import {mediaPlaybackManager} from '@/shared/playback';

import {pickFor} from './interruptedPick';
import {getMediaLimits, type PickedMedia, toPickedMedia} from './pickedMedia';
import {useMissingPermissionAlert} from './useMissingPermissionAlert';

interface CameraCallbacks {
  onSelect: (media: PickedMedia) => void;
  onStart?: () => void;
  /** However it ended. */
  onEnd?: () => void;
  /** As for `useMediaPicker`, which stands beside it and gets what was interrupted. */
  field?: string;
}

/** Takes a picture or a video with the phone's camera. */
export function useCamera({onSelect, onStart, onEnd, field}: CameraCallbacks) {
  const {longestVideo} = getMediaLimits(useUser().isCoach);
  const {showPermissionsAlert} = useMissingPermissionAlert();
  const [isCameraOpen, setIsCameraOpen] = useState(false);

  const isPermitted = async () => {
    const {granted} = await cameraPermission.get();
    if (granted) return true;
    const answer = await cameraPermission.request();
    if (answer.status === 'denied') showPermissionsAlert();
    return answer.granted;
  };

  const openCamera = async (kind: 'image' | 'video') => {
    setIsCameraOpen(true);
    onStart?.();
    if (kind === 'video') mediaPlaybackManager.pauseRest();
    try {
      const asset = (await isPermitted()) && (await pickFor(field, () => mediaPicker.openCamera({kind, longestVideo})));
      if (asset) onSelect(toPickedMedia(asset));
    } catch (error) {
      crashReports.captureException(error);
      console.error(error);
    } finally {
      setIsCameraOpen(false);
      onEnd?.();
    }
  };

  return {
    openCamera,
    openPhotoCamera: () => openCamera('image'),
    openVideoCamera: () => openCamera('video'),
    isCameraOpen,
  };
}
