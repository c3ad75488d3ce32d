import type {AppStack} from '@/shared/navigation';

/** Coaches have it too. */
export function useActivityHistoryScreens({Stack}: {Stack: AppStack}) {
  return <Stack.Group>{[]}</Stack.Group>;
}

export function useActivityLogScreens({Stack}: {Stack: AppStack}) {
  return <Stack.Group>{[]}</Stack.Group>;
}
