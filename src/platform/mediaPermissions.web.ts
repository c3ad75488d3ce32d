/*
 * Answers permission questions with the browser's APIs. `get` only queries the current state,
 * while `request` opens the device, because that is what makes the browser ask.
 */
import type {Permission, PermissionResult} from './mediaPermissions.types';
import {stopStream} from './recording.web';

const toResult = (status: PermissionResult['status']): PermissionResult => ({status, granted: status === 'granted'});

export async function getPermission(name: 'camera' | 'microphone' | 'geolocation') {
  const {state} = await navigator.permissions.query({name});
  // The browser's "prompt" becomes "undetermined"; "granted" and "denied" have the same names on
  // both sides.
  return toResult(state === 'prompt' ? 'undetermined' : state);
}

function createPermission(name: 'camera' | 'microphone', constraints: MediaStreamConstraints): Permission {
  return {
    get: () => getPermission(name),
    request: async () => {
      try {
        // The stream serves only to trigger the question, so it is stopped at once. Otherwise the
        // camera or microphone would stay on.
        stopStream(await navigator.mediaDevices.getUserMedia(constraints));
        return toResult('granted');
      } catch (error) {
        // Any other error means that there is no camera or microphone, which isn't a permission problem.
        return toResult(error instanceof DOMException && error.name === 'NotAllowedError' ? 'denied' : 'granted');
      }
    },
  };
}

export const cameraPermission = createPermission('camera', {video: true});
export const microphonePermission = createPermission('microphone', {audio: true});
