/*
 * Offers the ways to add media in a bottom sheet. Pressing a row only calls its callback, so
 * whether the sheet is open is entirely the caller's decision.
 */
import {useEffect} from 'react';
import {Keyboard} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {BottomSheet, Icon, type IconName, ListItem} from '@/ui';

interface MediaSelectionMenuProps {
  isOpen: boolean;
  /**
   * The caller also has to close the menu after a choice. MediaGalleryPage does so when the picker
   * or camera reports its start.
   */
  onOpenGallery: () => void;
  onOpenPhotoCamera: () => void;
  /** Hides "Record a video" if omitted. */
  onOpenVideoCamera?: () => void;
  /**
   * Called when the sheet itself asks to close, not when a row is pressed.
   */
  onCloseMenu: () => void;
}

/** Stays open until the caller sets `isOpen` to false. */
export function MediaSelectionMenu({
  isOpen,
  onOpenGallery,
  onOpenPhotoCamera,
  onOpenVideoCamera,
  onCloseMenu,
}: MediaSelectionMenuProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Runs on opening, also when mounted open. Closing the menu leaves the keyboard alone.
  useEffect(() => {
    if (isOpen) Keyboard.dismiss();
  }, [isOpen]);
  return (
    <BottomSheet open={isOpen} onClose={onCloseMenu}>
      <Row icon="PictureIcon" title={t('open_gallery')} onPress={onOpenGallery} />
      <Row icon="CameraIcon" title={t('take_a_new_photo')} onPress={onOpenPhotoCamera} />
      {onOpenVideoCamera && <Row icon="RecordIcon" title={t('record_a_video')} onPress={onOpenVideoCamera} />}
    </BottomSheet>
  );
}

const Row = ({icon, title, onPress}: {icon: IconName; title: string; onPress: () => void}) => (
  <ListItem
    size="md"
    showDivider={false}
    startComponent={<Icon name={icon} size="$24" />}
    title={title}
    onPress={onPress}
  />
);
