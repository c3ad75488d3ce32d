import type {Permission, PermissionAnswer} from './mediaPermissions.types';
import {stopStream} from './recording.web';

const answer = (status: PermissionAnswer['status']): PermissionAnswer => ({status, granted: status === 'granted'});

export async function getPermission(name: 'camera' | 'microphone' | 'geolocation') {
  const {state} = await navigator.permissions.query({name});
  return answer(state === 'prompt' ? 'undetermined' : state);
}

function createPermission(name: 'camera' | 'microphone', constraints: MediaStreamConstraints): Permission {
  return {
    get: () => getPermission(name),
    request: async () => {
      try {
        stopStream(await navigator.mediaDevices.getUserMedia(constraints));
        return answer('granted');
      } catch (error) {
        // Without a device, or on a page that may not use one, there is nothing to permit.
        return answer(error instanceof DOMException && error.name === 'NotAllowedError' ? 'denied' : 'granted');
      }
    },
  };
}

export const cameraPermission = createPermission('camera', {video: true});
export const microphonePermission = createPermission('microphone', {audio: true});
