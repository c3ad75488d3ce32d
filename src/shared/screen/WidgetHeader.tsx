import type {ReactNode} from 'react';

import {BrokenNotice, ErrorBoundary} from '@/shared/errors';
import {Text, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

interface WidgetHeaderProps extends StackProps {
  header: string;
  /** At the end of the title's row. */
  rightElement?: ReactNode;
  headerContainerProps?: StackProps;
}

/** A widget with its title. When the widget fails, it fails alone. */
export function WidgetHeader({header, rightElement, headerContainerProps, children, ...props}: WidgetHeaderProps) {
  return (
    <YStack gap="$8" {...props}>
      <XStack minHeight={32} alignSelf="stretch" ai="center" jc="space-between" gap="$8" {...headerContainerProps}>
        <Text variant="title2" numberOfLines={2} fs={1} accessibilityRole="header">
          {header}
        </Text>
        {rightElement}
      </XStack>
      <ErrorBoundary heals fallback={(retry, id) => <BrokenNotice exceptionId={id} onRetry={retry} />}>
        {children}
      </ErrorBoundary>
    </YStack>
  );
}
