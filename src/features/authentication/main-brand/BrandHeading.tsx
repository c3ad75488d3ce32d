import {LegacyText} from '@/ui/legacy';

export const BrandHeading = ({children}: {children: string}) => (
  <LegacyText variant="h2" fontWeight="$regular" color="vexiaCvi.textPrimary" accessibilityRole="header">
    {children}
  </LegacyText>
);
