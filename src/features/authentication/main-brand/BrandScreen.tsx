/*
 * Wraps `SignedOutLayout` in the main brand's background, spacing and status bar style. The
 * optional `onBack` controls the top of the screen: it decides both whether there is a back button
 * and how much padding lies above.
 */
import {StatusBar} from '@/shared/screen';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {LegacyIconButton, themeColors} from '@/ui/legacy';

import {SignedOutLayout, type SignedOutLayoutProps} from '../components/SignedOutLayout';

interface BrandScreenProps extends Pick<SignedOutLayoutProps, 'testID' | 'footer' | 'children'> {
  /**
   * Without it, the top padding is 40 instead of 8.
   */
  onBack?: () => void;
}

/** Layout of the main brand's logged-out screens. */
export const BrandScreen = ({onBack, children, ...props}: BrandScreenProps) => (
  <>
    <StatusBar style="dark" />
    <SignedOutLayout
      {...props}
      topPadding={onBack ? 8 : 40}
      gap="$24"
      backgroundColor={themeColors.vexiaCvi.background}
    >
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
    </SignedOutLayout>
  </>
);
