/*
 * Describes what callers pass to the media picker and what they get back, independent of the
 * platform.
 */
import type {ImagePickerOptions} from 'expo-image-picker';

export type MediaTypes = 'images' | 'videos' | 'all';

export interface MediaAsset {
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

/**
 * Multiple selection is left out, because the picker returns a single asset.
 */
export interface LibraryOptions extends Omit<ImagePickerOptions, 'mediaTypes' | 'allowsMultipleSelection'> {
  mediaTypes: MediaTypes;
}

export interface CameraOptions {
  kind: 'image' | 'video';
  /** In seconds. */
  maxVideoSeconds: number;
}
