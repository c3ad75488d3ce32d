import {DateTimePickerAndroid} from '@react-native-community/datetimepicker';
import {act} from '@testing-library/react-native';

/** The options of the last date or time picker that was opened. */
export const getDatePickerOptions = () => jest.mocked(DateTimePickerAndroid.open).mock.lastCall?.[0];

/** Confirms a date in the picker. */
export const chooseDate = (date: Date) =>
  // Braces, because `act` would wait for the promise that a form returns.
  act(() => {
    getDatePickerOptions()?.onValueChange?.({nativeEvent: {timestamp: 0, utcOffset: 0}} as never, date);
  });
