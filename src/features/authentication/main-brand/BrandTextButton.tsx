/*
 * Draws a centred, button-like text for secondary actions, such as a forgotten password. While
 * `disabled`, it is dimmed to 0.4 and the flag is passed on to the `Stack`.
 */
import {Stack} from '@/ui';
import {SmallButtonText, themeColors} from '@/ui/legacy';

interface BrandTextButtonProps {
  disabled?: boolean;
  onPress: () => void;
  text: string;
}

export const BrandTextButton = ({disabled = false, onPress, text}: BrandTextButtonProps) => (
  <Stack
    accessibilityRole="button"
    alignSelf="center"
    p="$12"
    opacity={disabled ? 0.4 : 1}
    pressStyle={{opacity: 0.6}}
    disabled={disabled}
    onPress={onPress}
  >
    <SmallButtonText textColor={themeColors.vexiaCvi.textPrimary}>{text}</SmallButtonText>
  </Stack>
);
