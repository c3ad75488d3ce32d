export interface PermissionResult {
  granted: boolean;
  status: 'granted' | 'denied' | 'undetermined';
}

export interface Permission {
  get: () => Promise<PermissionResult>;
  /** Asks the user, unless they have already decided. */
  request: () => Promise<PermissionResult>;
}
