/*
 * Displays a recipe's photo and lets the user pick another one. It keeps no photo itself: the pick
 * goes to `onSelect`, and the parent has to return it as `imageSource` for it to appear. While a
 * picker is open, the upload is disabled, so a second one can't be started.
 */
import {useMobileTranslation} from '@/i18n';
import {type PickedMedia, useMediaPicker} from '@/shared/media';
import {MediaUpload} from '@/ui';

interface ClientRecipeFormScreenImageProps {
  /** Passed to `useMediaPicker`. */
  field: string;
  imageSource?: string;
  disabled: boolean;
  onSelect: (media: PickedMedia) => void;
}

export function ClientRecipeFormScreenImage({
  field,
  imageSource,
  disabled,
  onSelect,
}: ClientRecipeFormScreenImageProps) {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const {openMediaPicker, isPickingMedia} = useMediaPicker({onSelect, allowedMediaTypes: 'images', field});
  return (
    <MediaUpload
      description={t('photo')}
      imageSrc={imageSource}
      disabled={disabled || isPickingMedia}
      onPress={() => void openMediaPicker()}
    />
  );
}
