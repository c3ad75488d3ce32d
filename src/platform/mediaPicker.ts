/*
 * Opens the system's library or camera through `expo-image-picker` and reduces the answer to at
 * most one asset. Both methods pass their result through `firstAsset`, so callers get the same
 * shape from either. Errors from the picker are not caught and reach the caller.
 */
import {
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  UIImagePickerControllerQualityType,
  UIImagePickerPresentationStyle,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';

import type {CameraOptions, LibraryOptions, MediaAsset, MediaTypes} from './mediaPicker.types';

const mediaTypesOf: Record<MediaTypes, MediaType[]> = {
  images: ['images'],
  videos: ['videos'],
  all: ['images', 'videos'],
};

/**
 * A cancelled picker has `assets: null`, which gives null. A type other than "video", even a
 * missing one, becomes "image".
 */
function firstAsset({assets}: ImagePickerResult): MediaAsset | null {
  const asset = assets?.[0];
  return asset ? {...asset, type: asset.type === 'video' ? 'video' : 'image'} : null;
}

/** The phone's own library and camera. Both answer null when the user took nothing. */
export const mediaPicker = {
  // The spread lets callers override the two defaults above it, but not `mediaTypes`, which comes
  // last.
  openLibrary: async ({mediaTypes, ...options}: LibraryOptions) =>
    firstAsset(
      await launchImageLibraryAsync({
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        // Without a conversion, which takes minutes for a long video.
        preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Current,
        ...options,
        mediaTypes: mediaTypesOf[mediaTypes],
      }),
    ),
  openCamera: async ({kind, longestVideo}: CameraOptions) =>
    firstAsset(
      await launchCameraAsync({
        mediaTypes: kind === 'image' ? ['images'] : ['videos'],
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        videoMaxDuration: longestVideo,
        videoQuality: UIImagePickerControllerQualityType.Medium,
      }),
    ),
};
