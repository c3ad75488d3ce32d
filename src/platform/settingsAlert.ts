import {Alert} from 'react-native';

import type {SettingsAlert} from './settingsAlert.types';

/** Explains a missing permission and offers to open the settings. */
export function settingsAlert({title, message, cancel, openSettings, onOpenSettings, onCancel}: SettingsAlert) {
  Alert.alert(title, message, [
    {text: cancel, style: 'cancel', onPress: onCancel},
    {text: openSettings, onPress: onOpenSettings},
  ]);
}
