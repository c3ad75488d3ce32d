import {useApolloClient} from '@apollo/client/react';

import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {
  CheckInResponseDocument,
  Delete_Form_ResponseDocument,
} from '@/api/operations/check-ins/CheckInResponse.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {Dialog, Toast} from '@/ui';

import {checkInQueries} from '../../model/checkInQueries';
import {useWeightGoal} from '../../weight-goal/useWeightGoal';

/** Every query but the one for the check-in that has gone. */
const changes = checkInQueries.filter(query => query !== CheckInResponseDocument);

const MORE_THAN_ANYBODY_HAS = 1000;

/** Deletes a sent check-in once the client has confirmed it, and closes the screen. */
export function useCheckInPreviewResponseDeletion(responseId: string) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {refetchWeightGoal} = useWeightGoal();
  const {isSaving, saveAndClose} = useSaveAndClose({
    module: 'CheckInPreviewResponseDeletion',
    failureTitle: t('common.unknown_error'),
    changes,
  });

  const hasGone = async () => {
    const variables = {input: {limit: MORE_THAN_ANYBODY_HAS}};
    const data = await askServer(client, CheckinWidget_MeasurementHistoryDocument, variables);
    const history = data?.me?.profile?.measurementHistoryWithPagination;
    return (
      history?.measurements?.length === history?.total &&
      history?.measurements?.every(one => one?.coachFormResponseId !== responseId) === true
    );
  };

  const deleteResponse = () =>
    saveAndClose(
      () => client.mutate({mutation: Delete_Form_ResponseDocument, variables: {formResponseId: responseId}}),
      {
        hasArrived: hasGone,
        onSaved: () => {
          refetchWeightGoal().catch(() => undefined);
          Toast.show({status: 'success', title: t('check_in.response_deletion_modal.message')});
        },
      },
    );

  return {
    isDeleting: isSaving,
    askToDelete: () =>
      Dialog.show({
        variant: 'destructive',
        title: t('check_in.response_deletion_modal.title'),
        description: t('check_in.response_deletion_modal.description'),
        submitLabel: t('common.delete'),
        cancelLabel: t('common.cancel'),
        onSubmit: () => void deleteResponse(),
      }),
  };
}
