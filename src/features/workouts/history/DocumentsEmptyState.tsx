/*
 * Fills the screen with a centred picture, title and description. The shoes illustration appears
 * if no icon is passed. Null leaves the picture out, because the default only replaces undefined.
 */
import type {ReactNode} from 'react';

import {rem} from '@/shared/screen';
import {Text, YStack} from '@/ui';
import {Illustration} from '@/ui/illustrations/Illustration';

interface DocumentsEmptyStateProps {
  title: string;
  desc: string;
  icon?: ReactNode;
}

export const DocumentsEmptyState = ({
  title,
  desc,
  icon = <Illustration name="ShoesIllustration" />,
}: DocumentsEmptyStateProps) => (
  <YStack f={1} ai="center" pt={rem(90)} gap="$8" bg="$surfacePrimary">
    {icon}
    <Text variant="title2" ta="center">
      {title}
    </Text>
    <Text variant="body2" color="$textSecondary" ta="center" maxWidth={240}>
      {desc}
    </Text>
  </YStack>
);
