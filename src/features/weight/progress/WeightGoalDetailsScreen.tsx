/*
 * Loads the weight logs and passes them to the list, which also contains the chart. Until they
 * arrive, a `WeightHistory` without logs serves as the skeleton. The action sheet sits outside
 * `QueryContent`, so its actions don't depend on the query.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {useHeaderButton} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {getLoadedList} from '@/shared/widgets';
import {YStack} from '@/ui';

import {WeightLogsQuery} from '../weightLogs';
import {WeightGoalDetailsScreenActionSheet} from './WeightGoalDetailsScreenActionSheet';
import {WeightGoalDetailsScreenWeightLogs} from './WeightGoalDetailsScreenWeightLogs';
import {WeightHistory} from './WeightHistory';

export function WeightGoalDetailsScreen() {
  const query = useQuery(WeightLogsQuery);
  // Kept here because the header button opens the menu and the sheet closes it.
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});
  return (
    <YStack f={1} bg="$surfaceTertiary">
      <QueryContent
        query={query}
        select={({me}) => getLoadedList(query, me?.profile?.metricHistory)}
        skeleton={<WeightHistory weightLogs={[]} />}
        module="WeightGoalDetailsScreen"
      >
        {weightLogs => <WeightGoalDetailsScreenWeightLogs measurements={weightLogs} />}
      </QueryContent>
      <WeightGoalDetailsScreenActionSheet open={isMenuOpen} onClose={() => setIsMenuOpen(false)} />
    </YStack>
  );
}
