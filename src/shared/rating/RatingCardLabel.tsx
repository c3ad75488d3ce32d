/*
 * Shows the bold, centred heading of a rating card, with the asterisk for required ratings nested
 * in the same text so that it wraps with the label.
 */
import {type TextContent} from '@/ui';
import {LegacyText, vexiaLegacyKitTheme} from '@/ui/legacy';

interface RatingCardLabelProps {
  isRequired?: boolean;
  children: TextContent;
}

export const RatingCardLabel = ({isRequired = false, children}: RatingCardLabelProps) => (
  <LegacyText fontSize={vexiaLegacyKitTheme.fontSizes.xl} lineHeight={28} fontWeight="$bold" textAlign="center">
    {children}
    {isRequired && <LegacyText color="error.600"> *</LegacyText>}
  </LegacyText>
);
