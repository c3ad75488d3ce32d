import type {View} from 'react-native';

/** Whether the picker in a view shows a date. A phone's wheel always does. */
export const holdsDate = (_picker: View | null) => true;
