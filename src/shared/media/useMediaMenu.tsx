import {useState} from 'react';

import {MediaSelectionMenu} from './MediaSelectionMenu';
import {useCamera} from './useCamera';
import {useMediaPicker} from './useMediaPicker';

interface MediaMenuOptions extends Omit<Parameters<typeof useMediaPicker>[0], 'onStart' | 'onEnd'> {
  /** Offers the camera for videos, too. */
  canRecord?: boolean;
}

/**
 * Lets people choose a picture or a video, from the phone's library or with its camera: draw `menu` beside the button that calls
 * `openMenu`. `isPicking` while the library or the camera is open.
 */
export function useMediaMenu({canRecord = false, ...options}: MediaMenuOptions) {
  const [isOpen, setIsOpen] = useState(false);
  const closeMenu = () => setIsOpen(false);
  const {onSelect, field} = options;
  const {openMediaPicker, isPickingMedia} = useMediaPicker({...options, onStart: closeMenu});
  const {openPhotoCamera, openVideoCamera, isCameraOpen} = useCamera({onSelect, field, onStart: closeMenu});
  return {
    openMenu: () => setIsOpen(true),
    /** Past the menu. */
    openMediaPicker,
    isPicking: isPickingMedia || isCameraOpen,
    menu: (
      <MediaSelectionMenu
        isOpen={isOpen}
        onOpenGallery={() => void openMediaPicker()}
        onOpenPhotoCamera={() => void openPhotoCamera()}
        onOpenVideoCamera={canRecord ? () => void openVideoCamera() : undefined}
        onCloseMenu={closeMenu}
      />
    ),
  };
}
