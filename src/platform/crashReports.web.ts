/*
 * Logs exceptions and messages under a random id and ignores breadcrumbs, tags and users. Both
 * capture methods go through `report`, so their callers get an id to show.
 */
import type {Breadcrumb, ReportContext, ReportedUser} from './crashReports.types';

// The browser version is for demos and development, so it logs reports to the console.
function report(error: unknown, {level = 'error', tags}: ReportContext = {}) {
  // Four 32-bit numbers give 32 hex digits. Without padding, a part such as 31 would add "1f"
  // instead of "0000001f".
  const id = crypto
    .getRandomValues(new Uint32Array(4))
    .reduce((text, part) => text + part.toString(16).padStart(8, '0'), '');
  (level === 'error' || level === 'fatal' ? console.error : console.info)(`[report ${id}]`, error, tags ?? '');
  return id;
}

export const crashReports = {
  captureException: (error: unknown, context?: ReportContext): string => report(error, context),
  captureMessage: (message: string, context?: ReportContext): string => report(message, context),
  addBreadcrumb: (_breadcrumb: Breadcrumb) => undefined,
  setTag: (_name: string, _value: string) => undefined,
  setUser: (_user: ReportedUser) => undefined,
  setLastSignedInUser: () => undefined,
  clearScope: () => undefined,
};
