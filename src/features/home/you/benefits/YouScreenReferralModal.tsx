import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {AppEnv} from '@/core/env';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {shareLink} from '@/platform/shareLink';
import {ClickableLink} from '@/shared/links';
import {BottomSheet, Text, YStack} from '@/ui';

import cover from '../../../../../assets/images/referral/gift.jpg';
import {ReferralStep} from './ReferralStep';
import {SheetCover} from './SheetCover';
import {useCopy} from './useCopy';
import type {ReferralProgram} from './useReferrals';

interface YouScreenReferralModalProps {
  referralProgram: ReferralProgram;
  open: boolean;
  onClose: () => void;
}

/** How a client brings a friend, and what both get for it. */
export function YouScreenReferralModal({referralProgram, open, onClose}: YouScreenReferralModalProps) {
  const {t} = useMobileTranslation({keyPrefix: 'you.referral'});
  const {coachCurrency} = useProfile();
  const {title, description, amount, urlReferralProgram} = referralProgram;
  return (
    <BottomSheet
      open={open}
      onClose={onClose}
      showHandle={false}
      accessibilityLabel={title ?? undefined}
      title={<SheetCover source={cover} onClose={onClose} />}
      button={<CopyLink link={urlReferralProgram} />}
    >
      <YStack gap="$8">
        <Text variant="title1" accessibilityRole="header">
          {title}
        </Text>
        <Text>{description}</Text>
      </YStack>
      <YStack my="$8">
        <ReferralStep step={1} title={t('modal.stepOne.title')} subtitle={t('modal.stepOne.textBody')} />
        <ReferralStep
          step={2}
          title={t('modal.stepTwo.title')}
          subtitle={t('modal.stepTwo.textBody', {amount, coachCurrency})}
        />
      </YStack>
      <YStack gap="$8">
        <Text>
          <ClickableLink href={AppEnv.referralTermsUrl} text={t('terms_and_conditions')} />
        </Text>
        <Text variant="caption1" color="$textSecondary">
          {t('disclaimer')}
        </Text>
      </YStack>
    </BottomSheet>
  );
}

function CopyLink({link}: {link: string | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.referral'});
  const {trackEvent} = useAnalyticsTracker();
  const {isCopied, copy} = useCopy();
  const copyAndShare = () => {
    if (!link) return;
    trackEvent({feature: 'BenefitsReferrals', action: 'ReferralLinkCopied', pageOrScreen: 'YouScreen'});
    copy(link);
    // At once: a browser shares only what a press has just asked for.
    shareLink(link).catch((error: unknown) => console.warn(error));
  };
  return (
    <BottomSheet.Button
      colorVariant="positive"
      text={t(isCopied ? 'link_copied' : 'copy_link')}
      aria-live="polite"
      onPress={copyAndShare}
    />
  );
}
