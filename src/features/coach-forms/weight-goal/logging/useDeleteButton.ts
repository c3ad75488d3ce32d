/*
 * Sets up the header's delete action for a weight log through `useDeleteInHeader`. It supplies the
 * texts of the confirmation, the mutation, a check for whether the log is gone, and the queries
 * that the deletion changes.
 */
import {useApolloClient} from '@apollo/client/react';

import {DeleteMeasurementDocument} from '@/api/operations/weight/WeightLogs.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDeleteInHeader} from '@/shared/form';

import {getWeightLogs, WeightLogsQuery, weightQueries} from '../weightLogs';

/** In the header of a weight that exists. Gives whether it is being deleted. */
export function useDeleteButton(logId: string | undefined) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  return useDeleteInHeader(logId, {
    module: 'CreateNewWeightMeasurementScreen',
    question: {
      title: t('weight_goal.weight_delete_confirmation.title'),
      description: t('weight_goal.weight_delete_confirmation.description'),
    },
    // `isGone` below reads the list past the cache, which could still hold the log.
    send: ({id}) => client.mutate({mutation: DeleteMeasurementDocument, variables: {id}}),
    isGone: async ({id}) => lacksId(getWeightLogs(await queryUncached(client, WeightLogsQuery, {})), id),
    deletedTitle: t('weight_goal.weight_update_status.delete_success'),
    changes: weightQueries,
  });
}
