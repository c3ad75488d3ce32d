import {useQuery} from '@apollo/client/react';
import {addDays} from 'date-fns';
import {useEffect, useState} from 'react';
import Animated, {FadeInLeft, FadeOut} from 'react-native-reanimated';

import {PaymentErrorWidget_InstallmentsDocument} from '@/api/operations/home/TodayScreen.generated';
import {InvoiceStatus} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Alert} from '@/ui';

const DISMISSED_AT_KEY = 'payment-error-widget-dismissed-at';
const UNPAID: (InvoiceStatus | null)[] = [InvoiceStatus.PastDue, InvoiceStatus.Unpaid];

const analytics = {feature: 'Membership', pageOrScreen: 'Shared'};

/** Tells that a payment is overdue. Closed, it stays away for a day. */
export function PaymentErrorAlertWidget() {
  const {data} = useQuery(PaymentErrorWidget_InstallmentsDocument);
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation();
  const now = useNow();
  const [dismissedAt, setDismissedAt] = useState(() => Number(keyValueStore.get(DISMISSED_AT_KEY)));

  const hasPaymentProblem = data?.me?.profile?.subscription?.installments?.some(({status}) => UNPAID.includes(status));
  const isShown = Boolean(hasPaymentProblem) && addDays(dismissedAt, 1) <= now;

  useEffect(() => {
    if (isShown) trackEvent({...analytics, action: 'PaymentErrorAlertWidgetViewed'});
  }, [isShown, trackEvent]);

  const dismiss = () => {
    const time = Date.now();
    keyValueStore.set(DISMISSED_AT_KEY, String(time));
    setDismissedAt(time);
    trackEvent({...analytics, action: 'PaymentErrorAlertWidgetDismissed'});
  };

  return (
    isShown && (
      <Animated.View entering={FadeInLeft} exiting={FadeOut}>
        <Alert
          variant="error"
          mx="$16"
          text={t('today.payment_error_widget.alert_text')}
          action={{label: t('common.close'), onPress: dismiss}}
        />
      </Animated.View>
    )
  );
}
