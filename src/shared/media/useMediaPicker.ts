import {mediaPicker} from '@/platform/mediaPicker';
import type {LibraryOptions} from '@/platform/mediaPicker.types';

import {pickWithRecovery, useInterruptedPick} from './pendingPick';
import {type PickingOptions, usePicking} from './usePicking';

interface MediaPickerOptions extends PickingOptions {
  /** Laid over the settings that every pick has, for a square picture say. */
  options?: Partial<LibraryOptions>;
  /**
   * Names the field by the key of the draft that keeps its picture: what was chosen or taken while the phone ended the app comes to
   * it when it is there again.
   */
  field?: string;
}

/** Picks a picture or a video from the phone's library. */
export function useMediaPicker({options, field, ...picking}: MediaPickerOptions) {
  const {receive, isPicking} = usePicking(picking);
  useInterruptedPick(field, take => void receive(take));

  const openMediaPicker = () =>
    receive(() =>
      pickWithRecovery(field, () =>
        mediaPicker.openLibrary({quality: 0.2, mediaTypes: picking.allowedMediaTypes ?? 'all', ...options}),
      ),
    );

  return {openMediaPicker, isPickingMedia: isPicking};
}
