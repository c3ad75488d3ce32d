/*
 * Shows one benefit in a bottom sheet, with a shop button and a code to copy where the benefit has
 * them. The parent decides through open and onClose whether the sheet is visible. Code has its own
 * copy state from useCopyToClipboard, which switches the label of its button.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {openLink, openWithErrorToast} from '@/shared/links';
import {BottomSheet, Button, Text, XStack, YStack} from '@/ui';

import {SheetCover} from './SheetCover';
import {useCopyToClipboard} from './useCopyToClipboard';

/**
 * Missing values are already replaced here: an empty purchaseLink hides the shop button, an
 * undefined code hides the code row, and an empty coverImage leaves the cover in the coach's
 * colour.
 */
export interface BenefitDetails {
  id: string;
  title: string;
  description: string;
  /** Includes the referral parameters. */
  purchaseLink: string;
  code?: string;
  coverImage: string;
}

interface YouScreenBenefitModalProps {
  benefit: BenefitDetails;
  open: boolean;
  onClose: () => void;
}

export function YouScreenBenefitModal({benefit, open, onClose}: YouScreenBenefitModalProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {title, description, purchaseLink, code, coverImage} = benefit;

  const openShop = () => {
    trackEvent({feature: 'BenefitsReferrals', action: 'BenefitShopOpened', pageOrScreen: 'YouScreen'});
    openWithErrorToast(openLink(purchaseLink));
  };

  return (
    <BottomSheet
      open={open}
      onClose={onClose}
      showHandle={false}
      accessibilityLabel={title}
      title={<SheetCover source={coverImage} onClose={onClose} />}
      button={
        purchaseLink && <BottomSheet.Button colorVariant="positive" text={t('you.benefits.shop')} onPress={openShop} />
      }
    >
      <YStack gap="$8">
        <Text variant="title1" accessibilityRole="header">
          {title}
        </Text>
        <Text>{description}</Text>
        {code && <Code code={code} />}
      </YStack>
    </BottomSheet>
  );
}

function Code({code}: {code: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.benefits'});
  const {trackEvent} = useAnalyticsTracker();
  const {isCopied, copy} = useCopyToClipboard();
  // The event counts taps, as it is sent before copying and regardless of the result. The label
  // changes to codeCopied only after copying has succeeded.
  const copyCode = () => {
    trackEvent({feature: 'BenefitsReferrals', action: 'BenefitCodeCopied', pageOrScreen: 'YouScreen'});
    copy(code);
  };
  return (
    <XStack ai="center" jc="space-between" gap="$12" mt="$8" p="$12" br="$12" bg="$surfaceSecondary">
      <Text variant="headline" fs={1} selectable>
        {code}
      </Text>
      <Button
        size="sm"
        colorVariant="secondary"
        text={t(isCopied ? 'codeCopied' : 'copyCode')}
        aria-live="polite"
        onPress={copyCode}
      />
    </XStack>
  );
}
