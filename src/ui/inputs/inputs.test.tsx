/*
 * Renders the input components and checks what a user or a screen reader gets from them: texts,
 * labels, callbacks and offsets. `show` supplies the UI providers; the wheel tests and the
 * keyboard offset test do without them. The date picker tests read the options of the opened
 * picker with `getDatePickerOptions` and answer it with `chooseDate`. Where a `describe` block
 * shares a mock, its calls are cleared before each test, so the expected call lists start empty.
 */
import {act, fireEvent, render, screen, userEvent} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {type ReactNode, useState} from 'react';
import {useForm} from 'react-hook-form';
import {Keyboard, ScrollView} from 'react-native';
import {useReanimatedKeyboardAnimation} from 'react-native-keyboard-controller';
import {initialWindowMetrics} from 'react-native-safe-area-context';
import type {ReactTestInstance} from 'react-test-renderer';

import {chooseDate, getDatePickerOptions} from '@testing/chooseDate';

import {UIProviders} from '../gallery/UIProviders';
import {vuiColorTokens} from '../theme/tokens';
import {Counter} from './Counter';
import {DatePicker} from './DatePicker';
import {DurationPickerIOS} from './DurationPickerIOS';
import {dateToDuration, durationToDate} from './durations';
import {FooterButton} from './FooterButton';
import {Form} from './Form';
import {Input, type InputProps} from './Input';
import {SearchInput} from './SearchInput';
import {avoidOffsetAtom, useSoftKeyboardAvoidInputs} from './useSoftKeyboardAvoidInputs';
import {range, Wheel} from './Wheel';

const show = (content: ReactNode) => render(<UIProviders>{content}</UIProviders>);

/**
 * Holds the text as a real caller would. `value` is only the starting text, and a change that
 * `Input` doesn't pass on leaves the old text in place.
 */
function Typed({value: start = '', ...props}: InputProps) {
  const [value, setValue] = useState(start);
  return <Input label="Name" {...props} value={value} onChangeText={setValue} />;
}

describe('Input', () => {
  it('rejects text beyond its limit, but allows shortening a text that is already too long', async () => {
    // The thumb and its skin tone are two code points but one character, so the text starts with 7
    // characters.
    show(<Typed value="👍🏽abcdef" maxInputLength={5} />);
    const field = screen.getByLabelText('Name');
    expect(screen.getByText('7 / 5')).toBeOnTheScreen();
    fireEvent.changeText(field, '👍🏽abcdefg');
    expect(field).toHaveDisplayValue('👍🏽abcdef');
    // 6 characters are still too many, but fewer than 7, so the change is taken.
    fireEvent.changeText(field, '👍🏽abcde');
    expect(screen.getByText('6 / 5')).toBeOnTheScreen();
    fireEvent.changeText(field, '👍🏽abcd');
    // The text is down to 5 now, so the exception for long texts no longer applies and a sixth
    // character is refused.
    fireEvent.changeText(field, '👍🏽abcdx');
    expect(field).toHaveDisplayValue('👍🏽abcd');
  });

  it('shows its error message unless it is disabled', () => {
    show(
      <>
        <Input label="Mail" errorMessage="Not a mail address" />
        <Input label="Old mail" errorMessage="Unknown" isDisabled />
      </>,
    );
    expect(screen.getByText('Not a mail address')).toHaveStyle({color: vuiColorTokens.textError});
    expect(screen.queryByText('Unknown')).toBeNull();
  });
});

it('tells screen readers that a field is required or invalid, and why', () => {
  show(
    <>
      <Input label="Mail" required errorMessage="Not a mail address" />
      <Input label="Name" isDisabled errorMessage="Unknown" />
      <DatePicker label="Start" required errorMessage="Choose a day" value={null} onChange={jest.fn()} />
    </>,
  );
  const mail = screen.getByLabelText('Mail');
  // `aria-describedby` must equal the `nativeID` of the rendered message, or a screen reader can't
  // find the reason. The hint carries the same facts as plain text.
  expect(mail.props).toMatchObject({
    'aria-required': true,
    'aria-invalid': true,
    'aria-describedby': screen.getByText('Not a mail address').props.nativeID,
    accessibilityHint: 'Required. Not a mail address',
  });
  // This field has an error message too, but it is disabled, so nothing is announced.
  expect(screen.getByLabelText('Name').props.accessibilityHint).toBeUndefined();
  // The picker is a button, so the requirement and the error become part of its name, after the
  // label and the prompt.
  expect(screen.getByRole('button', {name: 'Start, select_date, Required, Choose a day'})).toBeOnTheScreen();
});

