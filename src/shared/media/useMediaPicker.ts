import {mediaPicker} from '@/platform/mediaPicker';
import type {LibraryOptions} from '@/platform/mediaPicker.types';

import {pickWithRecovery, useRecoveredPick} from './pendingPick';
import {type PickingOptions, usePicking} from './usePicking';

interface MediaPickerOptions extends PickingOptions {
  /** Overrides the default options, for example to crop to a square. */
  options?: Partial<LibraryOptions>;
  /**
   * Key of the draft that the photo belongs to. If the system kills the app while the gallery or camera is open, the
   * photo is recovered when a field with this key is mounted.
   */
  field?: string;
}

export function useMediaPicker({options, field, ...picking}: MediaPickerOptions) {
  const {receive, isPicking} = usePicking(picking);
  useRecoveredPick(field, getResult => void receive(getResult));

  const openMediaPicker = () =>
    receive(() =>
      pickWithRecovery(field, () =>
        mediaPicker.openLibrary({quality: 0.2, mediaTypes: picking.allowedMediaTypes ?? 'all', ...options}),
      ),
    );

  return {openMediaPicker, isPickingMedia: isPicking};
}
