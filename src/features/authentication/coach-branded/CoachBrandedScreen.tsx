/*
 * Provides the shared frame of the coach-branded signed-out screens: an optional back button, the
 * illustration, then the screen's own content. Test id and footer pass through to
 * `SignedOutLayout`.
 */
import {SvgXml} from 'react-native-svg';

import {AppEnv} from '@/core/env';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Circle, IconButton, Illustration, Square, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {SignedOutLayout, type SignedOutLayoutProps} from '../components/SignedOutLayout';

/**
 * Picks only the layout props a screen may set; padding and gap are fixed by the component.
 */
interface CoachBrandedScreenProps extends Pick<SignedOutLayoutProps, 'testID' | 'footer' | 'children'> {
  onBack?: () => void;
}

/** Layout of the logged-out screens of all brands except the main one. */
export const CoachBrandedScreen = ({onBack, children, ...props}: CoachBrandedScreenProps) => (
  <SignedOutLayout {...props} topPadding={8} gap="$12">
    {onBack && (
      <IconButton
        icon="ChevronLeftIcon"
        alignSelf="flex-start"
        ml={-10}
        onPress={onBack}
        {...getAccessibilityProps('button', 'back')}
      />
    )}
    <Stack alignItems="center">
      <LoginIllustration />
    </Stack>
    {children}
  </SignedOutLayout>
);

/**
 * Follows the window height: 660 gives a 240 square, in which the default illustration is scaled
 * to 240 / 280, about 0.86. A height of 880 gives 320, where the scale stops at 1.
 */
const SIZE = WINDOW_HEIGHT / 2.75;
/** In smaller circles, the illustration must be scaled down. */
const MIN_SIZE_FOR_ILLUSTRATION = 280;

/** The coach's illustration, or the default one. */
function LoginIllustration() {
  if (AppEnv.loginSvgXml) return <SvgXml xml={AppEnv.loginSvgXml} width={SIZE} height={SIZE} />;
  return (
    <Square size={SIZE}>
      <Circle size={SIZE * 0.72} position="absolute" backgroundColor="$coachPrimary" opacity={0.12} />
      <Stack style={{transform: [{scale: Math.min(SIZE / MIN_SIZE_FOR_ILLUSTRATION, 1)}]}}>
        <Illustration name="ShoesIllustration" />
      </Stack>
    </Square>
  );
}
