import type {AppStack} from '@/shared/navigation';

export const useWorkoutHistoryScreens = ({Stack}: {Stack: AppStack}) => <Stack.Group>{[]}</Stack.Group>;
