import type {SettingsAlert} from './settingsAlert.types';

/** Web pages can't open the browser's settings, so there is only one button. */
export function settingsAlert({title, message, onCancel}: SettingsAlert) {
  window.alert(`${title}\n\n${message}`);
  onCancel?.();
}
