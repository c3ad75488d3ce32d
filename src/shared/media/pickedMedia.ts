/*
 * Describes media picked on the phone before its upload, and the size and length limits for
 * coaches and clients.
 */
import type {MediaAsset} from '@/platform/mediaPicker.types';

/** A photo, video or recording that hasn't been uploaded yet. */
export interface PickedMedia extends Partial<Omit<MediaAsset, 'uri' | 'type'>> {
  /** Local URL. */
  uri: string;
  type: 'image' | 'video' | 'audio';
  previewUrl: string;
}

/**
 * The local file serves as its own preview.
 */
export const toPickedMedia = (asset: MediaAsset): PickedMedia => ({...asset, previewUrl: asset.uri});

interface Limits {
  maxFileBytes: number;
  maxFileSizeText: string;
  maxVideoSeconds: number;
}

/**
 * `maxFileSizeText` is the wording of `maxFileBytes`, so change them together: 200 * 1024 ** 2 is
 * 209,715,200 bytes, or "200 MB".
 */
const coachLimits: Limits = {maxFileBytes: 5 * 1024 ** 3, maxFileSizeText: '5 GB', maxVideoSeconds: 300};
const clientLimits: Limits = {maxFileBytes: 200 * 1024 ** 2, maxFileSizeText: '200 MB', maxVideoSeconds: 60};

export const getMediaLimits = (isCoach: boolean) => (isCoach ? coachLimits : clientLimits);
