import {type ReactNode, useState} from 'react';

import {type Words, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

/** Of an error's text */
const LINE_HEIGHT = 20;

interface BrandFieldProps {
  label: string;
  /** What is wrong with it. */
  error?: Words;
  /** A button follows. It keeps its place for an error of one line, which has its room there before it comes. */
  isLast?: boolean;
  children: ReactNode;
}

/**
 * A field of the main brand's signed-out screens: its label above, what is wrong below. A second press must find the button
 * where the first one did, so an error that has made room for itself leaves it when it goes.
 */
export function BrandField({label, error, isLast = false, children}: BrandFieldProps) {
  const [errorHeight, setErrorHeight] = useState(isLast ? LINE_HEIGHT : 0);
  return (
    <YStack gap="$8" mb={isLast ? -8 : undefined}>
      <LegacyText variant="subtitle2" color="vexiaCvi.textPrimary">
        {label}
      </LegacyText>
      {children}
      {(Boolean(error) || errorHeight > 0) && (
        <YStack
          minHeight={errorHeight}
          onLayout={({nativeEvent}) => setErrorHeight(Math.max(errorHeight, nativeEvent.layout.height))}
        >
          {Boolean(error) && (
            <LegacyText variant="body2" color="error.700" accessibilityLiveRegion="polite">
              {error}
            </LegacyText>
          )}
        </YStack>
      )}
    </YStack>
  );
}
