/*
 * Shows the number of viewers as a badge. Icon and number form one accessible element, so a screen
 * reader reads the translated label with the number instead of two separate parts.
 */
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Icon, Text, XStack} from '@/ui';

export function LiveSessionScreenMembers({members}: {members: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'live_session'});
  return (
    <XStack
      accessible
      role="img"
      aria-label={`${t('viewers')}: ${formatLocaleNumber(members)}`}
      ai="center"
      gap="$4"
      bg="$white"
      br="$8"
      px="$8"
      py="$4"
    >
      <Icon name="ViewersIcon" size={16} color="$black" />
      <Text variant="subtitle2Bold" color="$black">
        {formatLocaleNumber(members)}
      </Text>
    </XStack>
  );
}
