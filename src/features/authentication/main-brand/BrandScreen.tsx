import {StatusBar} from '@/shared/screen';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {LegacyIconButton, themeColors} from '@/ui/legacy';

import {SignedOutFrame, type SignedOutFrameProps} from '../components/SignedOutFrame';

interface BrandScreenProps extends Pick<SignedOutFrameProps, 'testID' | 'footer' | 'children'> {
  onBack?: () => void;
}

/** The frame of the main brand's signed-out screens. */
export const BrandScreen = ({onBack, children, ...props}: BrandScreenProps) => (
  <>
    <StatusBar style="dark" />
    <SignedOutFrame {...props} topPadding={onBack ? 8 : 40} gap="$24" backgroundColor={themeColors.vexiaCvi.background}>
      {onBack && (
        <LegacyIconButton
          icon="arrow-left"
          aria-label={getAccessibleName('back')}
          onPress={onBack}
          alignSelf="flex-start"
          ml={-10}
        />
      )}
      {children}
    </SignedOutFrame>
  </>
);
