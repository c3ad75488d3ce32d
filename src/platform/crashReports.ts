import * as Sentry from '@sentry/react-native';

import type {Breadcrumb, ReportContext, ReportedUser} from './crashReports.types';
import {stripQueryStrings} from './stripQueryStrings';

const dsn = process.env.EXPO_PUBLIC_CRASH_REPORTS_DSN;

// Without a DSN, all calls below do nothing, but still return an event id.
if (dsn) Sentry.init({dsn, sendDefaultPii: false, beforeBreadcrumb: stripQueryStrings});

let lastUser: ReportedUser | null = null;

export const crashReports = {
  /** Returns the id with which support can find the report. */
  captureException: (error: unknown, context?: ReportContext): string => Sentry.captureException(error, context),
  captureMessage: (message: string, context?: ReportContext): string => Sentry.captureMessage(message, context),
  addBreadcrumb: (breadcrumb: Breadcrumb) => Sentry.addBreadcrumb(breadcrumb),
  setTag: (name: string, value: string) => Sentry.setTag(name, value),
  setUser: (user: ReportedUser) => {
    lastUser = user;
    Sentry.setUser(user);
  },
  /** After a logout, reports still contain the last user's id, marked as signed out. */
  setLastSignedInUser: () => Sentry.setUser(lastUser && {id: lastUser.id, isSignedIn: false}),
  /** Clears tags, user and breadcrumbs. */
  clearScope: () => {
    Sentry.getCurrentScope().clear();
    Sentry.getIsolationScope().clear();
  },
};
