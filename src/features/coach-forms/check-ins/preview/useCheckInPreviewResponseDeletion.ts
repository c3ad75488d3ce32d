import {useApolloClient} from '@apollo/client/react';

import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {
  CheckInResponseDocument,
  Delete_Form_ResponseDocument,
} from '@/api/operations/check-ins/CheckInResponse.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';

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
  const {isDeleting, remove} = useDelete({
    module: 'CheckInPreviewResponseDeletion',
    question: {
      title: t('check_in.response_deletion_modal.title'),
      description: t('check_in.response_deletion_modal.description'),
    },
    send: () => client.mutate({mutation: Delete_Form_ResponseDocument, variables: {formResponseId: responseId}}),
    isGone: async () => {
      const variables = {input: {limit: MORE_THAN_ANYBODY_HAS}};
      const data = await queryUncached(client, CheckinWidget_MeasurementHistoryDocument, variables);
      const history = data?.me?.profile?.measurementHistoryWithPagination;
      return (
        history?.measurements?.length === history?.total &&
        history?.measurements?.every(one => one?.coachFormResponseId !== responseId) === true
      );
    },
    deletedTitle: t('check_in.response_deletion_modal.message'),
    onDeleted: () => void refetchWeightGoal().catch(() => undefined),
    failureTitle: t('common.unknown_error'),
    changes,
    closesWith: responseId,
  });
  return {isDeleting, askToDelete: () => remove({id: responseId})};
}
