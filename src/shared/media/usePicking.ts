import {useState} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {localFiles} from '@/platform/localFiles';
import type {MediaAsset, MediaTypes} from '@/platform/mediaPicker.types';
import {Toast} from '@/ui';

import {getMediaLimits, type PickedMedia, toPickedMedia} from './pickedMedia';

export interface PickingOptions {
  onSelect: (media: PickedMedia) => void;
  onStart?: () => void;
  /** However it ended. */
  onEnd?: () => void;
  allowedMediaTypes?: MediaTypes;
}

/** Takes what the library or the camera gives, or says why it can't be taken. */
export function usePicking({onSelect, onStart, onEnd, allowedMediaTypes = 'all'}: PickingOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {t: tConversation} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {largestFile, largestFileText} = getMediaLimits(useUser().isCoach);
  const [isPicking, setIsPicking] = useState(false);

  /** Why it can't be taken; nothing when it can. */
  const findObstacle = async ({type, uri}: MediaAsset) => {
    // Some libraries offer videos whatever they were asked for.
    if (type === 'video' && allowedMediaTypes === 'images') return tConversation('video_attachments_not_supported');
    const size = await localFiles.getSize(uri);
    return size !== null && size > largestFile ? t('file_size_limit_exceeded', {size: largestFileText}) : null;
  };

  const receive = async (pick: () => Promise<MediaAsset | null>) => {
    setIsPicking(true);
    onStart?.();
    try {
      const asset = await pick();
      if (!asset) return;
      const obstacle = await findObstacle(asset);
      if (obstacle) {
        Toast.show({title: obstacle, status: 'error'});
        // It may take up gigabytes.
        localFiles.removeCopy(asset.uri);
      } else onSelect(toPickedMedia(asset));
    } catch (error) {
      crashReports.captureException(error);
      console.error(error);
      Toast.show({title: t('file_unreadable'), status: 'error'});
    } finally {
      setIsPicking(false);
      onEnd?.();
    }
  };

  return {receive, isPicking};
}
