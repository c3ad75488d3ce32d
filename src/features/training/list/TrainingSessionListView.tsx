/*
 * Lays out a running training session as one scrollable list of its sets, with a header above and
 * a footer below. The session and the performance items come in through props, while the rest
 * state and the end of the session come from the training context. The footer swaps with the rest:
 * the complete button gives way while a rest is running and returns when it is over.
 */
import {useAtomValue} from 'jotai';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {StatusBar} from '@/shared/screen';
import {Button, ScrollView, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import type {GetPerformanceItem, PerformanceItem} from '../model/performanceItems';
import type {TrainingSet} from '../model/slides';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {FadingFooter} from '../slides/FadingFooter';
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

/**
 * One shared array, so a session without sets passes the header the same reference on each render.
 */
const NO_SETS: readonly TrainingSet[] = [];

/** The player's list mode, for clients who know their exercises. */
export function TrainingSessionListView({
  session,
  performanceItemsMap,
  getPerformanceItem,
}: TrainingSessionListViewProps) {
  // Added to the list's bottom padding to leave room below the last row: an inset of 34 gives 34 +
  // 96 = 130.
  const {bottom} = useSafeAreaInsets();
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <StatusBar style="dark" />
      <SessionListViewHeader
        sessionName={session.name ?? ''}
        sets={session.workoutSessionSets ?? NO_SETS}
        performanceItemsMap={performanceItemsMap}
      />
      <ScrollView f={1} contentContainerStyle={{p: '$16', pb: bottom + 96, gap: '$16'}}>
        <TrainingSessionHistoryScreenList session={session} getPerformanceItem={getPerformanceItem} />
      </ScrollView>
      <CompleteButton />
      <TrainingSessionHistoryScreenRestTimer />
    </YStack>
  );
}

/** Hidden during a rest. */
function CompleteButton() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const bottom = useFooterButtonInset();
  const {endSession, restTimerAtom} = useTrainingSessionContext();
  // The atom holds null when no rest is running. Comparing here, in a small component, keeps the
  // subscription away from the list, which doesn't re-render when a rest starts or ends.
  const isResting = useAtomValue(restTimerAtom) !== null;
  if (isResting) return null;
  return (
    <FadingFooter pb={bottom}>
      <Button colorVariant="positive" text={t('complete_session')} onPress={endSession} />
    </FadingFooter>
  );
}
