export interface ReportContext {
  /** `module` names the place in the code. */
  tags?: Record<string, string | number | undefined>;
  extra?: Record<string, unknown>;
  /** "log" marks a failure that the app expects and survives. */
  level?: 'log' | 'warning' | 'error' | 'fatal';
}

export type ReportedUser = {id: string} & Record<string, string | undefined>;

export interface Breadcrumb {
  message: string;
  type?: string;
  category?: string;
  data?: Record<string, unknown>;
}
