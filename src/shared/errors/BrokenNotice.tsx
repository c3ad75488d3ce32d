import {Text, YStack} from '@/ui';

import {RetryAlert} from './RetryAlert';

interface BrokenNoticeProps {
  /** Displayed, so that support can find the crash report. */
  exceptionId: string | null;
  onRetry: () => void;
}

/** Replaces components that failed to render. */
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
