import type {AppStack} from '@/shared/navigation';

export function useLocationTrackingScreens(_: {Stack: AppStack}) {
  return null;
}
