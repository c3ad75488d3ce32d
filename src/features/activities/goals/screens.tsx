import type {AppStack} from '@/shared/navigation';

export function useTrackingGoalsScreens(_: {Stack: AppStack}) {
  return null;
}
