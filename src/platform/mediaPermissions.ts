/*
 * Puts the camera permission of `expo-camera` and the microphone permission of `expo-audio` behind
 * one `Permission` shape, so callers can treat both alike.
 */
import {getRecordingPermissionsAsync, requestRecordingPermissionsAsync} from 'expo-audio';
import {Camera} from 'expo-camera';

import type {Permission} from './mediaPermissions.types';

export const cameraPermission: Permission = {
  get: Camera.getCameraPermissionsAsync,
  request: Camera.requestCameraPermissionsAsync,
};

export const microphonePermission: Permission = {
  get: getRecordingPermissionsAsync,
  request: requestRecordingPermissionsAsync,
};
