import type {AppStack} from '@/shared/navigation';

export const useWorkoutTimerScreens = ({Stack}: {Stack: AppStack}) => <Stack.Group>{[]}</Stack.Group>;
