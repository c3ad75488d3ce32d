import type {AppStack} from '@/shared/navigation';

export function useOverviewScreens({Stack}: {Stack: AppStack}) {
  return <Stack.Group>{[]}</Stack.Group>;
}
