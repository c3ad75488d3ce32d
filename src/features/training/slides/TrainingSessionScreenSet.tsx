/*
 * Builds one exercise slide from layers: the media at the back, a header with its shade, and a
 * card at the bottom that depends on the exercise type. The type and the exercise come from
 * context, so the slide takes no props. The card follows the keyboard and rises when its slide
 * becomes current.
 */
import {useNavigation} from '@react-navigation/native';
import {LinearGradient} from 'expo-linear-gradient';
import {useAtomValue} from 'jotai';
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {useAnimatedStyle, withSpring, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {IconButton} from '@/ui';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

import {tourStepAtom} from '../model/tourStep';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {getGradientColors} from '../timers/getGradientColors';
import {TrainingSessionScreenRestTimer} from '../timers/TrainingSessionScreenRestTimer';
import {Actions} from './Actions';
import {Controls} from './Controls';
import {getExerciseMedia} from './exerciseMedia';
import {SessionMenuButton} from './SessionMenuButton';
import {TrainingSessionScreenMedia} from './TrainingSessionScreenMedia';
import {TrainingSessionScreenSetDrop} from './TrainingSessionScreenSetDrop';
import {TrainingSessionScreenSetStraight} from './TrainingSessionScreenSetStraight';
import {TrainingSessionScreenSetSuper} from './TrainingSessionScreenSetSuper';
import {TrainingSessionScreenSetVideo} from './TrainingSessionScreenSetVideo';
import {TrainingSetExerciseHeader} from './TrainingSetExerciseHeader';

/** The cards of other slides are this much lower. */
const SET_CARD_ANIMATION_TRANSLATE_Y = 16;

/**
 * Types without an entry get the straight-set body. Each body takes no props and reads its slide
 * from context, so a new type needs only a component and a line here.
 */
const bodies: Partial<Record<ActivityType, () => React.ReactNode>> = {
  [ActivityType.Video]: TrainingSessionScreenSetVideo,
  [ActivityType.Superset]: TrainingSessionScreenSetSuper,
  [ActivityType.Dropset]: TrainingSessionScreenSetDrop,
};

/**
 * Without props, `memo` stops all renders that come from the parent. The slide updates through its
 * contexts and the hooks it calls.
 */
export const TrainingSessionScreenSet = memo(() => {
  const {type, exercise} = useTrainingExerciseContext().slide;
  const {videoUri, posterUri} = getExerciseMedia(exercise);
  const Body = bodies[type] ?? TrainingSessionScreenSetStraight;
  return (
    <View style={styles.slide}>
      <TrainingSessionScreenRestTimer />
      <LinearGradient colors={HEADER_GRADIENT} pointerEvents="none" style={styles.headerShade} />
      <Header />
      <TrainingSessionScreenMedia exercise={exercise} />
      <Animated.View pointerEvents="box-none" style={[styles.body, useBodyStyle()]}>
        <Body />
      </Animated.View>
      <Actions videoUri={videoUri} videoPosterUri={posterUri} />
    </View>
  );
});
TrainingSessionScreenSet.displayName = 'TrainingSessionScreenSet';

function Header() {
  const {t} = useMobileTranslation();
  const {top} = useSafeAreaInsets();
  const navigation = useNavigation();
  // A null step means that no tour is running. During the tour, a close button that leaves the
  // screen replaces the session menu.
  const isTourRunning = useAtomValue(tourStepAtom) !== null;
  return (
    <View pointerEvents="box-none" style={styles.header}>
      <Controls hiddenTranslateY={-20} style={{marginTop: top + 24, paddingHorizontal: 16}}>
        <TrainingSetExerciseHeader
          endComponent={
            isTourRunning ? (
              <IconButton
                icon="CloseIcon"
                size="sm"
                variant="primaryLight"
                aria-label={t('common.close')}
                onPress={() => navigation.goBack()}
              />
            ) : (
              <SessionMenuButton source="ExerciseActionSheet" size="sm" variant="primaryLight" />
            )
          }
        />
      </Controls>
    </View>
  );
}

/** The card moves with the keyboard. In supersets it stays in place between slides. */
function useBodyStyle() {
  const {type} = useTrainingExerciseContext().slide;
  const {isCurrentSet} = useTrainingSetSlideContext();
  const {height} = useKeyboardAnimationFix();
  const isSuperset = type === ActivityType.Superset;
  return useAnimatedStyle(() => {
    // A superset counts as raised on each of its slides, so its card neither sinks nor dims while
    // swiping from one exercise to the next.
    const isRaised = isCurrentSet.get() || isSuperset;
    // A negative height means that the keyboard is open. The card then takes that value directly,
    // for example -300, because a spring would lag behind the keyboard. At 0 it springs to its
    // resting place: 0 when raised, 16 lower otherwise.
    const translateY =
      height.get() < 0 ? height.get() : withSpring(isRaised ? 0 : SET_CARD_ANIMATION_TRANSLATE_Y, {mass: 0.5});
    // Cards of other slides fade to 0.6, except on Android, where they stay opaque.
    return {transform: [{translateY}], opacity: withTiming(isRaised || IS_ANDROID ? 1 : 0.6)};
  }, [isSuperset]);
}

/**
 * Runs from dark at the top to transparent, so that the shade has no visible lower edge.
 */
const HEADER_GRADIENT = getGradientColors(0.8, 0.7, 0.3, 0);

/**
 * The `zIndex` values decide the stacking here, not the order of the elements: the media has none
 * and stays at the back although it is rendered after the header. The slide clips whatever reaches
 * beyond it.
 */
const styles = StyleSheet.create({
  slide: {flex: 1, overflow: 'hidden'},
  // Above the video, but below the buttons, which overlap it on small screens.
  headerShade: {position: 'absolute', top: 0, left: 0, right: 0, height: 300, zIndex: 1},
  header: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 3},
  body: {position: 'absolute', left: 0, right: 0, bottom: 0, zIndex: 2},
});
