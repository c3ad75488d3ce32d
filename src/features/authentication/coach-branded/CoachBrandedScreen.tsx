import {IconButton, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {SignedOutFrame, type SignedOutFrameProps} from '../components/SignedOutFrame';
import {LoginDrawing} from './LoginDrawing';

interface CoachBrandedScreenProps extends Pick<SignedOutFrameProps, 'testID' | 'footer' | 'children'> {
  onBack?: () => void;
}

/** The frame of the signed-out screens outside the main brand, with the coach's drawing. */
export const CoachBrandedScreen = ({onBack, children, ...props}: CoachBrandedScreenProps) => (
  <SignedOutFrame {...props} topPadding={8} gap="$12">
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
      <LoginDrawing />
    </Stack>
    {children}
  </SignedOutFrame>
);
