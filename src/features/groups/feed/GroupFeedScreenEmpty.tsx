/*
 * Fills the feed when it has no posts: an illustration above a title and a subtitle, whose texts
 * depend on whether the list is limited to the user's conversations.
 */
import {Path, Svg} from 'react-native-svg';

import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

export function GroupFeedScreenEmpty({isParticipatingFilterOn}: {isParticipatingFilterOn: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  return (
    <YStack ai="center" px="$32" pt="$32" gap="$8">
      <EmptyPost />
      <Text variant="headline" ta="center" mt="$16">
        {isParticipatingFilterOn ? t('feed_empty_your_conversations') : t('feed_empty')}
      </Text>
      <Text variant="subtitle1" color="$textSecondary" ta="center">
        {isParticipatingFilterOn ? t('feed_empty_subtitle_your_conversations') : t('feed_empty_subtitle')}
      </Text>
    </YStack>
  );
}

/**
 * Later paths cover earlier ones, so their order matters: circle, sheet, picture, two blocks, and
 * the lines of text on top. The circle has a radius of 70 and fills the view box. The sheet spans
 * 36 to 104 across and 26 to 114 down, which centres it at 70. The colors come from the theme.
 */
function EmptyPost() {
  const {surfaceTertiary, surfacePrimary, borderPrimary, borderSecondary} = useColors();
  return (
    <Svg width={140} height={140} viewBox="0 0 140 140" aria-hidden>
      <Path d="M70 0a70 70 0 1 1 0 140a70 70 0 1 1 0-140z" fill={surfaceTertiary} />
      <Path d="M44 26h52a8 8 0 0 1 8 8v72a8 8 0 0 1-8 8H44a8 8 0 0 1-8-8V34a8 8 0 0 1 8-8z" fill={surfacePrimary} />
      <Path d="M44 34h52v28H44z" fill={borderSecondary} />
      <Path d="M44 68h52v16H44zM44 90h52v16H44z" fill={surfaceTertiary} />
      <Path d="M49 73h36M49 79h22M49 95h40M49 101h16" stroke={borderPrimary} strokeWidth={3} strokeLinecap="round" />
    </Svg>
  );
}
