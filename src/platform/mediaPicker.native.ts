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

const mediaTypesOf: Record<MediaTypes, MediaType[]> = {
  images: ['images'],
  videos: ['videos'],
  all: ['images', 'videos'],
};

function firstAsset({assets}: ImagePickerResult): MediaAsset | null {
  const asset = assets?.[0];
  return asset ? {...asset, type: asset.type === 'video' ? 'video' : 'image'} : null;
}

/** What came back after Android had ended the app's screen. It is given once. */
async function takeKept() {
  const result = await getPendingResultAsync().catch(() => null);
  return result && 'assets' in result ? firstAsset(result) : null;
}

/** If Android has ended the whole app, nothing comes back, but the camera has written into the file that it was given. */
function findTaken(since: number): MediaAsset | null {
  const folder = new Directory(Paths.cache, 'ImagePicker');
  const isTaken = (file: Directory | File): file is File =>
    file instanceof File && file.size > 0 && (file.info().modificationTime ?? 0) >= since;
  const file = folder.exists ? folder.list().find(isTaken) : undefined;
  if (!file) return null;
  const {uri, name: fileName, size: fileSize} = file;
  return {uri, type: fileName.endsWith('.mp4') ? 'video' : 'image', fileName, fileSize};
}

async function open(launch: () => Promise<ImagePickerResult>) {
  // What nobody has come back for must not answer the next question.
  await takeKept();
  const since = Date.now();
  try {
    return firstAsset(await launch());
  } catch (error) {
    // Where there is no room for a whole video, half a copy fills the phone.
    const half = findTaken(since);
    if (half) localFiles.removeCopy(half.uri);
    throw error;
  }
}

/** The phone's own library and camera. Both answer null when the user took nothing. */
export const mediaPicker = {
  openLibrary: ({mediaTypes, ...options}: LibraryOptions) =>
    open(() =>
      launchImageLibraryAsync({
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        // Without a conversion, which takes minutes for a long video.
        preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Current,
        ...options,
        mediaTypes: mediaTypesOf[mediaTypes],
      }),
    ),
  openCamera: ({kind, longestVideo}: CameraOptions) =>
    open(() =>
      launchCameraAsync({
        mediaTypes: kind === 'image' ? ['images'] : ['videos'],
        presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
        videoMaxDuration: longestVideo,
        videoQuality: UIImagePickerControllerQualityType.Medium,
      }),
    ),
  /** What was chosen or taken while Android ended the app, after `since`, in milliseconds. It is given once. */
  getPendingResult: async (since: number) => (await takeKept()) ?? findTaken(since),
};
