import {DateTimePickerAndroid} from '@react-native-community/datetimepicker';
import {act} from '@testing-library/react-native';

/** What the system's dialog for a date or a time was last opened with. */
export const getDateQuestion = () => jest.mocked(DateTimePickerAndroid.open).mock.lastCall?.[0];

/** Answers it, as a person would. */
export const chooseDate = (date: Date) =>
  // A form's answer is a promise, for which the step would wait.
  act(() => {
    getDateQuestion()?.onValueChange?.({nativeEvent: {timestamp: 0, utcOffset: 0}} as never, date);
  });
