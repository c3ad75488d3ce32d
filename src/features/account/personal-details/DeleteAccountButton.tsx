import {useMutation} from '@apollo/client/react';

import {
  PersonalDetailsScreen_DeleteAccountRequestDocument,
  PersonalDetailsScreen_DeleteFreeAccountDocument,
  type PersonalDetailsScreenQueryQuery,
} from '@/api/operations/account/PersonalDetails.generated';
import {CoachProductType} from '@/api/schemaTypes.generated';
import {useLogout} from '@/core/login/useLogout';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Button, Dialog, Toast} from '@/ui';

interface DeleteAccountButtonProps {
  profile: NonNullable<NonNullable<PersonalDetailsScreenQueryQuery['me']>['profile']>;
}

/** Ends a free membership at once; for every other one it asks the server, which takes days. */
export function DeleteAccountButton({profile: {clientPeriod, deletionInitiatedAt}}: DeleteAccountButtonProps) {
  const {t} = useMobileTranslation();
  const {t: tDeletion} = useMobileTranslation({keyPrefix: 'you.account_deletion'});
  const {logout} = useLogout();
  const [deleteFreeAccount, {loading: isDeleting}] = useMutation(PersonalDetailsScreen_DeleteFreeAccountDocument);
  const [requestDeletion, {loading: isRequesting}] = useMutation(PersonalDetailsScreen_DeleteAccountRequestDocument);
  const isFree = clientPeriod?.product?.details?.type === CoachProductType.Free;

  const tellFailure = (error: unknown) => {
    crashReports.captureException(error, {tags: {module: 'DeleteAccountButton'}});
    Toast.show({status: 'error', title: t('common.unknown_error')});
  };

  const ask = (question: {title: string; description: string; submitLabel: string; onSubmit: () => void}) =>
    Dialog.show({...question, cancelLabel: t('common.cancel'), variant: 'destructive'});

  const handleFreeAccountDeletion = (clientPeriodId: string) =>
    ask({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('free_description'),
      submitLabel: t('common.confirm'),
      onSubmit: () => void deleteFreeAccount({variables: {clientPeriodId}}).then(logout, tellFailure),
    });

  const showSuccessDialog = () =>
    Dialog.show({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('request_deletion_modal.success'),
      submitLabel: t('common.close'),
      onSubmit: () => undefined,
    });

  const handleRequestAccountDeletion = () =>
    ask({
      title: tDeletion('request_deletion_modal.title'),
      description: tDeletion('request_deletion_modal.description'),
      submitLabel: tDeletion('request_deletion_modal.confirm_button'),
      onSubmit: () => void requestDeletion().then(showSuccessDialog, tellFailure),
    });

  const label = isFree
    ? tDeletion('request_deletion_modal.title')
    : tDeletion(deletionInitiatedAt ? 'request_deletion_sent' : 'request_deletion');
  return (
    <Button
      colorVariant="ghost"
      alignSelf="center"
      text={deletionInitiatedAt ? label : <Button.Text color="$textError">{label}</Button.Text>}
      disabled={Boolean(deletionInitiatedAt)}
      loading={isDeleting || isRequesting}
      onPress={() => (isFree ? handleFreeAccountDeletion(clientPeriod.id) : handleRequestAccountDeletion())}
    />
  );
}
