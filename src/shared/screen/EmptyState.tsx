/*
 * Centres an illustration above a headline and an optional subtitle, filling the space that its
 * parent leaves free.
 */
import {Text, YStack} from '@/ui';
import {Illustration, type IllustrationName} from '@/ui/illustrations/Illustration';

interface EmptyStateProps {
  illustration: IllustrationName;
  headline: string;
  /**
   * An empty string counts as absent. It is converted to a boolean first, because React Native
   * can't render a bare string outside a text element.
   */
  subtitle?: string;
}

/** For empty lists, and for the end of a flow. */
export function EmptyState({illustration, headline, subtitle}: EmptyStateProps) {
  return (
    <YStack f={1} ai="center" jc="center" mx="$32" gap="$24">
      <Illustration name={illustration} />
      <YStack ai="center" gap="$4">
        <Text variant="headline" ta="center">
          {headline}
        </Text>
        {Boolean(subtitle) && (
          <Text variant="subtitle1" color="$textSecondary" ta="center" mx="$20">
            {subtitle}
          </Text>
        )}
      </YStack>
    </YStack>
  );
}
