/*
 * Renders one button that leads to one of two deletions, depending on the product type. Both
 * follow the same path: a confirmation dialog, then save with a mutation and a check that asks the
 * server whether the change took effect. After that they part. Deleting a free account ends in a
 * logout, while a request keeps the user signed in, refetches the details and shows a second
 * dialog.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  PersonalDetailsScreen_DeleteAccountRequestDocument,
  PersonalDetailsScreen_DeleteFreeAccountDocument,
  PersonalDetailsScreen_MembershipDocument,
  PersonalDetailsScreenQueryDocument,
  type PersonalDetailsScreenQueryQuery,
} from '@/api/operations/account/PersonalDetails.generated';
import {CoachProductType} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useLogout} from '@/core/login/useLogout';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Button, Dialog} from '@/ui';

interface DeleteAccountButtonProps {
  profile: NonNullable<NonNullable<PersonalDetailsScreenQueryQuery['me']>['profile']>;
}

/** Deletes free accounts immediately. For all others it sends a request, which takes days. */
export function DeleteAccountButton({profile: {clientPeriod, deletionInitiatedAt}}: DeleteAccountButtonProps) {
  const {t} = useMobileTranslation();
  const {t: tDeletion} = useMobileTranslation({keyPrefix: 'you.account_deletion'});
  const {logout} = useLogout();
  const client = useApolloClient();
  // Both deletions share this one save, so isSaving puts the button in its loading state for
  // either.
  const {isSaving, save} = useSave({
    module: 'DeleteAccountButton',
    lockKey: 'DeleteAccountButton',
    failureTitle: t('common.unknown_error'),
  });
  // If the product or its type is missing this is false, so an unclear case leads to a request and
  // not to an immediate deletion. It also tells TypeScript that clientPeriod exists, which is why
  // the press handler can read its id without a check.
  const isFree = clientPeriod?.product?.details?.type === CoachProductType.Free;

  const showConfirmation = (options: {title: string; description: string; submitLabel: string; onSubmit: () => void}) =>
    Dialog.show({...options, cancelLabel: t('common.cancel'), variant: 'destructive'});

  // The id is passed in when the button is pressed and stays fixed, so the check after the
  // mutation compares against the period that was meant to be deleted.
  const handleFreeAccountDeletion = (clientPeriodId: string) =>
    showConfirmation({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('free_description'),
      submitLabel: t('common.confirm'),
      onSubmit: () =>
        void save(
          () => client.mutate({mutation: PersonalDetailsScreen_DeleteFreeAccountDocument, variables: {clientPeriodId}}),
          {
            // Without an account in the answer nothing is proven, so that counts as not applied.
            // Otherwise the deletion counts if the period is gone, has another id or is explicitly
            // inactive. For "period-1", an answer with "period-2" or with no period counts, while
            // "period-1" with an unknown isActive does not.
            isApplied: async () => {
              const {me} = (await queryUncached(client, PersonalDetailsScreen_MembershipDocument, {})) ?? {};
              return Boolean(me) && (me?.clientPeriod?.id !== clientPeriodId || me.clientPeriod.isActive === false);
            },
            onSaved: () => void logout({isAccountDeleted: true}),
          },
        ),
    });

  const showSuccessDialog = () =>
    Dialog.show({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('request_deletion_modal.success'),
      submitLabel: t('common.close'),
      onSubmit: () => undefined,
    });

  const handleRequestAccountDeletion = () =>
    showConfirmation({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('request_deletion_modal.description'),
      submitLabel: tDeletion('request_deletion_modal.confirm_button'),
      onSubmit: () =>
        void save(() => client.mutate({mutation: PersonalDetailsScreen_DeleteAccountRequestDocument}), {
          // The server sets no end to wait for here: a deletion date on the profile is enough to
          // show that the request arrived.
          isApplied: async () => {
            const data = await queryUncached(client, PersonalDetailsScreenQueryDocument, {});
            return Boolean(data?.me?.profile?.deletionInitiatedAt);
          },
          // The refetch isn't awaited, so the dialog appears at once. When the new
          // deletionInitiatedAt arrives, the button changes its label and becomes disabled.
          onSaved: () => {
            void refetchActive(client, [PersonalDetailsScreenQueryDocument]);
            showSuccessDialog();
          },
        }),
    });

  // The free label takes precedence, whether or not a deletion has been initiated. For others the
  // label tells an open request from one already sent.
  const label = isFree
    ? tDeletion('request_deletion_modal.title')
    : tDeletion(deletionInitiatedAt ? 'request_deletion_sent' : 'request_deletion');
  // The error colour marks an action that can still be taken. Once a deletion has been initiated,
  // the label is plain and the button disabled.
  return (
    <Button
      colorVariant="ghost"
      alignSelf="center"
      text={deletionInitiatedAt ? label : <Button.Text color="$textError">{label}</Button.Text>}
      disabled={Boolean(deletionInitiatedAt)}
      loading={isSaving}
      onPress={() => (isFree ? handleFreeAccountDeletion(clientPeriod.id) : handleRequestAccountDeletion())}
    />
  );
}