it('SearchInput shows a clear button instead of the end adornment if it has text', async () => {
  const onChangeText = jest.fn();
  show(<SearchInput placeholder="Search" value="oats" onChangeText={onChangeText} endAdornment="12" />);
  expect(screen.queryByText('12')).toBeNull();
  // `showCancel` is off, so the first button is the clear button.
  await userEvent.press(screen.getAllByRole('button')[0]!);
  // The mock doesn't update `value`, so the field keeps its text. What counts is the single call
  // with an empty one.
  expect(onChangeText.mock.calls).toEqual([['']]);
});

// `minus` and `plus` list what one press of each button reports, and are empty where it must do
// nothing. From outside the bounds, the counter may only move back towards them: 120 goes to 119,
// and -2 to -1.
it.each([
  {value: 0, minus: [], plus: [1]},
  {value: 99, minus: [98], plus: []},
  {value: 120, minus: [119], plus: []},
  {value: -2, minus: [], plus: [-1]},
])('Counter stays within its bounds when starting at $value', async ({value, minus, plus}) => {
  const onChange = jest.fn();
  show(<Counter value={value} onChange={onChange} />);
  // The name is the minus sign U+2212, not a hyphen. `value` stays the same between the presses,
  // so both count from the same start.
  await userEvent.press(screen.getByRole('button', {name: '−'}));
  await userEvent.press(screen.getByRole('button', {name: '+'}));
  expect(onChange.mock.calls.flat()).toEqual([...minus, ...plus]);
});

describe('Wheel', () => {
  // Scrolls to an offset in pixels, 40 for each row, then lets enough time pass for the scrolling
  // to count as ended. `act` applies the state updates that the timers cause.
  const turnTo = (offset: number) => {
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), {nativeEvent: {contentOffset: {x: 0, y: offset}}});
    act(() => jest.advanceTimersByTime(200));
  };
  const onChange = jest.fn();
  beforeEach(() => {
    // `turnTo` advances the clock by hand, which needs fake timers.
    jest.useFakeTimers();
    onChange.mockClear();
  });
  // Later tests need the real clock, for example to wait for a `setTimeout`.
  afterEach(() => jest.useRealTimers());

  it('can be scrolled or changed step by step, up to the last number', () => {
    render(<Wheel label="Servings" values={range(1, 10)} value={9} onChange={onChange} />);
    // 125 / 40 rounds to 3, and index 3 holds the number 4. The 5 extra pixels show that the wheel
    // needn't stop exactly on a row.
    turnTo(3 * 40 + 5);
    const step = (actionName: string) =>
      fireEvent(screen.getByRole('slider'), 'accessibilityAction', {nativeEvent: {actionName}});
    // The mock ignored the 4, so `value` is still 9 and the step leads to 10.
    step('increment');
    screen.rerender(<Wheel label="Servings" values={range(1, 10)} value={10} onChange={onChange} />);
    // The index is clamped to the last number, which is already selected, so this step reports
    // nothing.
    step('increment');
    expect(onChange.mock.calls).toEqual([[4], [10]]);
  });

  it('renders only the numbers around the selected one', () => {
    // 40 rows are rendered on either side of the centre, here 460 to 540.
    render(<Wheel label="Weight" values={range(0, 1500)} value={500} onChange={onChange} />);
    expect(screen.getByText('500')).toBeOnTheScreen();
    expect(screen.queryByText('900')).toBeNull();
    // The jump is far more than a quarter of those 40 rows, so the rendered window moves to 860 to
    // 940, although `value` is still 500.
    turnTo(900 * 40);
    expect(onChange.mock.calls).toEqual([[900]]);
    expect(screen.getByText('900')).toBeOnTheScreen();
    expect(screen.queryByText('500')).toBeNull();
  });

  it('can set a duration that equals a time skipped by today’s clock change', () => {
    // Months count from 0, so this is 14 March, when US time zones skip from 2:00 to 3:00. The
    // time 2:30 doesn't exist there on this day.
    jest.setSystemTime(new Date(2027, 2, 14, 12));
    render(<DurationPickerIOS value={durationToDate(90, 'min')} onChange={(_, date) => onChange(date)} />);
    // The first wheel holds the hours: one step turns 1:30 into 2:30, which is 150 minutes.
    fireEvent(screen.getAllByRole('slider')[0]!, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    expect(dateToDuration(onChange.mock.lastCall?.[0], 'min')).toBe(150);
  });
});

