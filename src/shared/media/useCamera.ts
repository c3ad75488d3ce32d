import {useUser} from '@/core/login/UserContext';
import {cameraPermission} from '@/platform/mediaPermissions';
import {mediaPicker} from '@/platform/mediaPicker';
import {mediaPlaybackManager} from '@/shared/playback';

import {pickWithRecovery} from './pendingPick';
import {getMediaLimits} from './pickedMedia';
import {useMissingPermissionAlert} from './useMissingPermissionAlert';
import {type PickingOptions, usePicking} from './usePicking';

interface CameraOptions extends Omit<PickingOptions, 'allowedMediaTypes'> {
  /** As for `useMediaPicker`, which stands beside it and gets what was interrupted. */
  field?: string;
}

/** Takes a picture or a video with the phone's camera. */
export function useCamera({field, ...picking}: CameraOptions) {
  const {longestVideo} = getMediaLimits(useUser().isCoach);
  const {showPermissionsAlert} = useMissingPermissionAlert();
  const {receive, isPicking} = usePicking(picking);

  const isPermitted = async () => {
    const before = await cameraPermission.get();
    if (before.granted) return true;
    const {granted} = await cameraPermission.request();
    // The first "no" was meant. After another one the phone may never ask again.
    if (!granted && before.status === 'denied') showPermissionsAlert();
    return granted;
  };

  const openCamera = (kind: 'image' | 'video') => {
    if (kind === 'video') mediaPlaybackManager.pauseRest();
    return receive(async () =>
      (await isPermitted()) ? pickWithRecovery(field, () => mediaPicker.openCamera({kind, longestVideo})) : null,
    );
  };

  return {
    openCamera,
    openPhotoCamera: () => openCamera('image'),
    openVideoCamera: () => openCamera('video'),
    isCameraOpen: isPicking,
  };
}
