import {type Words} from '@/ui';
import {LegacyText, vexiaLegacyKitTheme} from '@/ui/legacy';

interface RatingCardLabelProps {
  isRequired?: boolean;
  children: Words;
}

export const RatingCardLabel = ({isRequired = false, children}: RatingCardLabelProps) => (
  <LegacyText fontSize={vexiaLegacyKitTheme.fontSizes.xl} lineHeight={28} fontWeight="$bold" textAlign="center">
    {children}
    {isRequired && <LegacyText color="error.600"> *</LegacyText>}
  </LegacyText>
);
