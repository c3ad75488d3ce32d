/*
 * Shows the attachment of a post that is being written, with a button to remove it, which is
 * disabled while the parent is busy. The size is passed on only if both dimensions are known and
 * not zero.
 */
import {useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import type {PickedMedia} from '@/shared/media';
import {IconButton, Stack} from '@/ui';

import {GroupPostMedia, POST_MEDIA_MAX_HEIGHT} from '../post-card';

/**
 * Taken off the window width: a window of 390 leaves 358 for the media.
 */
const MARGINS = 32;
/** Including its margins. */
const BUTTON_HEIGHT = 56;

interface SelectedMediaProps {
  media: PickedMedia;
  isBusy: boolean;
  onRemove: () => void;
}

export function SelectedMedia({media: {type, uri, width, height}, isBusy, onRemove}: SelectedMediaProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The audio player keeps the button in the layout, at its right end. Pictures and videos have it
  // over their top right corner, where it adds no height, so the box sets a minimum.
  const isSound = type === 'audio';
  return (
    <Stack
      // A panorama can be lower than the delete button.
      minHeight={BUTTON_HEIGHT}
      maxHeight={POST_MEDIA_MAX_HEIGHT}
      jc="center"
      overflow="hidden"
      borderRadius="$12"
      bg="$surfaceTertiary"
    >
      <GroupPostMedia
        type={type}
        uri={uri}
        size={width && height ? {width, height} : undefined}
        width={WINDOW_WIDTH - MARGINS}
        isComment
      />
      <Stack {...(isSound ? {alignSelf: 'flex-end', p: '$8'} : {position: 'absolute', top: 8, right: 8})}>
        <IconButton
          icon="TrashIcon"
          variant="contained"
          aria-label={t('delete')}
          disabled={isBusy}
          onPress={onRemove}
        />
      </Stack>
    </Stack>
  );
}
