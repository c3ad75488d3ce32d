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
  /** Called on success, cancel and failure. */
  onEnd?: () => void;
  allowedMediaTypes?: MediaTypes;
}

/** Validates the picked file and passes it to `onSelect`, or shows an error. */
export function usePicking({onSelect, onStart, onEnd, allowedMediaTypes = 'all'}: PickingOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {t: tConversation} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {maxFileBytes, maxFileSizeText} = getMediaLimits(useUser().isCoach);
  const [isPicking, setIsPicking] = useState(false);

  /** Returns an error message, or null if the file is valid. */
  const validate = async ({type, uri}: MediaAsset) => {
    // Some galleries offer videos even if only images were requested.
    if (type === 'video' && allowedMediaTypes === 'images') return tConversation('video_attachments_not_supported');
    const size = await localFiles.getSize(uri);
    return size !== null && size > maxFileBytes ? t('file_size_limit_exceeded', {size: maxFileSizeText}) : null;
  };

  const receive = async (pick: () => Promise<MediaAsset | null>) => {
    setIsPicking(true);
    onStart?.();
    try {
      const asset = await pick();
      if (!asset) return;
      const errorMessage = await validate(asset);
      if (errorMessage) {
        Toast.show({title: errorMessage, status: 'error'});
        // The copy can take up gigabytes.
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
