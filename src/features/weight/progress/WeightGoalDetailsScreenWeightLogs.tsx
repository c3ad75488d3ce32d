/*
 * Lists the weight logs below the chart, which is the list's header and therefore scrolls with the
 * rows. Rows get the whole array too, because they work out their rounded corners from their
 * position in it. Without logs, a button to add one takes their place.
 */
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {Button} from '@/ui';
import {List} from '@/ui/layout/List';

import type {WeightLog} from '../weightLogs';
import {WeightHistory} from './WeightHistory';
import {WeightLogRow} from './WeightLogRow';

export function WeightGoalDetailsScreenWeightLogs({measurements}: {measurements: readonly WeightLog[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {bottom} = useSafeAreaInsets();
  const navigation = useNavigation();
  // Without params, the form creates a new log.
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
