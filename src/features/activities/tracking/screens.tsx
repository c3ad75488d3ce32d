import type {AppStack} from '@/shared/navigation';

export function useLocationTrackingScreens({Stack}: {Stack: AppStack}) {
  return <Stack.Group>{[]}</Stack.Group>;
}
