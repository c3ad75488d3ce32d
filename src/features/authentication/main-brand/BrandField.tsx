import {type ReactNode, useState} from 'react';

import {type Words, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

interface BrandFieldProps {
  label: string;
  /** What is wrong with it. */
  error?: Words;
  /** The error is a line at most, and a button follows: the line stands in the gap before it. */
  hasShortError?: boolean;
  children: ReactNode;
}

/**
 * A field of the main brand's signed-out screens: its label above, what is wrong below. A second press must find the button
 * where the first one did, so an error that has made room for itself leaves it when it goes.
 */
export function BrandField({label, error, hasShortError = false, children}: BrandFieldProps) {
  const [errorHeight, setErrorHeight] = useState(0);
  const text = Boolean(error) && (
    <LegacyText variant="body2" color="error.700" accessibilityLiveRegion="polite">
      {error}
    </LegacyText>
  );
  return (
    <YStack gap="$8" mb={hasShortError ? '$8' : undefined}>
      <LegacyText variant="subtitle2" color="vexiaCvi.textPrimary">
        {label}
      </LegacyText>
      {children}
      {hasShortError && text && (
        <YStack position="absolute" top="100%" left={0} right={0} pt="$4">
          {text}
        </YStack>
      )}
      {!hasShortError && (text || errorHeight > 0) && (
        <YStack
          minHeight={errorHeight}
          onLayout={({nativeEvent}) => setErrorHeight(Math.max(errorHeight, nativeEvent.layout.height))}
        >
          {text}
        </YStack>
      )}
    </YStack>
  );
}
