import {AppEnv} from '@/core/env';
import {isLocalFile} from '@/shared/media/isLocalFile';

export const isVideoUrlSupportedForChromeCast = (url: string) =>
  AppEnv.isDevelopment || url.includes('.mp4') || url.includes('.webm');

/** Whether a television can fetch and play the video. */
export const getIsMediaSupportedByChromecast = (url: string) =>
  !isLocalFile(url) && isVideoUrlSupportedForChromeCast(url);
