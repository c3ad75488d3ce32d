import {Text, YStack} from '@/ui';

import {RetryAlert} from './RetryAlert';

interface BrokenNoticeProps {
  /** Of the report, by which support finds it. */
  exceptionId: string | null;
  onRetry: () => void;
}

/** Stands in the place of what could not be drawn. */
export const BrokenNotice = ({exceptionId, onRetry}: BrokenNoticeProps) => (
  <YStack gap="$4">
    <RetryAlert onRetry={onRetry} />
    {exceptionId && (
      <Text variant="caption2" color="$textSecondary" mx="$16" selectable>
        {`ID: ${exceptionId}`}
      </Text>
    )}
  </YStack>
);
