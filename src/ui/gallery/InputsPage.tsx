/*
 * Shows the inputs, pickers and counters, first as single controlled components and then bound to
 * a form. Outside the form, WithState supplies each value and its setter; inside it,
 * react-hook-form holds the values and the fields find theirs by name. The plain text inputs come
 * from a table of props, so another state to look at takes one more entry.
 */
import {useForm} from 'react-hook-form';

import {AddAnimated} from '../inputs/AddAnimated';
import {ChatInput} from '../inputs/ChatInput';
import {Counter} from '../inputs/Counter';
import {DatePicker} from '../inputs/DatePicker';
import {FooterButton} from '../inputs/FooterButton';
import {Form} from '../inputs/Form';
import {Input, type InputProps} from '../inputs/Input';
import {SearchInput} from '../inputs/SearchInput';
import {range, Wheel} from '../inputs/Wheel';
import {Stack, XStack} from '../layout/Stack';
import {noop, WithState} from './samples';

/**
 * Each label is also the React key and so has to be unique. A `value` here is just the start:
 * 'Weight' begins with '72' and can then be edited, while entries without one begin as undefined.
 */
const inputs: InputProps[] = [
  {label: 'Name', required: true, placeholder: 'Your name'},
  {label: 'Weight', value: '72', endAdornment: 'kg', endAdornmentAsValue: true, keyboardType: 'numeric'},
  {label: 'Goal', startAdornment: 'Reach', endAdornment: 'steps'},
  {label: 'Nickname', maxInputLength: 12, value: 'Annabelle 👩‍👩‍👧'},
  {label: 'Mail', value: 'anna@', errorMessage: 'This does not look like a mail address.', maxInputLength: 64},
  {label: 'Wrong without a reason', isErroring: true},
  {label: 'Disabled', value: 'Not now', isDisabled: true},
  {label: 'Focused', focused: true},
  {label: 'Note', multiline: true, maxInputLength: 500, placeholder: 'How did it feel?'},
];

/**
 * Built once at module level, so that the long list is neither computed again nor given a new
 * identity on each render.
 */
const WEIGHTS = range(0, 1500);

export default function InputsPage() {
  // In the table's inputs, `value` comes after the spread, so the live state overrides the fixed
  // value from the props; the other way round, typing would have no effect. All date pickers share
  // one date, so a choice in any of them shows in the rest, whatever their mode.
  return (
    <>
      {inputs.map(props => (
        <WithState key={props.label} start={props.value}>
          {(value, setValue) => <Input {...props} value={value} onChangeText={setValue} />}
        </WithState>
      ))}
      <WithState start="Oats">
        {(value, setValue) => (
          <>
            <SearchInput placeholder="Search" value={value} onChangeText={setValue} showCancel />
            <ChatInput placeholder="Type here..." value={value} onChangeText={setValue} />
          </>
        )}
      </WithState>
      <WithState<Date | undefined> start={undefined}>
        {(date, setDate) => (
          <>
            {(['date', 'time', 'datetime', 'countdown'] as const).map(mode => (
              <DatePicker key={mode} label={`Date picker: ${mode}`} mode={mode} value={date} onChange={setDate} />
            ))}
            <DatePicker startAdornment="Date of birth" value={date} onChange={setDate} />
          </>
        )}
      </WithState>
      <XStack gap="$24" alignItems="center">
        <WithState start={0}>
          {(count, setCount) => <Counter value={count} onChange={setCount} maxValue={5} />}
        </WithState>
        <Counter value={3} onChange={noop} disabled />
        <AddAnimated />
        <WithState start={500}>
          {(weight, setWeight) => (
            <Wheel label="Weight" values={WEIGHTS} value={weight} onChange={setWeight} rowsAround={1} />
          )}
        </WithState>
      </XStack>
      <BoundForm />
      <Stack height={120} backgroundColor="$surfaceSecondary">
        <FooterButton text="Save" />
      </Stack>
    </>
  );
}

/**
 * A component of its own, because useForm is a hook whose state changes re-render the component
 * that calls it; this way the rest of the page is left alone.
 */
function BoundForm() {
  // The keys must match the `name` of the fields below. With mode 'onChange' the rules run on each
  // change, so clearing the calories brings up the message at once, without a submit. The duration
  // is counted in minutes: 90 stands for an hour and a half.
  const methods = useForm({defaultValues: {calories: 1200, duration: 90, isPublic: true}, mode: 'onChange'});
  return (
    <Form methods={methods}>
      <Form.Input name="calories" label="Calories" rules={{required: 'Please enter a number.'}} />
      <Form.DurationPicker name="duration" valueUnit="min" label="Duration" />
      <Form.Switch name="isPublic" aria-label="Public" />
    </Form>
  );
}
