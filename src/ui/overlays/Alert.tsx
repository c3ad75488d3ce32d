import type {ReactNode} from 'react';

import {Card, type CardProps} from '../display/Card';
import {Icon, type IconProps} from '../icons/Icon';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';

export type AlertVariant = 'success' | 'error' | 'warning' | 'info';

interface AlertProps extends Omit<CardProps, 'children'> {
  variant?: AlertVariant;
  text: ReactNode;
  maxLines?: number;
  action?: {label: ReactNode; onPress: () => void};
}

const looks = {
  success: {background: '$alertBackgroundSuccess', icon: 'StatusSuccessIcon', action: '$textSuccess'},
  error: {background: '$alertBackgroundError', icon: 'StatusErrorIcon', action: '$textError'},
  warning: {background: '$alertBackgroundWarning', icon: 'StatusWarningIcon', action: '$textWarning'},
  info: {background: '$alertBackgroundInfo', icon: 'StatusInfoIcon', action: '$textInfo'},
} as const satisfies Record<AlertVariant, {icon: IconProps['name']} & Record<string, string>>;

/** A notice inside a screen, with its status' icon and colour and at most one action. */
export function Alert({variant = 'info', text, maxLines, action, ...props}: AlertProps) {
  const look = looks[variant];
  return (
    <Card
      flexDirection="row"
      alignItems="center"
      gap="$12"
      maxWidth="100%"
      backgroundColor={look.background}
      {...props}
    >
      <Stack flexShrink={0}>
        <Icon name={look.icon} />
      </Stack>
      {/* An action that would leave the message too little room goes below it. */}
      <XStack flex={1} flexWrap="wrap" alignItems="center" columnGap="$12" rowGap="$4">
        {typeof text === 'string' ? (
          // Narrower than its longest word: the number of a report breaks where the line ends.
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
              <Text variant="button2" fontWeight="$semiBold" color={look.action}>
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
