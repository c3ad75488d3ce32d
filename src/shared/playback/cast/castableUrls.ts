/*
 * Decides from the URL and the environment whether a video can be cast. Local files never can.
 */
import {AppEnv} from '@/core/env';
import {isLocalFile} from '@/shared/media/isLocalFile';

export const isVideoUrlSupportedForChromeCast = (url: string) =>
  AppEnv.isDevelopment || url.includes('.mp4') || url.includes('.webm');

export const getIsMediaSupportedByChromecast = (url: string) =>
  !isLocalFile(url) && isVideoUrlSupportedForChromeCast(url);
