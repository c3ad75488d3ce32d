import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {useAtomValue} from 'jotai';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {StatusBar} from '@/shared/screen';
import {BottomBar, Button, ScrollView, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import type {GetPerformanceItem, PerformanceItem} from '../model/performanceItems';
import type {TrainingSet} from '../model/slides';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {SessionListViewHeader} from './SessionListViewHeader';
import {TrainingSessionHistoryScreenList} from './TrainingSessionHistoryScreenList';
import {TrainingSessionHistoryScreenRestTimer} from './TrainingSessionHistoryScreenRestTimer';

interface TrainingSessionListViewProps {
  /** In the client's units. */
  session: {
    name: string | null;
    totalExercises: number | null;
    totalSets: number | null;
    workoutSessionSets: readonly TrainingSet[] | null;
  };
  performanceItemsMap: ReadonlyMap<string, PerformanceItem>;
  getPerformanceItem: GetPerformanceItem;
}

const NO_SETS: readonly TrainingSet[] = [];

/** A session under way as one list, for those who know their exercises. */
export function TrainingSessionListView({
  session,
  performanceItemsMap,
  getPerformanceItem,
}: TrainingSessionListViewProps) {
  const {bottom} = useSafeAreaInsets();
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <StatusBar style="dark" />
      <SessionListViewHeader
        sessionName={session.name ?? ''}
        sets={session.workoutSessionSets ?? NO_SETS}
        performanceItemsMap={performanceItemsMap}
      />
      <ScrollView f={1} contentContainerStyle={{p: '$16', pb: bottom + 80, gap: '$16'}}>
        <TrainingSessionHistoryScreenList session={session} getPerformanceItem={getPerformanceItem} />
      </ScrollView>
      <CompleteButton />
      <TrainingSessionHistoryScreenRestTimer />
    </YStack>
  );
}

/** Makes room for a rest. */
function CompleteButton() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {bottom} = useSafeAreaInsets();
  const {surfaceSecondary} = useColors();
  const {endSession, restTimerAtom} = useTrainingSessionContext();
  const isResting = useAtomValue(restTimerAtom) !== null;
  if (isResting) return null;
  return (
    <YStack pos="absolute" l={0} right={0} b={0} px="$16" pt="$32" pb={bottom + 16} pointerEvents="box-none">
      {/* What is scrolled below the button fades out. */}
      <LinearGradient
        colors={[transparentize(surfaceSecondary, 1), surfaceSecondary]}
        locations={[0, 0.5]}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
      <BottomBar />
      <Button colorVariant="positive" text={t('complete_session')} onPress={endSession} />
    </YStack>
  );
}