describe('DatePicker', () => {
  const onChange = jest.fn();
  // Forgets the calls of every mock, but keeps their implementations.
  beforeEach(() => jest.clearAllMocks());

  it('picks a date, then a time, and reports both together within the bounds', async () => {
    const minimumDate = new Date(2026, 4, 3, 12);
    show(<DatePicker label="Start" mode="datetime" value={null} onChange={onChange} minimumDate={minimumDate} />);
    await userEvent.press(screen.getByRole('button', {name: 'Start, select_datetime'}));
    expect(getDatePickerOptions()).toMatchObject({mode: 'date', minimumDate});
    chooseDate(new Date(2026, 4, 3, 15));
    // The day alone isn't reported, since the time is still to be chosen.
    expect(onChange).not.toHaveBeenCalled();
    expect(getDatePickerOptions()).toMatchObject({mode: 'time'});
    // 9:00 is before the minimum of 12:00 on the same day, so the minimum itself is reported.
    chooseDate(new Date(2026, 4, 3, 9));
    expect(onChange.mock.calls).toEqual([[minimumDate]]);
  });

  it('picks a duration in 24-hour format and ignores the minimum date', async () => {
    // Stands for 1 hour and 30 minutes: only the time of day counts.
    const value = new Date(2000, 0, 1, 1, 30);
    show(<DatePicker label="Duration" mode="countdown" value={value} onChange={onChange} minimumDate={new Date()} />);
    await userEvent.press(screen.getByRole('button', {name: /^Duration/}));
    // The stored date lies in 2000, so a minimum of today would come after it.
    expect(getDatePickerOptions()).toMatchObject({mode: 'time', is24Hour: true, minimumDate: undefined});
  });

  it('defaults to 0 for a duration and to today for a date', async () => {
    show(
      <>
        <DatePicker label="Duration" mode="countdown" value={null} onChange={onChange} />
        <DatePicker label="Start" value={null} onChange={onChange} />
      </>,
    );
    await userEvent.press(screen.getByRole('button', {name: /^Duration/}));
    // The pattern covers only the start, because `toTimeString` goes on with the time zone of the
    // machine.
    expect(getDatePickerOptions()?.value.toTimeString()).toMatch(/^00:00:00/);
    await userEvent.press(screen.getByRole('button', {name: /^Start/}));
    // Compares days only, as the clock has moved on since the picker opened.
    expect(getDatePickerOptions()?.value.toDateString()).toBe(new Date().toDateString());
  });

  it('is labelled by its start adornment if it has no label', () => {
    show(
      <>
        <DatePicker value={null} onChange={onChange} />
        <DatePicker startAdornment="Date of birth" value={null} onChange={onChange} />
      </>,
    );
    // With neither a label nor an adornment, the name begins with the fallback `when`.
    expect(screen.getAllByRole('button').map(button => button.props.accessibilityLabel)).toEqual([
      'when, select_date',
      'Date of birth, select_date',
    ]);
  });

  it('shows a clear button only if there is a value and it is enabled', async () => {
    const onClear = jest.fn();
    const picker = {label: 'Start', onChange, onClear, clearLabel: 'No start'};
    show(<DatePicker {...picker} value={new Date()} />);
    await userEvent.press(screen.getByRole('button', {name: 'No start'}));
    expect(onClear).toHaveBeenCalledTimes(1);
    // Pressing the clear button must not open the picker as well.
    expect(getDatePickerOptions()).toBeUndefined();
    // Without this, the query at the end would find the clear button of the first picker.
    screen.unmount();
    show(
      <>
        <DatePicker {...picker} value={null} />
        <DatePicker {...picker} value={new Date()} isDisabled />
      </>,
    );
    // Covers both pickers: one has no value, the other has one but is disabled.
    expect(screen.queryByRole('button', {name: 'No start'})).toBeNull();
  });

  it('doesn’t open while it is disabled', async () => {
    show(<DatePicker label="Start" value={null} onChange={onChange} isDisabled />);
    await userEvent.press(screen.getByRole('button', {name: /^Start/}));
    expect(getDatePickerOptions()).toBeUndefined();
  });
});

