import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {openLink, openWithErrorToast} from '@/shared/links';
import {BottomSheet, Button, Text, XStack, YStack} from '@/ui';

import {SheetCover} from './SheetCover';
import {useCopy} from './useCopy';

export interface ShownBenefit {
  id: string;
  title: string;
  description: string;
  /** With what tells the shop who has sent the client. */
  purchaseLink: string;
  code?: string;
  coverImage: string;
}

interface YouScreenBenefitModalProps {
  benefit: ShownBenefit;
  open: boolean;
  onClose: () => void;
}

/** What a partner of the coach offers, and the way to the shop. */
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
  const {isCopied, copy} = useCopy();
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
