/**
 * The web version shows only the title and message, then calls `onCancel`.
 */
export interface SettingsAlert {
  title: string;
  message: string;
  cancel: string;
  openSettings: string;
  onOpenSettings: () => void;
  onCancel?: () => void;
}
