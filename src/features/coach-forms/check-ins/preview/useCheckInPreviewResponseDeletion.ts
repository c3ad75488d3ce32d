/*
 * Deletes a check-in after the client confirms. The hook gives `useDelete` the request, a check
 * against the measurement history that the check-in is gone, and the queries affected by the
 * change. Callers get the progress flag and a function that starts the flow.
 */
import {useApolloClient} from '@apollo/client/react';

import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {
  CheckInResponseDocument,
  Delete_Form_ResponseDocument,
} from '@/api/operations/check-ins/CheckInResponse.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useWeightGoal} from '@/features/weight/useWeightGoal';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';

import {checkInQueries} from '../../model/checkInQueries';

/** Don't refetch the deleted check-in. */
const changes = checkInQueries.filter(query => query !== CheckInResponseDocument);

/**
 * Meant to cover the history in one request. If more entries exist, `isDeleted` can't confirm a
 * deletion.
 */
const MAX_CHECK_INS = 1000;

export function useCheckInPreviewResponseDeletion(responseId: string) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {refetchWeightGoal} = useWeightGoal();
  const {isDeleting, remove} = useDelete({
    module: 'CheckInPreviewResponseDeletion',
    confirmation: {
      title: t('check_in.response_deletion_modal.title'),
      description: t('check_in.response_deletion_modal.description'),
    },
    send: () => client.mutate({mutation: Delete_Form_ResponseDocument, variables: {formResponseId: responseId}}),
    // True only if the history is complete and no entry belongs to this response. Missing data
    // gives false, because `undefined === true` fails even though both lengths are undefined.
    isDeleted: async () => {
      const variables = {input: {limit: MAX_CHECK_INS}};
      const data = await queryUncached(client, CheckinWidget_MeasurementHistoryDocument, variables);
      const history = data?.me?.profile?.measurementHistoryWithPagination;
      return (
        history?.measurements?.length === history?.total &&
        history?.measurements?.every(one => one?.coachFormResponseId !== responseId) === true
      );
    },
    deletedTitle: t('check_in.response_deletion_modal.message'),
    // A failed refetch must not turn a finished deletion into an error.
    onDeleted: () => void refetchWeightGoal().catch(() => undefined),
    failureTitle: t('common.unknown_error'),
    changes,
    screenItemId: responseId,
  });
  return {isDeleting, askToDelete: () => remove({id: responseId})};
}
