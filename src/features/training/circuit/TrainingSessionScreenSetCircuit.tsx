/*
 * Presents a circuit in the player before it starts, with planned times, note, equipment and
 * exercises. The start button opens the circuit's own screen and hands over the session context,
 * the set and goToNextSet as params. The exercises appear either as one row each, covering all
 * rounds, or as the full list. The client can switch between the two, and each time the slide
 * gains focus, a completed set opens the full list.
 */
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useStore} from 'jotai';
import {useCallback, useMemo, useState} from 'react';
import {useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {Button, IconButton, ScrollView, Text, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import type {PerformanceItemAtom} from '../model/performanceItems';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {RestTimeAfterSessionSetSection} from '../set-card/RestTimeAfterSessionSetSection';
import {Equipment} from '../slides/Equipment';
import {SessionMenuButton} from '../slides/SessionMenuButton';
import {CircuitExerciseList} from './CircuitExerciseList';
import {CircuitExerciseListItem} from './CircuitExerciseListItem';
import {CircuitRestTimer} from './CircuitRestTimer';
import {getTotalExerciseDuration} from './getTotalExerciseDuration';

/** The slide from which the client starts a circuit. */
export function TrainingSessionScreenSetCircuit() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {width} = useWindowDimensions();
  const {top} = useSafeAreaInsets();
  const bottom = useFooterButtonInset();
  const navigation = useNavigation();
  const sessionContext = useTrainingSessionContext();
  const {goToNextSet} = useTrainingSetSlideContext();
  const {slide} = useTrainingExerciseContext();
  const {isExpanded, toggle, itemAtoms} = useExpansion();
  // Exercises often share equipment, and the Set keeps each item once, in the order of first use.
  // Exercises without equipment add nothing.
  const equipment = [...new Set(slide.exercises.flatMap(({exercise}) => exercise.equipment ?? []))];

  // The circuit screen reads these values from its params instead of from the providers around
  // this slide. Its end slide calls goToNextSet to move this player on.
  const start = () => navigation.navigate('TrainingSessionCircuitScreen', {sessionContext, set: slide, goToNextSet});
  return (
    <YStack f={1} width={width} pt={top + 24} bg="$surfaceInvert">
      <XStack ai="center" jc="space-between" px="$16" pb="$12">
        <Text variant="title2" color="$textInvertPrimary" accessibilityRole="header">
          {t('activity.type_.circuit')}
        </Text>
        <SessionMenuButton source="CircuitActionSheet" variant="primaryLight" />
      </XStack>
      <ScrollView f={1} contentContainerStyle={{gap: 16, paddingBottom: 24}}>
        <CircuitRestTimer />
        <YStack px="$16" gap="$16">
          <PlannedTimes />
          <Text color="$textInvertPrimary">{slide.setNote || t('default_circuit_note')}</Text>
          <RestTimeAfterSessionSetSection set={slide} px={0} color="$textInvertPrimary" />
          {equipment.length > 0 && <Equipment equipment={equipment} />}
        </YStack>
        {isExpanded ? (
          <CircuitExerciseList slide={slide} />
        ) : (
          <YStack>
            {slide.exercises.map((exercise, index) => {
              // An exercise without any performance item has no first atom, and its row is left
              // out. Taking the first atom separately also proves to TypeScript that the array
              // passed on isn't empty.
              const [first, ...others] = itemAtoms[index] ?? [];
              return (
                first && (
                  <CircuitExerciseListItem
                    key={exercise.id}
                    trainingExercise={exercise}
                    index={index}
                    performanceItemAtoms={[first, ...others]}
                  />
                )
              );
            })}
          </YStack>
        )}
        <IconButton
          icon={isExpanded ? 'ChevronUpIcon' : 'ChevronDownIcon'}
          variant="primaryLight"
          alignSelf="center"
          width={96}
          aria-label={t(isExpanded ? 'read_less' : 'read_more')}
          aria-expanded={isExpanded}
          onPress={toggle}
        />
      </ScrollView>
      <YStack px="$16" pt="$12" pb={bottom}>
        <Button text={t('start_circuit')} colorVariant="secondary" onPress={start} />
      </YStack>
    </YStack>
  );
}

/** Lists each round separately as soon as one of them has a completed set. */
function useExpansion() {
  // Reads the atoms on demand and doesn't subscribe to them. Checking a row in the short list
  // therefore doesn't expand it under the client's finger.
  const store = useStore();
  const {getPerformanceItem} = useTrainingSessionContext();
  // Each exercise gets one lookup per round, so 2 exercises with 3 rounds give two arrays of up to
  // 3 atoms. Rounds without a performance item drop out, so a position in the inner array equals
  // the round only if none is missing before it.
  const {exercises, rounds} = useTrainingExerciseContext().slide;
  const [isExpanded, setIsExpanded] = useState(false);
  /** For each exercise, one atom per round. */
  const itemAtoms = useMemo(
    () =>
      exercises.map(({uniqueExerciseId}) =>
        Array.from(
          {length: rounds},
          (_, roundIndex) => getPerformanceItem({uniqueExerciseId, roundIndex})?.atom,
        ).filter((itemAtom): itemAtom is PerformanceItemAtom => itemAtom !== undefined),
      ),
    [exercises, rounds, getPerformanceItem],
  );
  // Runs when the slide gains focus, for example on the way back from the circuit screen, and when
  // its callback changes. The callback has to be stable: a new one on each render would expand the
  // list again right after the client collapses it.
  useFocusEffect(
    useCallback(() => {
      // Only ever expands. Without a completed set, the list stays as the client left it.
      if (itemAtoms.flat().some(itemAtom => store.get(itemAtom).isCompleted)) setIsExpanded(true);
    }, [itemAtoms, store]),
  );
  return {itemAtoms, isExpanded, toggle: () => setIsExpanded(old => !old)};
}

/**
 * Texts for the number of rounds, the rest between them and the total time. With exercises of 30
 * and 40 seconds, rests of 10 and 20 seconds and 2 rounds, the total is (30 + 10 + 40 + 20) * 2 =
 * 200 seconds, or 3 min, 20 sec.
 */
function PlannedTimes() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDurationToString} = useFormatDuration();
  const {slide} = useTrainingExerciseContext();
  // Plan times are in milliseconds, while the formatter takes whole seconds. A started second is
  // cut off: 1,999 ms count as 1.
  const toText = (milliseconds: number) =>
    formatDurationToString({durationInSeconds: Math.floor(milliseconds / 1000), delimeter: ', '});
  // The rest after the last exercise is the one between rounds.
  const restBetweenRounds = slide.exercises.at(-1)?.restTime;
  // Boolean keeps a rest of 0 from being rendered as a bare number, which React Native doesn't
  // accept outside of a Text. The same check justifies the non-null assertion.
  return (
    <YStack gap="$4">
      <Text color="$textInvertPrimary">{t('set_types_short.round_count', {count: slide.rounds})}</Text>
      {Boolean(restBetweenRounds) && (
        <Text color="$textInvertPrimary">{t('activity.rest_between_rounds', {value: toText(restBetweenRounds!)})}</Text>
      )}
      <Text color="$textInvertPrimary">
        {t('activity.total_time', {value: toText(getTotalExerciseDuration(slide))})}
      </Text>
    </YStack>
  );
}
