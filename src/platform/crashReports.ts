import * as Sentry from '@sentry/react-native';

const dsn = process.env.EXPO_PUBLIC_CRASH_REPORTS_DSN;

// Without a key every call below is a no-op that still answers with an event id.
if (dsn) Sentry.init({dsn, sendDefaultPii: false});

interface ReportContext {
  /** `module` names the place in the code. */
  tags?: Record<string, string | number | undefined>;
  extra?: Record<string, unknown>;
  /** "log" marks a failure that the app expects and survives. */
  level?: 'log' | 'warning' | 'error' | 'fatal';
}

type User = {id: string} & Record<string, string | undefined>;

let lastUser: User | null = null;

export const crashReports = {
  /** Reports a failure and gives the id under which support finds it. */
  captureException: (error: unknown, context?: ReportContext): string => Sentry.captureException(error, context),
  captureMessage: (message: string, context?: ReportContext): string => Sentry.captureMessage(message, context),
  addBreadcrumb: (breadcrumb: {message: string; type?: string; category?: string; data?: Record<string, unknown>}) =>
    Sentry.addBreadcrumb(breadcrumb),
  setTag: (name: string, value: string) => Sentry.setTag(name, value),
  setUser: (user: User) => {
    lastUser = user;
    Sentry.setUser(user);
  },
  /** After a logout, reports still tell whose phone it was, but not as somebody signed in. */
  setLastSignedInUser: () => Sentry.setUser(lastUser && {id: lastUser.id, isSignedIn: false}),
  /** Forgets tags, user and breadcrumbs. */
  clearScope: () => {
    Sentry.getCurrentScope().clear();
    Sentry.getIsolationScope().clear();
  },
};
