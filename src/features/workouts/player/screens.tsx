import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getExerciseScreen = lazyScreen(async () => (await import('./ExerciseScreen')).ExerciseScreen);
const getWorkoutFeedbackScreen = lazyScreen(
  async () => (await import('./feedback/WorkoutSessionFeedback')).WorkoutFeedbackScreen,
);

export function useWorkoutPlayerScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <>
      <Stack.Screen
        name="WorkoutActivity"
        getComponent={getExerciseScreen}
        options={{
          title: t('activity.carousel_title'),
          headerVariant: 'secondary',
          // The screen brings its own ways out and on.
          headerLeft: () => null,
          presentation: 'card',
          animation: 'slide_from_right',
          // A swipe from the edge would leave without the question that going back asks.
          gestureEnabled: false,
        }}
      />
      <Stack.Screen
        name="WorkoutSessionFeedback"
        getComponent={getWorkoutFeedbackScreen}
        options={{title: t('session_feedback'), headerVariant: 'secondary', presentation: 'card'}}
      />
    </>
  );
}
