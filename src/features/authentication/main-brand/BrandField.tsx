import type {ReactNode} from 'react';

import {YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

interface BrandFieldProps {
  label: string;
  /** What is wrong with it. */
  error?: ReactNode;
  children: ReactNode;
}

/** A field of the main brand's signed-out screens: its label above, what is wrong below. */
export const BrandField = ({label, error, children}: BrandFieldProps) => (
  <YStack gap="$8">
    <LegacyText variant="subtitle2" color="vexiaCvi.textPrimary">
      {label}
    </LegacyText>
    {children}
    {Boolean(error) && (
      <LegacyText variant="body2" color="error.700" accessibilityLiveRegion="polite">
        {error}
      </LegacyText>
    )}
  </YStack>
);
