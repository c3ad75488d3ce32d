import {useUser} from '@/core/login/UserContext';
import {cameraPermission} from '@/platform/mediaPermissions';
import {mediaPicker} from '@/platform/mediaPicker';
import {mediaPlaybackManager} from '@/shared/playback';

import {pickWithRecovery} from './pendingPick';
import {getMediaLimits} from './pickedMedia';
import {useMissingPermissionAlert} from './useMissingPermissionAlert';
import {type PickingOptions, usePicking} from './usePicking';

interface CameraOptions extends Omit<PickingOptions, 'allowedMediaTypes'> {
  /** Same as for `useMediaPicker`, which must be used on the same screen to recover the photo. */
  field?: string;
}

export function useCamera({field, ...picking}: CameraOptions) {
  const {maxVideoSeconds} = getMediaLimits(useUser().isCoach);
  const {showPermissionsAlert} = useMissingPermissionAlert();
  const {receive, isPicking} = usePicking(picking);

  const requestPermission = async () => {
    const before = await cameraPermission.get();
    if (before.granted) return true;
    const {granted} = await cameraPermission.request();
    // Don't show the alert right after the user's first "no". Later requests may be denied without a dialog.
    if (!granted && before.status === 'denied') showPermissionsAlert();
    return granted;
  };

  const openCamera = (kind: 'image' | 'video') => {
    if (kind === 'video') mediaPlaybackManager.pauseOthers();
    return receive(async () =>
      (await requestPermission())
        ? pickWithRecovery(field, () => mediaPicker.openCamera({kind, maxVideoSeconds}))
        : null,
    );
  };

  return {
    openCamera,
    openPhotoCamera: () => openCamera('image'),
    openVideoCamera: () => openCamera('video'),
    isCameraOpen: isPicking,
  };
}
