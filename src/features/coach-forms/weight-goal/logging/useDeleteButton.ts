import {useApolloClient} from '@apollo/client/react';

import {DeleteMeasurementDocument} from '@/api/operations/weight/WeightLogs.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {useHeaderButton} from '@/shared/navigation';

import {getWeightLogs, weightQueries, WeightLogsQuery} from '../weightLogs';

/** In the header of a weight that exists. Gives whether it is being deleted. */
export function useDeleteButton(logId: string | undefined) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {isDeleting, remove} = useDelete({
    module: 'CreateNewWeightMeasurementScreen',
    question: {
      title: t('weight_goal.weight_delete_confirmation.title'),
      description: t('weight_goal.weight_delete_confirmation.description'),
    },
    send: ({id}) => client.mutate({mutation: DeleteMeasurementDocument, variables: {id}}),
    isGone: async ({id}) =>
      getWeightLogs(await askServer(client, WeightLogsQuery, {}))?.every(log => log.id !== id) ?? false,
    deletedTitle: t('weight_goal.weight_update_status.delete_success'),
    changes: weightQueries,
    closesWith: logId,
  });
  useHeaderButton(
    'left',
    logId !== undefined &&
      !isDeleting && {
        icon: 'TrashIcon',
        label: t('common.delete'),
        onPress: () => remove({id: logId}),
      },
  );
  return isDeleting;
}
