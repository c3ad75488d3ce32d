/*
 * Lets the user pick a picture or video through a menu that leads to the gallery, the photo camera
 * or the video camera. The menu only starts the picking; the picked media goes from the hooks
 * straight to `onSelect`.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {MediaSelectionMenu, type PickedMedia, useCamera, useMediaPicker} from '@/shared/media';
import {Button} from '@/ui';

interface AddMediaButtonProps {
  isDisabled: boolean;
  onSelect: (media: PickedMedia) => void;
  /** The gallery or the camera is open. */
  onPickingChange: (isPicking: boolean) => void;
}

/** A picture or a video, from the gallery or the camera. */
export function AddMediaButton({isDisabled, onSelect, onPickingChange}: AddMediaButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  // Both hooks share these callbacks, so the parent hears of the gallery and the camera in the
  // same way and doesn't learn which one is open.
  const picking = {
    onSelect,
    onStart: () => {
      // The menu closes when picking starts, and the button's loading state takes over from there.
      setIsMenuOpen(false);
      onPickingChange(true);
    },
    onEnd: () => onPickingChange(false),
  };
  const {openMediaPicker, isPickingMedia} = useMediaPicker(picking);
  const {openPhotoCamera, openVideoCamera, isCameraOpen} = useCamera(picking);
  return (
    <>
      <Button
        colorVariant="secondary"
        jc="flex-start"
        startComponent={<Button.Icon name="PictureIcon" />}
        text={t('add_image_or_video')}
        disabled={isDisabled}
        loading={isPickingMedia || isCameraOpen}
        onPress={() => setIsMenuOpen(true)}
      />
      <MediaSelectionMenu
        isOpen={isMenuOpen}
        onOpenGallery={() => void openMediaPicker()}
        onOpenPhotoCamera={() => void openPhotoCamera()}
        onOpenVideoCamera={() => void openVideoCamera()}
        onCloseMenu={() => setIsMenuOpen(false)}
      />
    </>
  );
}
