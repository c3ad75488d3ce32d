/*
 * Loads the weight logs and shows them as one list, with the chart as its header and a menu behind
 * a header button. `select` turns the query's data into logs, which go to the list and from there
 * to the chart and the rows. The skeleton is the same chart header without logs.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {useHeaderButton} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {isMissing} from '@/shared/widgets';
import {Button, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {getWeightLogs, type WeightLog, WeightLogsQuery} from '../weightLogs';
import {WeightGoalDetailsScreenActionSheet} from './WeightGoalDetailsScreenActionSheet';
import {WeightHistory} from './WeightHistory';
import {WeightLogRow} from './WeightLogRow';

/** How the client's weight has changed, and every weight behind it. */
export function WeightGoalDetailsScreen() {
  // For a missing metric history `select` gives undefined, not an empty list. Otherwise logs that
  // aren't known would look like none, and the button for an empty list would appear.
  const query = useQuery(WeightLogsQuery);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});
  return (
    <YStack f={1} bg="$surfaceTertiary">
      <QueryContent
        query={query}
        select={data => (isMissing(query, data.me?.profile?.metricHistory) ? undefined : getWeightLogs(data))}
        skeleton={<WeightHistory weightLogs={[]} />}
        module="WeightGoalDetailsScreen"
      >
        {weightLogs => <WeightGoalDetailsScreenWeightLogs measurements={weightLogs} />}
      </QueryContent>
      <WeightGoalDetailsScreenActionSheet open={isMenuOpen} onClose={() => setIsMenuOpen(false)} />
    </YStack>
  );
}

/**
 * The header is there with or without logs; only the rows give way to the button. Each row gets
 * the whole list beside its own log.
 */
export function WeightGoalDetailsScreenWeightLogs({measurements}: {measurements: readonly WeightLog[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  // Added to the padding so that the last row can scroll clear of the system's bottom area: an
  // inset of 34 gives 58.
  const {bottom} = useSafeAreaInsets();
  const navigation = useNavigation();
  // Without params, so the form opens for a new weight.
  const logWeight = () => navigation.navigate('CreateNewWeightMeasurementScreen');
  return (
    <List
      data={measurements}
      keyExtractor={({id}) => id}
      renderItem={({item}) => <WeightLogRow log={item} all={measurements} />}
      ListHeaderComponent={<WeightHistory weightLogs={measurements} />}
      ListEmptyComponent={<Button mx="$16" colorVariant="secondary" text={t('log_weight')} onPress={logWeight} />}
      contentContainerStyle={{paddingBottom: bottom + 24}}
    />
  );
}
