/*
 * Draws a screen's title as a header for screen readers, and caps its growth with the system font
 * size.
 */
import {useWindowDimensions} from 'react-native';

import {LegacyText} from '@/ui/legacy';

export function BrandHeading({children}: {children: string}) {
  // Exactly 360 keeps the `h2` size.
  const isNarrow = useWindowDimensions().width < 360;
  return (
    <LegacyText
      variant="h2"
      // Keeps the Danish "adgangskode?" on one line.
      {...(isNarrow && {fontSize: 36, lineHeight: 48})}
      maxFontSizeMultiplier={1.15}
      fontWeight="$regular"
      color="vexiaCvi.textPrimary"
      accessibilityRole="header"
    >
      {children}
    </LegacyText>
  );
}