describe('FooterButton', () => {
  const {frame, insets} = initialWindowMetrics!;
  // Only a type. As a value, `Keyboard` is still the import from React Native, which the `dismiss`
  // spy below relies on.
  type Keyboard = ReturnType<typeof useReanimatedKeyboardAnimation>;
  // A keyboard at rest at a fixed height. The height is negative while it is open, and 0 gives a
  // progress of 0, meaning closed.
  const at = (height: number) =>
    ({height: {get: () => height}, progress: {get: () => (height ? 1 : 0)}}) as unknown as Keyboard;

  // With the keyboard closed, an inset of 0 still gives 32 and an inset of 34 gives 34. With it
  // open, the offset is the keyboard's height alone, without the inset.
  it.each([
    {keyboard: 0, inset: 0, offset: -32},
    {keyboard: 0, inset: 34, offset: -34},
    {keyboard: -300, inset: 34, offset: -300},
  ])(
    'is offset by $offset with the keyboard at $keyboard and a bottom inset of $inset',
    ({keyboard, inset, offset}) => {
      // Must come before rendering, when the component reads the keyboard's state.
      jest.mocked(useReanimatedKeyboardAnimation).mockReturnValue(at(keyboard));
      render(
        <UIProviders metrics={{frame, insets: {...insets, bottom: inset}}}>
          <FooterButton text="Save" testID="save" />
        </UIProviders>,
      );
      let view: ReactTestInstance | null = screen.getByTestId('save');
      // The transform may sit on a wrapper, so this climbs to the nearest view that has one. If
      // none has, `view` ends as null and the expectation below fails.
      while (view && !view.props.jestAnimatedStyle?.value.transform) view = view.parent;
      expect(view?.props.jestAnimatedStyle.value.transform).toEqual([{translateY: offset}]);
    },
  );

  it('closes the keyboard before calling onPressIn', () => {
    // Both callbacks write to one list, which shows their order.
    const calls: string[] = [];
    jest.spyOn(Keyboard, 'dismiss').mockImplementation(() => calls.push('dismiss'));
    show(<FooterButton text="Save" onPressIn={() => calls.push('press')} />);
    // Sends only the start of a press, so closing the keyboard can't depend on the finger being
    // lifted.
    fireEvent(screen.getByRole('button', {name: 'Save'}), 'pressIn');
    expect(calls).toEqual(['dismiss', 'press']);
  });
});

it('keeps the keyboard offset until the last screen that needs it is unmounted', () => {
  function Screen({offset}: {offset: number}) {
    useSoftKeyboardAvoidInputs({extraOffset: offset});
    return null;
  }
  // The atom is read from jotai's default store, which both separately rendered screens share.
  const offset = () => getDefaultStore().get(avoidOffsetAtom);
  const first = render(<Screen offset={45} />);
  const second = render(<Screen offset={50} />);
  expect(offset()).toBe(50);
  second.unmount();
  // The remaining screen asked for 45, but the offset doesn't fall back to it. It stays as last
  // set until nobody needs it.
  expect(offset()).toBe(50);
  first.unmount();
  expect(offset()).toBeNull();
});

it('binds fields to the form by name and shows their validation errors', async () => {
  const onSubmit = jest.fn();
  function Screen() {
    // `onChange` validates at each change, so the error appears without submitting.
    const methods = useForm({defaultValues: {calories: 12, isPublic: false}, mode: 'onChange'});
    return (
      <Form methods={methods}>
        <Form.Input name="calories" label="Calories" rules={{required: 'Please enter a number'}} />
        <Form.Switch name="isPublic" aria-label="Public" />
        <FooterButton text="Save" onPress={() => void methods.handleSubmit(onSubmit)()} />
      </Form>
    );
  }
  show(<Screen />);
  const calories = screen.getByLabelText('Calories');
  expect(calories).toHaveDisplayValue('12');
  fireEvent.changeText(calories, '');
  // Validation is asynchronous, so the message has to be awaited.
  expect(await screen.findByText('Please enter a number')).toBeOnTheScreen();
  fireEvent.changeText(calories, '250');
  await userEvent.press(screen.getByRole('switch', {name: 'Public'}));
  await userEvent.press(screen.getByRole('button', {name: 'Save'}));
  // The calories began as a number but come back as text, because the field reports text and the
  // form doesn't convert it. Only the first argument is compared, as `handleSubmit` also passes on
  // the event.
  expect(onSubmit.mock.calls[0]?.[0]).toEqual({calories: '250', isPublic: true});
});

it('reports a field that the user left empty, unless the app had focused it', async () => {
  // `methods` exists only inside the component, so rendering hands `setFocus` out through this
  // variable. The mock fills it until then.
  let setFocus: (name: 'duration') => void = jest.fn();
  function Screen() {
    const methods = useForm({defaultValues: {distance: '', duration: ''}, mode: 'onBlur'});
    ({setFocus} = methods);
    return (
      <Form methods={methods}>
        <Form.Input name="duration" label="Duration" rules={{required: 'How long?'}} />
        <Form.Input name="distance" label="Distance" rules={{required: 'How far?'}} />
      </Form>
    );
  }
  show(<Screen />);
  setFocus('duration');
  await act(() => new Promise(resolve => setTimeout(resolve))); // the form sets the focus asynchronously
  // Both fields are empty and lose the focus, but only this one got it from the form, so leaving
  // it doesn't count as a visit.
  fireEvent(screen.getByLabelText('Duration'), 'blur');
  fireEvent(screen.getByLabelText('Distance'), 'blur');
  // Awaiting this message first gives validation time to run. Otherwise the missing message below
  // would prove nothing.
  expect(await screen.findByText('How far?')).toBeOnTheScreen();
  expect(screen.queryByText('How long?')).toBeNull();
});
