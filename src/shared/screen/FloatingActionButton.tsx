/*
 * Draws a round button with a plus icon, placed over the bottom right corner of its parent. It is
 * positioned absolutely, so it takes no room in the layout and can cover content beneath it.
 */
import {useMobileTranslation} from '@/i18n';
import {Icon, Stack} from '@/ui';
import type {IconProps} from '@/ui/icons/Icon';
import type {StackProps} from '@/ui/layout/Stack';

/**
 * These props are applied last, so a caller can move the button or replace its label. A new size
 * needs a matching `borderRadius`: 24 is half of 48.
 */
interface FloatingActionButtonProps extends Omit<StackProps, 'children'> {
  onPress: () => void;
  iconColor?: IconProps['color'];
}

export function FloatingActionButton({iconColor = '$white', ...props}: FloatingActionButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <Stack
      accessibilityRole="button"
      aria-label={t('add')}
      position="absolute"
      bottom={16}
      right={16}
      zIndex={1}
      width={48}
      height={48}
      borderRadius={24}
      ai="center"
      jc="center"
      hitSlop={8}
      boxShadow="0px 4px 12px rgba(0, 0, 0, 0.3)"
      bg="$buttonPrimary"
      pressStyle={{backgroundColor: '$buttonPrimaryPressed'}}
      {...props}
    >
      <Icon name="PlusIcon" size={36} color={iconColor} />
    </Stack>
  );
}
