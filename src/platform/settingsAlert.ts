import {Alert} from 'react-native';

import type {SettingsAlert} from './settingsAlert.types';

/** The phone's own notice that something is not permitted, with a way to the settings where it can be. */
export function settingsAlert({title, message, cancel, openSettings, onOpenSettings, onCancel}: SettingsAlert) {
  Alert.alert(title, message, [
    {text: cancel, style: 'cancel', onPress: onCancel},
    {text: openSettings, onPress: onOpenSettings},
  ]);
}
