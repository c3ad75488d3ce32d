/*
 * Shows the remaining characters once the length reaches the warning threshold, or the limit if
 * that is lower.
 */
import {Stack, Text} from '@/ui';

interface MessageCharacterCounterProps {
  messageLength: number;
  maxLength: number;
  warningAt: number;
}

export function MessageCharacterCounter({messageLength, maxLength, warningAt}: MessageCharacterCounterProps) {
  if (messageLength < Math.min(warningAt, maxLength)) return null;
  // 1501 of 1500 gives -1. At 0 the colour already changes, though the text still fits.
  const left = maxLength - messageLength;
  return (
    <Stack p={1} borderRadius={5} bg="$alertBackgroundWarning">
      <Text variant="caption2" color={left > 0 ? '$textWarning' : '$textError'}>
        {String(left)}
      </Text>
    </Stack>
  );
}
