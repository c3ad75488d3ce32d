/*
 * Shows the system's alert dialog with a title and message.
 */
import {Alert} from 'react-native';

export const nativeAlert = (title: string, message: string) => Alert.alert(title, message);
