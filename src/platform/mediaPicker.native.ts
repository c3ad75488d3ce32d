import {Directory, File, Paths} from 'expo-file-system';
import {
  getPendingResultAsync,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  UIImagePickerControllerQualityType,
  UIImagePickerPreferredAssetRepresentationMode,
  UIImagePickerPresentationStyle,
} from 'expo-image-picker';

import {localFiles} from './localFiles';
import type {CameraOptions, LibraryOptions, MediaAsset, MediaTypes} from './mediaPicker.types';

const pickerMediaTypes: Record<MediaTypes, MediaType[]> = {
  images: ['images'],
  videos: ['videos'],
  all: ['images', 'videos'],
};

function firstAsset({assets}: ImagePickerResult): MediaAsset | null {
  const asset = assets?.[0];
  return asset ? {...asset, type: asset.type === 'video' ? 'video' : 'image'} : null;
}

/** The result if Android destroyed the app's activity while the camera or gallery was open. Returned only once. */
async function consumePendingResult() {
  const result = await getPendingResultAsync().catch(() => null);
  return result && 'assets' in result ? firstAsset(result) : null;
}

/** If Android has killed the whole process, there is no result, but the camera has still written its file. */
function findCapturedFile(since: number): MediaAsset | null {
  const folder = new Directory(Paths.cache, 'ImagePicker');
  const isCaptured = (file: Directory | File): file is File =>
    file instanceof File && file.size > 0 && (file.info().modificationTime ?? 0) >= since;
  const file = folder.exists ? folder.list().find(isCaptured) : undefined;
  if (!file) return null;
  const {uri, name: fileName, size: fileSize} = file;
  return {uri, type: fileName.endsWith('.mp4') ? 'video' : 'image', fileName, fileSize};
}

async function open(launch: () => Promise<ImagePickerResult>) {
  // Discard an old result, or it would be used for the next request.
  await consumePendingResult();
  const since = Date.now();
  try {
    return firstAsset(await launch());
  } catch (error) {
    // If the storage is full, delete the incomplete copy of the video.
    const incompleteFile = findCapturedFile(since);
    if (incompleteFile) localFiles.removeCopy(incompleteFile.uri);
    throw error;
  }
}

/** The system's gallery and camera. Both resolve with null if the user cancels. */
export const mediaPicker = {
  openLibrary: ({mediaTypes, ...options}: LibraryOptions) =>
    open(() =>
      launchImageLibraryAsync({
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        // Avoids a conversion that takes minutes for long videos.
        preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Current,
        ...options,
        mediaTypes: pickerMediaTypes[mediaTypes],
      }),
    ),
  openCamera: ({kind, maxVideoSeconds}: CameraOptions) =>
    open(() =>
      launchCameraAsync({
        mediaTypes: kind === 'image' ? ['images'] : ['videos'],
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        videoMaxDuration: maxVideoSeconds,
        videoQuality: UIImagePickerControllerQualityType.Medium,
      }),
    ),
  /** The photo or video from before Android killed the app, if it is newer than `since` (in milliseconds). Returned only once. */
  getPendingResult: async (since: number) => (await consumePendingResult()) ?? findCapturedFile(since),
};
