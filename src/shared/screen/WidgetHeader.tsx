import type {ReactNode} from 'react';

import {BrokenNotice, ErrorBoundary} from '@/shared/errors';
import {Text, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {getScaledFlexWrap} from '@/ui/text/textScale';

interface WidgetHeaderProps extends StackProps {
  header: string;
  rightElement?: ReactNode;
  headerContainerProps?: StackProps;
}

/** A widget with its title. If the widget fails to render, the others aren't affected. */
export function WidgetHeader({header, rightElement, headerContainerProps, children, ...props}: WidgetHeaderProps) {
  return (
    <YStack gap="$8" {...props}>
      <XStack
        minHeight={32}
        alignSelf="stretch"
        ai="center"
        jc="flex-end"
        columnGap="$8"
        // With large text, the title and the button may each need a line.
        flexWrap={getScaledFlexWrap()}
        {...headerContainerProps}
      >
        <Text variant="title2" numberOfLines={2} fg={1} fs={1} accessibilityRole="header">
          {header}
        </Text>
        {rightElement}
      </XStack>
      <ErrorBoundary autoRetry fallback={(retry, id) => <BrokenNotice exceptionId={id} onRetry={retry} />}>
        {children}
      </ErrorBoundary>
    </YStack>
  );
}
