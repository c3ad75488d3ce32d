/*
 * Renders a small form with one date and one number field and drives it as a user would: typing,
 * pressing, choosing a date, saving. `StepForm` joins the schema, `useForm` and the two fields,
 * and values reach `submitted` once the resolver has accepted them. The picker is driven through
 * `chooseDate` and inspected through `getDatePickerOptions`. `NumberInput` and
 * `FormElementControl` are also rendered on their own, without a form.
 */
import {MockedProvider} from '@apollo/client/testing/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {useForm} from 'react-hook-form';
import {View} from 'react-native';
import {z} from 'zod';

import {UserContext} from '@/core/login/UserContext';
import {i18n} from '@/i18n';
import {Button} from '@/ui';
import {chooseDate, getDatePickerOptions} from '@testing/chooseDate';

import {FormDatePicker} from './FormDatePicker';
import {FormElementControl} from './FormElementControl';
import {FormNumberInput} from './FormNumberInput';
import {FormProviderWithSchema} from './FormProviderWithSchema';
import {numberField} from './numberField';
import {NumberInput} from './NumberInput';

/**
 * The last valid day is 31 January 2027. An empty `steps` is parsed to undefined and gives "How
 * many steps?", while "0" parses but fails `gt(0)`.
 */
const schema = z.object({
  date: z.date().max(new Date(2027, 0, 31), 'Too late'),
  steps: numberField({required: 'How many steps?', notANumber: 'A number'}).pipe(z.number().gt(0)),
});
/**
 * `steps` starts as text because the field holds what was typed; the schema makes a number of it.
 */
const defaultValues = {date: new Date(2027, 0, 5), steps: ''};
const submitted = jest.fn();

function StepForm({isDisabled = false, date = defaultValues.date}) {
  // With `onBlur`, a change alone doesn't normally validate a field. The date test fires neither a
  // blur nor a submit, so its error has to come from confirming the date.
  const methods = useForm({resolver: zodResolver(schema), mode: 'onBlur', defaultValues: {...defaultValues, date}});
  return (
    <UserContext value={{client: 'UnAuthenticated', role: null, setUser: jest.fn()}}>
      <MockedProvider>
        <FormProviderWithSchema methods={methods} schema={schema}>
          <FormDatePicker name="date" label="Date" isDisabled={isDisabled} formatDate={date => date.toDateString()} />
          <FormNumberInput name="steps" label="Steps" unit="steps" maxValue={999} />
          <Button text="Save" onPress={() => void methods.handleSubmit(values => submitted(values))()} />
        </FormProviderWithSchema>
      </MockedProvider>
    </UserContext>
  );
}

/**
 * `handleSubmit` validates asynchronously. The async `act` lets that finish, so errors and
 * submitted values are there once `save` is awaited.
 */
const save = () => act(async () => fireEvent.press(screen.getByText('Save')));

it('displays the decimal separator of the app’s language, whichever is typed', async () => {
  await i18n.changeLanguage('fi-FI');
  const change = jest.fn();
  render(<NumberInput testID="weight" allowDecimal value="71.5" onChange={change} />);
  expect(screen.getByTestId('weight').props.value).toBe('71,5');
  // The mock doesn't change `value`, so both texts are typed over the same "71.5".
  for (const typed of ['71,55', '71.55']) fireEvent.changeText(screen.getByTestId('weight'), typed);
  expect(change.mock.calls).toEqual([['71,55'], ['71,55']]);
  // The language is shared by the whole file, and later tests look for English labels.
  await act(() => i18n.changeLanguage('en-US'));
});

describe('a form with a date and a number', () => {
  it('shows an error for a missing number, ignores digits beyond the maximum, and submits a number', async () => {
    render(<StepForm />);
    await save();
    expect(screen.getByText('How many steps?')).toBeTruthy();

    const steps = screen.getByLabelText('Steps');
    expect(steps.props.accessibilityHint).toContain('How many steps?');
    // Without decimals, `sanitizeNumberInput` cuts "999,5" to "999", which is just within the
    // maximum. For "9995" it returns null, so "999" stays.
    fireEvent.changeText(steps, '999,5');
    fireEvent.changeText(steps, '9995');
    expect(steps.props.value).toBe('999');
    await save();
    expect(submitted).toHaveBeenCalledWith({date: new Date(2027, 0, 5), steps: 999});
  });

  it('validates a date as soon as it is confirmed', async () => {
    render(<StepForm />);
    const field = screen.getByRole('button', {name: 'Press to change date'});
    fireEvent.press(field);
    expect(getDatePickerOptions()?.value).toEqual(new Date(2027, 0, 5));
    // One day after the schema's last valid day.
    chooseDate(new Date(2027, 1, 1));
    await screen.findByText('Too late');
    // The refused date stays displayed next to its error.
    expect(field).toHaveAccessibilityValue({text: 'Mon Feb 01 2027'});
  });

  it('focuses an invalid date on submit', async () => {
    render(<StepForm date={new Date(2027, 1, 1)} />);
    // A valid number leaves the date as the one invalid field.
    fireEvent.changeText(screen.getByLabelText('Steps'), '5');
    // `mockClear` drops earlier calls, so a focus counts if it comes from the submit.
    const focus = jest.spyOn(View.prototype, 'focus').mockClear();
    await save();
    expect(focus).toHaveBeenCalled();
  });

  it('doesn’t open the picker of a disabled date', () => {
    // An earlier test has opened the picker; its recorded calls must not count here.
    jest.clearAllMocks();
    render(<StepForm isDisabled />);
    const field = screen.getByRole('button', {name: 'Press to change date'});
    fireEvent.press(field);
    expect(field).toBeDisabled();
    expect(getDatePickerOptions()).toBeUndefined();
  });
});

it('FormElementControl replaces the help text with the error message', () => {
  const {rerender} = render(<FormElementControl helperText="In centimetres" />);
  expect(screen.getByText('In centimetres')).toBeTruthy();
  rerender(<FormElementControl helperText="In centimetres" errorMessage="Required" />);
  expect(screen.queryByText('In centimetres')).toBeNull();
  expect(screen.getByText('Required')).toBeTruthy();
});
