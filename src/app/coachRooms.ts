import type {lazyScreen} from '@/shared/navigation';

import {getCoachHomeScreen} from './CoachHomeScreen';

type Getter = ReturnType<typeof lazyScreen>;

/**
 * What stands behind each of the coach's tabs. A room lets its tab in with a line, and until then the bar does without:
 *
 *     ClientListScreen: getClientListScreen, // @/coach/client-list; CoachHomeScreen goes then, with its texts "coach_home"
 *     LeadListScreen: getLeadListScreen, // @/coach/leads, which gives LeadsTabIcon its `hasBadge` too
 *     LiveSessionListScreen: getLiveSessionListScreen, // @/features/live
 *     GroupListScreen: getGroupListScreen, // @/features/groups
 */
export const tabScreens: {
  [Name in 'ClientListScreen' | 'LeadListScreen' | 'LiveSessionListScreen' | 'GroupListScreen']?: Getter;
} = {
  ClientListScreen: getCoachHomeScreen,
};
