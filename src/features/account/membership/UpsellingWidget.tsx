/*
 * Shows the upselling banner and opens the upselling screen from it. That screen receives a
 * callback that sets state in this widget, so the confirmation sheet belongs to the widget and not
 * to the screen where the request is made. The widget has to stay mounted underneath for the sheet
 * to appear on return.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {BannerCard, type BannerCardProps, useMobileBranding} from '@/shared/branding';
import {BottomSheet, Text} from '@/ui';

/** Hidden unless the coach has written a banner for it. */
export function UpsellingWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {upgradeRequestedAt} = useProfile();
  const {getMobileBrandingBanner} = useMobileBranding();
  const [isConfirmed, setIsConfirmed] = useState(false);

  const banner = getMobileBrandingBanner(MobileBrandingBannerType.Upselling);
  // Has to stay below the hooks: React needs the same hooks in the same order on each render,
  // whether or not there is a banner.
  if (!banner) return null;

  // The event records whether an upgrade had already been requested before this press. The flag is
  // sent as the string "true" or "false", and a missing date gives "false".
  const learnMore = () => {
    trackEvent({
      feature: 'Upselling',
      action: 'LearnMorePressed',
      pageOrScreen,
      customEventProperties: {didRequestUpgrade: String(Boolean(upgradeRequestedAt))},
    });
    navigation.navigate('UpsellingScreen', {onUpgradeRequested: () => setIsConfirmed(true)});
  };
  // Shared by the sheet's own closing and its button, so both reset the same state.
  const close = () => setIsConfirmed(false);

  return (
    <>
      <UpsellingWidgetPromoCard
        title={banner.title ?? ''}
        description={banner.description ?? ''}
        image={banner.image?.thumbnailPath}
        onPress={learnMore}
      />
      <BottomSheet
        open={isConfirmed}
        onClose={close}
        title={<BottomSheet.Title title={t('upselling.confirmed')} />}
        button={<BottomSheet.Button text={t('common.close')} onPress={close} />}
      >
        <Text>{t('upselling.you_will_be_contacted_asap')}</Text>
      </BottomSheet>
    </>
  );
}

/**
 * The label comes after the spread, so it wins over a buttonText passed in by the caller.
 */
function UpsellingWidgetPromoCard(card: BannerCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'upselling'});
  return <BannerCard {...card} buttonText={t('learn_more')} />;
}
