/*
 * Provides the title style shared by the check-in answers, and a titled container that fills the
 * user's first name into its title.
 */
import type {ReactNode} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {Text, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import type {TextProps} from '@/ui/text/Text';

import {fillInFirstName} from '../../engine/BlockHeading';

/**
 * The props are spread last, so a caller can override the variant and the colour.
 */
export const ResponseAnswerTitle = (props: TextProps) => (
  <Text variant="subtitle2Bold" color="$textSecondary" {...props} />
);

interface CheckInPreviewResponseAnswerProps extends StackProps {
  title?: string | null;
  children?: ReactNode;
}

/**
 * Stack props go to the outer element; RatingResponseBlock passes f={1} this way.
 */
export function CheckInPreviewResponseAnswer({title, children, ...props}: CheckInPreviewResponseAnswerProps) {
  const {firstName} = useProfile();
  return (
    <YStack gap="$4" {...props}>
      <ResponseAnswerTitle>{title && fillInFirstName(title, firstName)}</ResponseAnswerTitle>
      {children}
    </YStack>
  );
}
