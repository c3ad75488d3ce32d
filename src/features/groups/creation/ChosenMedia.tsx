/*
 * Previews the picked media at the page's width, with a delete button that is disabled while the
 * parent is busy. The shape is passed on only if both width and height are known and not zero.
 */
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {useMobileTranslation} from '@/i18n';
import type {PickedMedia} from '@/shared/media';
import {IconButton, Stack} from '@/ui';

import {GroupPostMedia, POST_MEDIA_MAX_HEIGHT} from '../post-card';

/** The page's margins. */
const MARGINS = 32;
/** With its own margins. */
const BUTTON_HEIGHT = 56;

interface ChosenMediaProps {
  media: PickedMedia;
  isBusy: boolean;
  onRemove: () => void;
}

/** What the post will show, with a button that takes it away. */
export function ChosenMedia({media: {type, uri, width, height}, isBusy, onRemove}: ChosenMediaProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Audio keeps the button in the layout, at the right end below the player. For pictures and
  // videos it lies over the top right corner and takes no space, which is why the box needs a
  // minimum height.
  const isSound = type === 'audio';
  return (
    <Stack
      // A panorama is lower than the button.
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
        shape={width && height ? {width, height} : undefined}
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
