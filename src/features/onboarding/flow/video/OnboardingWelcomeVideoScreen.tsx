/*
 * Shows a preview of the welcome video below its title, with both taken from the route params and
 * the size derived from the window width.
 */
import {useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {MediaPreview} from '@/shared/media';
import {useParams} from '@/shared/navigation';
import {ScrollView, Text} from '@/ui';

const WINDOW_WIDTH_RATIO = 0.8;
/**
 * Height divided by width. A window 400 wide gives a preview of 320 by 368.
 */
const ASPECT_RATIO = 1.15;

export function OnboardingWelcomeVideoScreen() {
  const {title, videoUrl} = useParams('OnboardingWelcomeVideoScreen');
  const {width: windowWidth} = useWindowDimensions();
  const {top, bottom} = useSafeAreaInsets();
  // Stays below the hooks, which have to run in the same order on each render.
  if (!videoUrl) return null;
  const width = windowWidth * WINDOW_WIDTH_RATIO;
  return (
    <ScrollView
      f={1}
      bg="$surfacePrimary"
      contentContainerStyle={{ai: 'center', gap: '$24', px: '$24', pt: top + 42 + 24, pb: bottom + 24}}
    >
      {title !== '' && (
        <Text variant="title2" ta="center" accessibilityRole="header">
          {title}
        </Text>
      )}
      <MediaPreview type="video" uri={videoUrl} width={width} height={width * ASPECT_RATIO} />
    </ScrollView>
  );
}
