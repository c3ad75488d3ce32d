/*
 * Shows a banner that invites the client to check in. It needs both a check-in banner from the
 * branding and a reminder flag on the profile; without either, nothing appears. Pressing the card
 * opens the check-in screen and records the start.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {CheckInReminderWidgetDocument as ProfileCheckInReminderQuery} from '@/api/operations/check-ins/CheckInForm.generated';
import {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {BannerCard, type BannerCardProps, useMobileBranding} from '@/shared/branding';
import {ShowWhenIdle} from '@/shared/screen';

export function CheckInReminderWidget() {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {getMobileBrandingBanner} = useMobileBranding();
  const {data} = useQuery(ProfileCheckInReminderQuery);

  const banner = getMobileBrandingBanner(MobileBrandingBannerType.CheckIn);
  // Navigates without params, so the screen starts a new check-in instead of showing a submitted
  // one.
  const startCheckIn = () => {
    navigation.navigate('CheckInScreen');
    trackEvent({
      feature: 'CheckIn',
      action: 'CheckInStarted',
      pageOrScreen: 'TodayScreen',
      source: 'ReminderBadge',
    });
  };
  // Title and description fall back to empty texts, because the branding may leave them out while
  // the card expects strings.
  return (
    <ShowWhenIdle>
      {banner && data?.me?.profile?.hasCheckInReminder && (
        <CheckInReminderWidgetPromoCard
          title={banner.title ?? ''}
          description={banner.description ?? ''}
          image={banner.image?.thumbnailPath}
          onPress={startCheckIn}
        />
      )}
    </ShowWhenIdle>
  );
}

/**
 * The fixed props come after the spread, so they win over values in `card`.
 */
function CheckInReminderWidgetPromoCard(card: BannerCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.reminder_badge'});
  return <BannerCard {...card} buttonText={t('button_text')} isPressable />;
}
