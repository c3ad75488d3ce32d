import type {AppStack} from '@/shared/navigation';

export const useWorkoutPlayerScreens = ({Stack}: {Stack: AppStack}) => <Stack.Group>{[]}</Stack.Group>;
