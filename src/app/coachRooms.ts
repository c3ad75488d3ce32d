/*
 * Maps the names of the coach's tab screens to the getters of their lazy screens, without calling
 * them.
 */
import {getClientListScreen} from '@/coach/client-list';
import {getLeadListScreen} from '@/coach/leads';
import {getLiveSessionListScreen} from '@/features/live';
import {getGroupListScreen} from '@/features/messenger';
import type {lazyScreen} from '@/shared/navigation';

type Getter = ReturnType<typeof lazyScreen>;

/** What stands behind each of the coach's tabs. */
export const tabScreens: {
  /**
   * The names are optional, so code that looks one up must handle `undefined`.
   */
  [Name in 'ClientListScreen' | 'LeadListScreen' | 'LiveSessionListScreen' | 'GroupListScreen']?: Getter;
} = {
  ClientListScreen: getClientListScreen,
  LeadListScreen: getLeadListScreen,
  LiveSessionListScreen: getLiveSessionListScreen,
  GroupListScreen: getGroupListScreen,
};
