import type {ImagePickerOptions} from 'expo-image-picker';

export type MediaTypes = 'images' | 'videos' | 'all';

/** A picture or video as the phone's library or camera hands it over. */
export interface MediaAsset {
  /** The local address. */
  uri: string;
  type: 'image' | 'video';
  fileName?: string | null;
  width?: number;
  height?: number;
  /** In milliseconds. */
  duration?: number | null;
  /** In bytes. */
  fileSize?: number;
  mimeType?: string;
}

export interface LibraryOptions extends Omit<ImagePickerOptions, 'mediaTypes' | 'allowsMultipleSelection'> {
  mediaTypes: MediaTypes;
}

export interface CameraOptions {
  kind: 'image' | 'video';
  /** In seconds. */
  longestVideo: number;
}
