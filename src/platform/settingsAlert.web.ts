import type {SettingsAlert} from './settingsAlert.types';

/** A page can't open the browser's settings, so there is nothing to choose. */
export function settingsAlert({title, message, onCancel}: SettingsAlert) {
  window.alert(`${title}\n\n${message}`);
  onCancel?.();
}
