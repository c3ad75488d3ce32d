/*
 * Shows a heading and a translated privacy text with a link to the privacy policy for the given
 * coach.
 */
import {getPrivacyPolicyURL} from '@/core/region';
import {Trans, useMobileTranslation} from '@/i18n';
import {ClickableLink} from '@/shared/links';
import {Text, YStack} from '@/ui';

export function PrivacyNote({coachId}: {coachId: string | null | undefined}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  // `Trans` inserts the link by name, so each translation of `privacy_text` needs a
  // `PrivacyPolicyLink` tag around the words to press.
  return (
    <YStack mt="$16" gap="$4">
      <Text fontWeight="$bold" color="$textSecondary" accessibilityRole="header">
        {t('privacy')}
      </Text>
      <Text color="$textSecondary">
        <Trans
          t={t}
          i18nKey="privacy_text"
          components={{PrivacyPolicyLink: <ClickableLink href={getPrivacyPolicyURL(coachId ?? '')} />}}
        />
      </Text>
    </YStack>
  );
}
