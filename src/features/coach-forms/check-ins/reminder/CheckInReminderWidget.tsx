import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {CheckInReminderWidgetDocument as ProfileCheckInReminderQuery} from '@/api/operations/check-ins/CheckInForm.generated';
import {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useMobileBranding} from '@/shared/branding';
import {PromoCard, Stack} from '@/ui';

/** The coach asks for the check-in that is due, in the coach's own words. */
export function CheckInReminderWidget() {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {getMobileBrandingBanner} = useMobileBranding();
  const {data} = useQuery(ProfileCheckInReminderQuery);

  const banner = getMobileBrandingBanner(MobileBrandingBannerType.CheckIn);
  if (!banner || !data?.me?.profile?.hasCheckInReminder) return null;

  const startCheckIn = () => {
    navigation.navigate('CheckInScreen');
    trackEvent({
      feature: 'CheckIn',
      action: 'CheckInStarted',
      pageOrScreen: 'TodayScreen',
      source: 'ReminderBadge',
    });
  };
  return (
    <CheckInReminderWidgetPromoCard
      title={banner.title ?? ''}
      description={banner.description ?? ''}
      image={banner.image?.thumbnailPath}
      onPress={startCheckIn}
    />
  );
}

interface CheckInReminderWidgetPromoCardProps {
  image?: string | null;
  title: string;
  description: string;
  onPress: () => void;
}

function CheckInReminderWidgetPromoCard({image, title, description, onPress}: CheckInReminderWidgetPromoCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.reminder_badge'});
  return (
    <Stack mx="$16">
      <PromoCard
        height={200}
        title={title}
        subtitle={description}
        imageSrc={image ?? ''}
        gradient={<PromoCard.Gradient />}
        button={<PromoCard.Button colorVariant="secondary" text={t('button_text')} onPress={onPress} />}
        onPress={onPress}
      />
    </Stack>
  );
}
