/*
 * Shows the client's product, dates and payments, with buttons to update the payment method or to
 * cancel. The outer component runs the query and rejects a response that lacks essential parts,
 * getMembership turns the profile into display values, and the inner component leaves out each row
 * or button whose value is absent. The end date does double duty: it decides whether cancelling is
 * offered, and it is passed to the cancellation screen along with the trial flag.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {MembershipScreen_ClientPeriodProductDocument} from '@/api/operations/account/Membership.generated';
import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {openWithSystem} from '@/shared/links';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {Button, ListItem, ScrollView, Text, Toast, YStack} from '@/ui';

import {getMembership, isComplete} from './membership';
import {UpsellingWidget} from './UpsellingWidget';

/**
 * Kept outside the component so that each render passes the same object.
 */
const dateFormat = {format: 'date'} as const;

/**
 * Two things must come together for a response to be rejected: fields are missing, and the product
 * or the installments are among what isn't there. A free client without a subscription also fails
 * isComplete, but is shown as long as no field is missing. A partial response that still has the
 * product and the installments is shown too.
 */
export function MembershipScreen() {
  const query = useQuery(MembershipScreen_ClientPeriodProductDocument);
  return (
    <QueryContent
      query={query}
      // Show an error for a partial response: the price or the cancel button could be missing.
      select={({me}) =>
        hasMissingFields(query.client, query.observable) && !isComplete(me?.profile) ? null : me?.profile
      }
      skeleton={<CenteredActivityIndicator bg="$surfacePrimary" jc="flex-start" pt="$32" />}
      module="MembershipScreen"
    >
      {profile => <Membership {...getMembership(profile)} />}
    </QueryContent>
  );
}

/**
 * The months are compared with 0 because a bare 0 in front of && would be rendered itself, and
 * React Native doesn't accept text outside a Text element. The amount is already formatted, so a
 * price of zero is the non-empty string "0 EUR" and keeps its row. The two duration rows exclude
 * each other, since getMembership gives 0 months for the type that counts as ongoing. Whether the
 * trial is running is decided on press, so a screen left open past the end of the trial still
 * passes the right flag.
 */
function Membership(membership: ReturnType<typeof getMembership>) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate(dateFormat);
  const {bottom} = useSafeAreaInsets();
  // Taken out into constants so that checks such as minEndAt && still hold inside the press
  // handlers. TypeScript forgets the narrowing of a mutable property there.
  const {title, startAt, months, nextBillingAt, amount, updateCardLink, minEndAt, trialEndsAt} = membership;

  // The failure is handled here because the button doesn't wait for the promise, so a rejection
  // would otherwise go unhandled.
  const updateCard = (link: string) =>
    openWithSystem(link).catch(() => Toast.show({status: 'error', title: t('common.unknown_error')}));

  return (
    <ScrollView f={1} bg="$surfacePrimary" contentContainerStyle={{pt: '$8', pb: bottom + 24, gap: '$24'}}>
      {membership.isBasic && <UpsellingWidget />}
      <YStack>
        {title && <MembershipInfoItem title={t('you.membership.type')} value={title} />}
        {startAt && <MembershipInfoItem title={t('you.membership.start_date')} value={formatDate(startAt)} />}
        {months > 0 && (
          <MembershipInfoItem
            title={t('you.membership.duration')}
            value={t('you.membership.formatted_duration', {count: months})}
          />
        )}
        {membership.isOngoing && (
          <MembershipInfoItem title={t('you.membership.duration')} value={t('you.membership.ongoing')} />
        )}
      </YStack>
      {membership.hasSubscription && (
        <YStack>
          <Text variant="title2" mx="$16" mb="$8" accessibilityRole="header">
            {t('you.membership.payment')}
          </Text>
          {nextBillingAt && (
            <MembershipInfoItem title={t('you.membership.next_billing_at')} value={formatDate(nextBillingAt)} />
          )}
          {amount && (
            <MembershipInfoItem
              title={t(membership.isPaidOnce ? 'you.membership.one_time_payment' : 'you.membership.monthly_payment')}
              value={amount}
            />
          )}
        </YStack>
      )}
      <YStack ai="center" gap="$8">
        {updateCardLink && (
          <Button
            colorVariant="ghost"
            text={t('profile.subscription_management.update_payment_method')}
            onPress={() => void updateCard(updateCardLink)}
          />
        )}
        {minEndAt && (
          <Button
            colorVariant="ghost"
            text={<Button.Text color="$textError">{t('profile.subscription.cancel_subscription')}</Button.Text>}
            onPress={() =>
              navigation.navigate('CancelSubscriptionScreen', {
                minEndAt,
                isInTrialPeriod: trialEndsAt !== null && trialEndsAt > new Date(),
              })
            }
          />
        )}
      </YStack>
    </ScrollView>
  );
}

interface MembershipInfoItemProps {
  title: string;
  value: string;
}

/**
 * A long value shrinks and is cut off after one line, which leaves room for the title.
 */
function MembershipInfoItem({title, value}: MembershipInfoItemProps) {
  return (
    <ListItem
      size="sm"
      title={<Text variant="subtitle1">{title}</Text>}
      endComponent={
        <Text variant="subtitle1" color="$textSecondary" numberOfLines={1} flexShrink={1}>
          {value}
        </Text>
      }
    />
  );
}
