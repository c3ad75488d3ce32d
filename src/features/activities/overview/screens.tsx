import type {AppStack} from '@/shared/navigation';

export function useOverviewScreens(_: {Stack: AppStack}) {
  return null;
}
