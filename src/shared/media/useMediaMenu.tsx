import {useState} from 'react';

import {MediaSelectionMenu} from './MediaSelectionMenu';
import {useCamera} from './useCamera';
import {useMediaPicker} from './useMediaPicker';

interface MediaMenuOptions extends Omit<Parameters<typeof useMediaPicker>[0], 'onStart' | 'onEnd'> {
  canRecord?: boolean;
}

/** Lets the user choose or take a photo or video. Render `menu` and call `openMenu` to open it. */
export function useMediaMenu({canRecord = false, ...options}: MediaMenuOptions) {
  const [isOpen, setIsOpen] = useState(false);
  const closeMenu = () => setIsOpen(false);
  const {onSelect, field} = options;
  const {openMediaPicker, isPickingMedia} = useMediaPicker({...options, onStart: closeMenu});
  const {openPhotoCamera, openVideoCamera, isCameraOpen} = useCamera({onSelect, field, onStart: closeMenu});
  return {
    openMenu: () => setIsOpen(true),
    /** Opens the gallery directly, without the menu. */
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
