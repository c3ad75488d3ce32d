export interface ReportContext {
  /** Always set `module`, the component or function that reports the error. */
  tags?: Record<string, string | number | undefined>;
  extra?: Record<string, unknown>;
  /** Use "log" for expected errors that the app handles. */
  level?: 'log' | 'warning' | 'error' | 'fatal';
}

export type ReportedUser = {id: string} & Record<string, string | undefined>;

export interface Breadcrumb {
  message: string;
  type?: string;
  category?: string;
  data?: Record<string, unknown>;
}
