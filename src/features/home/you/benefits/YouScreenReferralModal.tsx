/*
 * Explains one referral programme in a bottom sheet, with two numbered steps, the terms and a
 * button for the client's personal link. The parent controls visibility through open and onClose.
 * CopyLink starts copying and sharing from the same tap, and its label follows the result of the
 * copying, not of the sharing.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {AppEnv} from '@/core/env';
import {useProfile} from '@/core/profile/useProfile';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {shareLink} from '@/platform/shareLink';
import {ClickableLink} from '@/shared/links';
import {BottomSheet, Circle, ListItem, Text, YStack} from '@/ui';

import cover from '../../../../../assets/images/referral/gift.jpg';
import {SheetCover} from './SheetCover';
import {useCopyToClipboard} from './useCopyToClipboard';
import type {ReferralProgram} from './useReferrals';

interface YouScreenReferralModalProps {
  referralProgram: ReferralProgram;
  open: boolean;
  onClose: () => void;
}

export function YouScreenReferralModal({referralProgram, open, onClose}: YouScreenReferralModalProps) {
  const {t} = useMobileTranslation({keyPrefix: 'you.referral'});
  // Goes into the text of step two together with the programme's amount.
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

/**
 * Separate from the sheet, so the change of label after copying renders just this button again.
 */
function CopyLink({link}: {link: string | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.referral'});
  const {trackEvent} = useAnalyticsTracker();
  const {isCopied, copy} = useCopyToClipboard();
  const copyAndShare = () => {
    // The programme may come without a link. The button is shown all the same, but a tap then
    // sends no event and neither copies nor shares.
    if (!link) return;
    trackEvent({feature: 'BenefitsReferrals', action: 'ReferralLinkCopied', pageOrScreen: 'YouScreen'});
    // Must not be awaited. copy returns at once and logs its own errors, so sharing still starts
    // within the tap, even if copying fails later.
    copy(link);
    // Share immediately: browsers allow it only in direct response to a tap.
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

interface ReferralStepProps {
  step: number;
  title: string;
  subtitle: string;
}

/**
 * The circle keeps its size of 30 while the system font may grow, so the number's scaling stops at
 * 1.3 times. It is aligned to the start, which keeps it beside the title when the subtitle takes
 * several lines.
 */
const ReferralStep = ({step, title, subtitle}: ReferralStepProps) => (
  <ListItem
    px={0}
    size="fit"
    showDivider={false}
    startComponent={
      <Circle size={30} bg="$surfaceTertiary" alignSelf="flex-start">
        <Text variant="subtitle1Bold" maxFontSizeMultiplier={1.3}>
          {formatLocaleNumber(step)}
        </Text>
      </Circle>
    }
    title={title}
    subtitle={
      <Text variant="body2" color="$textSecondary">
        {subtitle}
      </Text>
    }
  />
);
