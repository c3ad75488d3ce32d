import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {IS_IOS} from '@/platform/target';
import {IconButton, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

interface ActivityTrackerBackButtonProps {
  onPress: () => void;
  /** The screen reaches up to the phone's edge. */
  fullScreen?: boolean;
}

/** Floats over a map or a picture. */
export function ActivityTrackerBackButton({onPress, fullScreen = false}: ActivityTrackerBackButtonProps) {
  const {top} = useSafeAreaInsets();
  return (
    // On Android every screen lies below the status bar.
    <Stack position="absolute" left="$16" top={fullScreen ? '$32' : '$16'} mt={IS_IOS ? 0 : top} br="$24" bg="$white">
      <IconButton icon="ChevronLeftIcon" hitSlop={20} onPress={onPress} {...getAccessibilityProps('button', 'close')} />
    </Stack>
  );
}
