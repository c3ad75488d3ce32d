import type {AppStack} from '@/shared/navigation';

/** Coaches have it too. */
export function useActivityHistoryScreens(_: {Stack: AppStack}) {
  return null;
}

export function useActivityLogScreens(_: {Stack: AppStack}) {
  return null;
}
