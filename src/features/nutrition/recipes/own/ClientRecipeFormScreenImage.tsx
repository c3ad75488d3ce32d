import {type PickedMedia, useMediaPicker} from '@/shared/media';
import {MediaUpload} from '@/ui';

interface ClientRecipeFormScreenImageProps {
  imageSource?: string;
  disabled: boolean;
  onSelect: (media: PickedMedia) => void;
}

/** The recipe's photo, and the way to another one. */
export function ClientRecipeFormScreenImage({imageSource, disabled, onSelect}: ClientRecipeFormScreenImageProps) {
  const {openMediaPicker, isPickingMedia} = useMediaPicker({onSelect, allowedMediaTypes: 'images'});
  return (
    <MediaUpload
      description="Recipe photo"
      imageSrc={imageSource}
      disabled={disabled || isPickingMedia}
      onPress={() => void openMediaPicker()}
    />
  );
}
