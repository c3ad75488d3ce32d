export interface PermissionAnswer {
  granted: boolean;
  status: 'granted' | 'denied' | 'undetermined';
}

export interface Permission {
  get: () => Promise<PermissionAnswer>;
  /** Asks the user, unless the answer is known already. */
  request: () => Promise<PermissionAnswer>;
}
