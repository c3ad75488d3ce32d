import type {MediaAsset} from '@/platform/mediaPicker.types';

/** What the user has picked, taken or recorded, on its way to an upload. */
export interface PickedMedia extends Partial<Omit<MediaAsset, 'uri' | 'type'>> {
  /** The local address. */
  uri: string;
  type: 'image' | 'video' | 'audio';
  /** What a preview shows. */
  previewUrl: string;
}

export const toPickedMedia = (asset: MediaAsset): PickedMedia => ({...asset, previewUrl: asset.uri});

interface Limits {
  /** In bytes. */
  largestFile: number;
  largestFileText: string;
  /** In seconds. */
  longestVideo: number;
}

const coachLimits: Limits = {largestFile: 5 * 1024 ** 3, largestFileText: '5 GB', longestVideo: 300};
const clientLimits: Limits = {largestFile: 200 * 1024 ** 2, largestFileText: '200 MB', longestVideo: 60};

export const getMediaLimits = (isCoach: boolean) => (isCoach ? coachLimits : clientLimits);
