import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useState} from 'react';
import type {NativeScrollEvent} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {useHeaderButton} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {isMissing} from '@/shared/widgets';
import {Button, ScrollView, Stack, useTheme, YStack} from '@/ui';

import {getWeightLogs, type WeightLog, WeightLogsQuery} from '../weightLogs';
import {useConvertedWeightGraphData} from './useConvertedWeightGraphData';
import {WeightGoalDetailsScreenActionSheet} from './WeightGoalDetailsScreenActionSheet';
import {WeightGoalDetailsScreenMeasurementGraph} from './WeightGoalDetailsScreenMeasurementGraph';
import {WeightGoalDetailsScreenWeightLogs} from './WeightGoalDetailsScreenWeightLogs';

/** How the client's weight has changed, and every weight behind it. */
export function WeightGoalDetailsScreen() {
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  // "none" keeps what is known beside an error.
  const query = useQuery(WeightLogsQuery);

  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});

  return (
    <YStack f={1} bg="$surfaceTertiary">
      <QueryContent
        query={query}
        select={data => (isMissing(query, data.me?.profile?.metricHistory) ? undefined : getWeightLogs(data))}
        skeleton={<WeightHistory weightLogs={NONE} />}
        module="WeightGoalDetailsScreen"
      >
        {weightLogs => (
          <WeightHistory weightLogs={weightLogs}>{weightLogs.length === 0 && <LogWeightButton />}</WeightHistory>
        )}
      </QueryContent>
      <WeightGoalDetailsScreenActionSheet open={isMenuOpen} onClose={() => setIsMenuOpen(false)} />
    </YStack>
  );
}

const NONE: readonly WeightLog[] = [];
/** Who weighs in daily has hundreds of rows. More of them come before the last one is in sight. */
const ROWS_AT_A_TIME = 30;
const isNearEnd = ({contentOffset, contentSize, layoutMeasurement}: NativeScrollEvent) =>
  contentSize.height - contentOffset.y < 3 * layoutMeasurement.height;

interface WeightHistoryProps {
  weightLogs: readonly WeightLog[];
  children?: ReactNode;
}

function WeightHistory({weightLogs, children}: WeightHistoryProps) {
  const {black} = useTheme().color;
  const {bottom} = useSafeAreaInsets();
  const {weightHistory, weightUnit} = useConvertedWeightGraphData({measurements: weightLogs});
  const [rows, setRows] = useState(ROWS_AT_A_TIME);
  return (
    <ScrollView
      f={1}
      contentContainerStyle={{pb: bottom}}
      scrollEventThrottle={50}
      onScroll={({nativeEvent}) => {
        if (rows < weightLogs.length && isNearEnd(nativeEvent)) setRows(rows + ROWS_AT_A_TIME);
      }}
    >
      <Stack bg="$white" py="$16">
        <WeightGoalDetailsScreenMeasurementGraph
          data={weightHistory}
          height={300}
          unit={weightUnit}
          color={black.val}
          hideSubtitle
          showYAxis
        />
      </Stack>
      <WeightGoalDetailsScreenWeightLogs measurements={weightLogs} limit={rows} />
      {children}
    </ScrollView>
  );
}

function LogWeightButton() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const navigation = useNavigation();
  return (
    <Button
      mx="$16"
      colorVariant="secondary"
      text={t('log_weight')}
      onPress={() => navigation.navigate('CreateNewWeightMeasurementScreen')}
    />
  );
}
