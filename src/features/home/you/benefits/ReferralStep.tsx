/*
 * Draws one numbered row of an explanation, with the number formatted for the locale. Its font
 * scaling is capped at 1.3 because the circle around it has a fixed size of 30.
 */
import {formatLocaleNumber} from '@/i18n';
import {Circle, ListItem, Text} from '@/ui';

interface ReferralStepProps {
  step: number;
  title: string;
  subtitle: string;
}

/** One of the things that happen when a client brings a friend. */
export const ReferralStep = ({step, title, subtitle}: ReferralStepProps) => (
  <ListItem
    px={0}
    size="fit"
    showDivider={false}
    startComponent={
      <Circle size={30} bg="$surfaceTertiary" alignSelf="flex-start">
        <Text variant="subtitle1Bold" maxFontSizeMultiplier={1.3}>
          {formatLocaleNumber(step)}
        </Text>
      </Circle>
    }
    title={title}
    subtitle={
      <Text variant="body2" color="$textSecondary">
        {subtitle}
      </Text>
    }
  />
);
