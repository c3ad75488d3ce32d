/*
 * Shows a text in a bordered box, coloured by one of two token sets. Box props are spread last, so
 * a caller can change the spacing and box colours, while the text colour depends on the variant
 * alone.
 */
import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';

/**
 * `children` is left out because the content comes from `text`.
 */
interface ChipProps extends Omit<StackProps, 'children'> {
  text?: string;
  colorVariant?: 'light' | 'dark';
}

const variantStyles = {
  light: {background: '$surfacePrimary', border: '$borderPrimary', label: '$textPrimary'},
  dark: {background: '$surfaceOverlay', border: '$textInvertTertiary', label: '$textInvertPrimary'},
} as const;

/** A small, non-interactive label. */
export function Chip({text, colorVariant = 'light', ...box}: ChipProps) {
  const variantStyle = variantStyles[colorVariant];
  return (
    <Stack
      alignItems="center"
      px="$12"
      py="$4"
      borderRadius="$4"
      borderWidth={1}
      backgroundColor={variantStyle.background}
      borderColor={variantStyle.border}
      {...box}
    >
      <Text variant="caption2" color={variantStyle.label}>
        {text}
      </Text>
    </Stack>
  );
}
