import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';

interface ChipProps extends Omit<StackProps, 'children'> {
  text?: string;
  colorVariant?: 'light' | 'dark';
}

const looks = {
  light: {background: '$surfacePrimary', border: '$borderPrimary', label: '$textPrimary'},
  dark: {background: '$surfaceOverlay', border: '$textInvertTertiary', label: '$textInvertPrimary'},
} as const;

/** A small label that takes no presses. */
export function Chip({text, colorVariant = 'light', ...box}: ChipProps) {
  const look = looks[colorVariant];
  return (
    <Stack
      alignItems="center"
      px="$12"
      py="$4"
      borderRadius="$4"
      borderWidth={1}
      backgroundColor={look.background}
      borderColor={look.border}
      {...box}
    >
      <Text variant="caption2" color={look.label}>
        {text}
      </Text>
    </Stack>
  );
}
