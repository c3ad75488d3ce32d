/*
 * Renders a card with a status icon, a message and an optional pressable action. The variant picks
 * one entry of a table that supplies the background, the icon and the action's colour together.
 * Strings get text styling here, while other nodes are rendered as they are, so the caller styles
 * them.
 */
import type {ReactNode} from 'react';

import {Card, type CardProps} from '../display/Card';
import {Icon, type IconProps} from '../icons/Icon';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';

export type AlertVariant = 'success' | 'error' | 'warning' | 'info';

interface AlertProps extends Omit<CardProps, 'children'> {
  variant?: AlertVariant;
  text: ReactNode;
  /**
   * Has an effect only when `text` is a string.
   */
  maxLines?: number;
  action?: {label: ReactNode; onPress: () => void};
}

/**
 * The `satisfies` check makes a variant without an entry, or an unknown icon name, a type error,
 * while `as const` keeps the literal token names for the style props.
 */
const variantStyles = {
  success: {background: '$alertBackgroundSuccess', icon: 'StatusSuccessIcon', action: '$textSuccess'},
  error: {background: '$alertBackgroundError', icon: 'StatusErrorIcon', action: '$textError'},
  warning: {background: '$alertBackgroundWarning', icon: 'StatusWarningIcon', action: '$textWarning'},
  info: {background: '$alertBackgroundInfo', icon: 'StatusInfoIcon', action: '$textInfo'},
} as const satisfies Record<AlertVariant, {icon: IconProps['name']} & Record<string, string>>;

/** A notice with an icon, a colour for its status and an optional action. */
export function Alert({variant = 'info', text, maxLines, action, ...props}: AlertProps) {
  const variantStyle = variantStyles[variant];
  // Card props come after the variant's background, so a caller can override it. With an action, a
  // string message claims at least 60% of the row: of 300 points that is 180, and after the gap of
  // 12 an action wider than 108 wraps below, where the automatic margin keeps it at the right.
  return (
    <Card
      flexDirection="row"
      alignItems="center"
      gap="$12"
      maxWidth="100%"
      backgroundColor={variantStyle.background}
      {...props}
    >
      <Stack flexShrink={0}>
        <Icon name={variantStyle.icon} />
      </Stack>
      {/* The action moves below a message that needs the space. */}
      <XStack flex={1} flexWrap="wrap" alignItems="center" columnGap="$12" rowGap="$4">
        {typeof text === 'string' ? (
          // `minWidth` lets long words, such as report numbers, break at the end of the line.
          <Text flexGrow={1} flexShrink={1} flexBasis={0} minWidth={action ? '60%' : 0} numberOfLines={maxLines}>
            {text}
          </Text>
        ) : (
          text
        )}
        {action && (
          <Stack
            accessibilityRole="button"
            ml="auto"
            hitSlop={12}
            pressStyle={{opacity: 0.7}}
            onPress={() => action.onPress()}
          >
            {typeof action.label === 'string' ? (
              <Text variant="button2" fontWeight="$semiBold" color={variantStyle.action}>
                {action.label}
              </Text>
            ) : (
              action.label
            )}
          </Stack>
        )}
      </XStack>
    </Card>
  );
}
