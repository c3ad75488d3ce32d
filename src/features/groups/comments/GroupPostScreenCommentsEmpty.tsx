/*
 * Shows a drawing of two speech bubbles above a translated message, for a post without comments.
 */
import {Path, Svg} from 'react-native-svg';

import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

export function GroupPostScreenCommentsEmpty() {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  return (
    <YStack ai="center" px="$32" py="$24" gap="$12">
      <SpeechBubbles />
      <Text color="$textSecondary" ta="center">
        {t('comments_empty')}
      </Text>
    </YStack>
  );
}

/**
 * SVG paints in document order: the circle, the rear bubble, the front bubble, then the text lines
 * of both. Moving a path changes what covers what. The colors come from the theme, and the drawing
 * is hidden from screen readers because the message says enough.
 */
function SpeechBubbles() {
  const {surfaceTertiary, surfacePrimary, borderPrimary, borderSecondary} = useColors();
  return (
    <Svg width={112} height={112} viewBox="0 0 112 112" aria-hidden>
      <Path d="M56 0a56 56 0 1 1 0 112a56 56 0 1 1 0-112z" fill={surfaceTertiary} />
      <Path
        d="M48 50h38a8 8 0 0 1 8 8v16a8 8 0 0 1-8 8h-2l2 9-12-9H48a8 8 0 0 1-8-8V58a8 8 0 0 1 8-8z"
        fill={borderSecondary}
      />
      <Path
        d="M26 26h42a8 8 0 0 1 8 8v18a8 8 0 0 1-8 8H40l-12 10 2-10h-4a8 8 0 0 1-8-8V34a8 8 0 0 1 8-8z"
        fill={surfacePrimary}
      />
      <Path d="M28 38h38M28 48h24M58 68h26M58 75h16" stroke={borderPrimary} strokeWidth={3.5} strokeLinecap="round" />
    </Svg>
  );
}
