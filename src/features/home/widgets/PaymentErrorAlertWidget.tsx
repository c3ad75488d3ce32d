/*
 * Shows an error alert while an installment of the client's subscription is past due or unpaid,
 * and reports when it is viewed and dismissed. The query result and the stored dismissal time
 * together decide the visibility, so closing the alert only writes a timestamp. The static fetch
 * sends the same query document, so a prefetch asks for exactly what the component reads.
 */
import {useQuery} from '@apollo/client/react';
import {addDays} from 'date-fns';
import {useEffect} from 'react';
import Animated, {FadeInLeft, FadeOut} from 'react-native-reanimated';
import {z} from 'zod';

import {PaymentErrorWidget_InstallmentsDocument} from '@/api/operations/home/TodayScreen.generated';
import {InvoiceStatus} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNow} from '@/core/react/today';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {useMobileTranslation} from '@/i18n';
import {ShowWhenIdle} from '@/shared/screen';
import type {WidgetFetchOptions} from '@/shared/widgets';
import {Alert, Text} from '@/ui';

/** A timestamp in milliseconds, or 0. Stored per user, so the next one on this phone still sees the alert. */
const dismissal = userRecord('payment-error-widget-dismissed-at', z.number(), 0, {expiresAfter: {days: 2}});
/**
 * Typed with null so that includes accepts a status that may be null. Null itself isn't in the
 * list, so such an installment counts as no problem.
 */
const UNPAID: (InvoiceStatus | null)[] = [InvoiceStatus.PastDue, InvoiceStatus.Unpaid];

const analytics = {feature: 'Membership', pageOrScreen: 'Shared'};

/** Warns about an overdue payment. Once dismissed, it's hidden for a day. */
export function PaymentErrorAlertWidget() {
  const {data} = useQuery(PaymentErrorWidget_InstallmentsDocument);
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation();
  const now = useNow();
  const [dismissedAt, setDismissedAt] = useStoredRecord(dismissal());

  const hasPaymentProblem = data?.me?.profile?.subscription?.installments?.some(({status}) => UNPAID.includes(status));
  // With 0 stored, addDays gives a date in January 1970, so an alert that was never dismissed
  // shows at once. Dismissed on Monday at 10:00, it is due again on Tuesday at 10:00. While the
  // query is loading, hasPaymentProblem is undefined and nothing shows.
  const isVisible = Boolean(hasPaymentProblem) && addDays(dismissedAt, 1) <= now;

  useEffect(() => {
    // Depends on isVisible and not on the data, so a refetch that changes nothing doesn't count as
    // another view.
    if (isVisible) trackEvent({...analytics, action: 'PaymentErrorAlertWidgetViewed'});
  }, [isVisible, trackEvent]);

  const dismiss = () => {
    setDismissedAt(Date.now());
    trackEvent({...analytics, action: 'PaymentErrorAlertWidgetDismissed'});
  };

  return (
    <ShowWhenIdle>
      {isVisible && (
        <Animated.View entering={FadeInLeft} exiting={FadeOut}>
          <Alert
            variant="error"
            mx="$16"
            // The text needs the full width, so the button goes below.
            text={<Text flexBasis="100%">{t('today.payment_error_widget.alert_text')}</Text>}
            action={{label: t('common.close'), onPress: dismiss}}
          />
        </Animated.View>
      )}
    </ShowWhenIdle>
  );
}

PaymentErrorAlertWidget.fetch = ({query}: WidgetFetchOptions) =>
  query({query: PaymentErrorWidget_InstallmentsDocument});
