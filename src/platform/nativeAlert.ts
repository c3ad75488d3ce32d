import {Alert} from 'react-native';

/** The phone's own notice, with one button that closes it. */
export const nativeAlert = (title: string, message: string) => Alert.alert(title, message);
