import {useState} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {localFiles} from '@/platform/localFiles';
import {mediaPicker} from '@/platform/mediaPicker';
import type {LibraryOptions, MediaAsset, MediaTypes} from '@/platform/mediaPicker.types';
import {Toast} from '@/ui';

import {pickFor, useInterruptedPick} from './interruptedPick';
import {getMediaLimits, type PickedMedia, toPickedMedia} from './pickedMedia';

interface MediaPickerOptions {
  onSelect: (media: PickedMedia) => void;
  onStart?: () => void;
  /** However it ended. */
  onEnd?: () => void;
  allowedMediaTypes?: MediaTypes;
  /** Laid over the settings that every pick has, for a square picture say. */
  options?: Partial<LibraryOptions>;
  /**
   * Names the field by the key of the draft that keeps its picture: what was chosen or taken while the phone ended the app comes to
   * it when it is there again.
   */
  field?: string;
}

/** Picks a picture or a video from the phone's library. */
export function useMediaPicker({
  onSelect,
  onStart,
  onEnd,
  allowedMediaTypes = 'all',
  options,
  field,
}: MediaPickerOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {t: tConversation} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {largestFile, largestFileText} = getMediaLimits(useUser().isCoach);
  const [isPickingMedia, setIsPickingMedia] = useState(false);

  /** Why it can't be taken; nothing when it can. */
  const findObstacle = async ({type, uri}: MediaAsset) => {
    // Some libraries offer videos whatever they were asked for.
    if (type === 'video' && allowedMediaTypes === 'images') return tConversation('video_attachments_not_supported');
    const size = await localFiles.getSize(uri);
    return size !== null && size > largestFile ? t('file_size_limit_exceeded', {size: largestFileText}) : null;
  };

  const receive = async (pick: () => Promise<MediaAsset | null>) => {
    setIsPickingMedia(true);
    onStart?.();
    try {
      const asset = await pick();
      if (!asset) return;
      const obstacle = await findObstacle(asset);
      if (obstacle) Toast.show({title: obstacle, status: 'error'});
      else onSelect(toPickedMedia(asset));
    } catch (error) {
      crashReports.captureException(error);
      console.error(error);
    } finally {
      setIsPickingMedia(false);
      onEnd?.();
    }
  };

  useInterruptedPick(field, take => void receive(take));

  const openMediaPicker = () =>
    receive(() =>
      pickFor(field, () => mediaPicker.openLibrary({quality: 0.2, mediaTypes: allowedMediaTypes, ...options})),
    );

  return {openMediaPicker, isPickingMedia};
}
