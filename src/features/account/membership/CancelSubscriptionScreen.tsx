/*
 * Asks for a reason, cancels the subscription and confirms it in a dialog that can't be dismissed.
 * The selected radio value and the free text are merged into one reason, which enables the button
 * and is sent with the profile id. The request goes through save, together with a check for
 * whether the cancellation already took effect and the dialog to show afterwards. The end date and
 * the trial flag come from the route params, so the screen that opens this one has to work them
 * out.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {isToday} from 'date-fns';
import {useState} from 'react';

import {
  CancelSubscriptionScreen_CancelDocument,
  MembershipScreen_ClientPeriodProductDocument,
} from '@/api/operations/account/Membership.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {RadioGroup, Text, YStack} from '@/ui';

/**
 * Each entry is both the reason sent to the server and the last part of the translation key of its
 * label. A new entry therefore needs a matching text under cancelation_reasons.
 */
const CANCELATION_REASONS = [
  'no_enough_content',
  'replace_app',
  'technical_problems',
  'no_time_to_exercise',
  'expensive',
];
/**
 * Marks that the free text option is selected. It isn't sent itself: the typed text takes its
 * place.
 */
const {FreeTextValue} = RadioGroup.FreeTextItem;

const endDateFormat = {format: 'date', year: 'numeric'} as const;

export function CancelSubscriptionScreen() {
  const {minEndAt, isInTrialPeriod = false} = useParams('CancelSubscriptionScreen');
  useCancelSubscriptionScreenNavigation();
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate(endDateFormat);
  const {profileId} = useProfile();
  const {logout} = useLogout();
  const {showConfirmationDialog} = useConfirmationDialog();
  const client = useApolloClient();
  const {isSaving, save} = useSaveAndClose({
    module: 'CancelSubscriptionScreen',
    failureTitle: t('common.unknown_error'),
    changes: [MembershipScreen_ClientPeriodProductDocument],
  });
  const [selected, setSelected] = useState<string | null>(null);
  const [freeText, setFreeText] = useState('');
  // Null while nothing is selected, and an empty string while the free text option has no text.
  // Both are falsy and keep the button disabled. With 'expensive' selected the reason is
  // 'expensive'; with the free text option and "Moving" typed it is "Moving".
  const reason = selected === FreeTextValue ? freeText : selected;

  // Clears the text on each choice, so earlier input doesn't return when the free text option is
  // selected again.
  const select = (value: string) => {
    setFreeText('');
    setSelected(value);
  };

  const confirmCancelled = () => {
    // Worked out once, when the dialog opens. The button's label and its action then agree even if
    // midnight passes while the dialog is showing.
    const endsToday = isToday(minEndAt);
    showConfirmationDialog({
      canDismiss: false,
      headerText: t('profile.subscription.subscription_canceled'),
      bodyText: t(
        isInTrialPeriod
          ? 'profile.subscription.subscription_canceled_in_trial_period_desc'
          : 'profile.subscription.subscription_canceled_desc',
      ),
      confirmButtonText: t(endsToday ? 'profile.logout' : 'common.ok'),
      onConfirm: () => endsToday && void logout(),
    });
  };

  const handleCancelSubscription = () => {
    // The button is disabled without a reason as well. This check also narrows the type to a
    // string for the mutation's input.
    if (!reason) return;
    /** A cancelled subscription has no pending installments. */
    const isApplied = async () => {
      // Bypasses the cache, which could still hold the installments from before the cancellation.
      const data = await queryUncached(client, MembershipScreen_ClientPeriodProductDocument, {});
      const profile = data?.me?.profile;
      // Without a profile the answer proves nothing, so it counts as not applied. A profile with
      // no subscription or with an empty list of installments counts as applied, while a single
      // pending installment does not.
      return Boolean(profile) && !profile?.subscription?.installments?.length;
    };
    // A mutation can resolve without success, so that case has to be turned into an exception or
    // save would take it for a success. If the mutation itself rejects, the error passes straight
    // on to save.
    const send = async () => {
      const variables = {input: {profileId, reason}};
      const {data} = await client.mutate({mutation: CancelSubscriptionScreen_CancelDocument, variables});
      // The server also returns an error if the subscription is already cancelled.
      if (!data?.coachProductCancelClientSubscription?.success && !(await isApplied()))
        throw new Error('The server rejected the cancellation');
    };
    // The same check is used twice: inside send for an answer without success, and by save for a
    // request that failed, for example because the response was lost.
    void save(send, {isApplied, onSaved: confirmCancelled});
  };

  return (
    <FormPage
      gap="$24"
      colorVariant="negative"
      submitLabel={t('profile.subscription.cancel_subscription')}
      disabled={!reason}
      loading={isSaving}
      onSubmit={handleCancelSubscription}
    >
      <YStack gap="$8">
        <Text variant="title1" accessibilityRole="header">
          {t('profile.subscription.cancel_subscription')}
        </Text>
        <Text variant="subtitle1">{t('profile.subscription.subscription_end_date', {date: formatDate(minEndAt)})}</Text>
      </YStack>
      <YStack gap="$12">
        <Text variant="subtitle1Bold">{t('profile.subscription.cancelation_desc')}</Text>
        <RadioGroup value={selected} onChange={select} accessibilityLabel={t('profile.subscription.cancelation_desc')}>
          {CANCELATION_REASONS.map(key => (
            <RadioGroup.Item key={key} value={key} label={t(`profile.subscription.cancelation_reasons.${key}`)} />
          ))}
          <RadioGroup.FreeTextItem
            label={t('profile.subscription.cancelation_reasons.other')}
            value={freeText}
            onChangeText={setFreeText}
          />
        </RadioGroup>
      </YStack>
    </FormPage>
  );
}

function useCancelSubscriptionScreenNavigation() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  useHeaderButton('left', {icon: 'CloseIcon', label: t('close'), onPress: navigation.goBack});
}
