import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {IconButton, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

interface ActivityTrackerBackButtonProps {
  onPress: () => void;
  /** Set for screens that reach the top of the display, unlike modals. */
  fullScreen?: boolean;
}

export function ActivityTrackerBackButton({onPress, fullScreen = false}: ActivityTrackerBackButtonProps) {
  const {top} = useSafeAreaInsets();
  return (
    // On Android, the screen starts behind the status bar.
    <Stack position="absolute" left="$16" top={fullScreen ? '$32' : '$16'} mt={IS_IOS ? 0 : top} br="$24" bg="$white">
      <IconButton icon="ChevronLeftIcon" hitSlop={20} onPress={onPress} {...getAccessibilityProps('button', 'close')} />
    </Stack>
  );
}
