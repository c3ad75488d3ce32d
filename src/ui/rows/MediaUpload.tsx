/*
 * Shows a box of fixed height with the selected image, or an upload icon while there is none, and
 * an optional description below.
 */
import {Image} from '../display/Image';
import {Icon} from '../icons/Icon';
import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';

interface MediaUploadProps extends Omit<StackProps, 'children'> {
  imageSrc?: string;
  description?: string;
}

/** An upload button that shows the selected image. The caller opens the picker. */
export function MediaUpload({imageSrc, description, ...column}: MediaUploadProps) {
  // The button role depends on `onPress`, so a box that can't be pressed isn't announced as a
  // button. Empty strings count as missing: the icon appears instead of the image, and no text
  // element is created for the description.
  return (
    <Stack accessibilityRole={column.onPress ? 'button' : undefined} gap="$8" {...column}>
      <Stack
        height={140}
        borderRadius="$12"
        borderWidth={1}
        borderColor="$borderPrimary"
        backgroundColor="$surfaceSecondary"
        alignItems="center"
        justifyContent="center"
      >
        {imageSrc ? (
          <Image source={{uri: imageSrc}} recyclingKey={imageSrc} width="100%" height="100%" borderRadius="$12" />
        ) : (
          <Icon name="UploadIcon" size="$24" />
        )}
      </Stack>
      {description ? (
        <Text variant="subtitle2Bold" textAlign="center">
          {description}
        </Text>
      ) : null}
    </Stack>
  );
}
