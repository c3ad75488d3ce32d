/*
 * A bordered row whose defaults can be overridden, as props come last.
 */
import {XStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

export const ActivityItemContainer = (props: StackProps) => (
  <XStack gap="$8" ai="center" borderWidth={1} borderColor="$borderPrimary" br="$4" {...props} />
);
