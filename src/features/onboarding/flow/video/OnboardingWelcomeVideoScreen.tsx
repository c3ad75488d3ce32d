import {useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {MediaPreview} from '@/shared/media';
import {useParams} from '@/shared/navigation';
import {ScrollView, Text} from '@/ui';

const SHARE_OF_WINDOW = 0.8;
const HEIGHT_TO_WIDTH = 1.15;

/** The coach says hello, once the client's questions are answered. */
export function OnboardingWelcomeVideoScreen() {
  const {title, videoUrl} = useParams('OnboardingWelcomeVideoScreen');
  const {width: windowWidth} = useWindowDimensions();
  const {top, bottom} = useSafeAreaInsets();
  if (!videoUrl) return null;
  const width = windowWidth * SHARE_OF_WINDOW;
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
      <MediaPreview type="video" uri={videoUrl} width={width} height={width * HEIGHT_TO_WIDTH} />
    </ScrollView>
  );
}
