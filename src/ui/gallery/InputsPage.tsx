import {type ReactNode, useState} from 'react';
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
import {Stack, XStack, YStack} from '../layout/Stack';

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

const SERVINGS = range(1, 10);
const WEIGHTS = range(0, 1500);

export default function InputsPage() {
  return (
    <YStack gap="$16">
      {inputs.map(props => (
        <Field key={props.label} value={props.value}>
          {(value, setValue) => <Input {...props} value={value} onChangeText={setValue} />}
        </Field>
      ))}
      <Field value="Oats">
        {(value, setValue) => (
          <SearchInput
            placeholder="Search"
            value={value}
            onChangeText={setValue}
            showCancel
            onCancel={() => setValue('')}
          />
        )}
      </Field>
      <Field>
        {(value, setValue) => (
          <ChatInput placeholder="Type here..." value={value} onChangeText={setValue} maxInputLength={255} />
        )}
      </Field>
      <Dates />
      <Steps />
      <Servings />
      <BoundForm />
      <Stack height={120} backgroundColor="$surfaceSecondary">
        <FooterButton text="Save" />
      </Stack>
    </YStack>
  );
}

interface FieldProps {
  value?: string;
  children: (value: string, setValue: (value: string) => void) => ReactNode;
}

/** Keeps the text of a field: the kit's fields keep none. */
function Field({value: start = '', children}: FieldProps) {
  const [value, setValue] = useState(start);
  return children(value, setValue);
}

function Dates() {
  const [date, setDate] = useState<Date>();
  const modes = ['date', 'time', 'datetime', 'countdown'] as const;
  return (
    <>
      {modes.map(mode => (
        <DatePicker key={mode} label={`Date picker: ${mode}`} mode={mode} value={date} onChange={setDate} />
      ))}
      <DatePicker startAdornment="Date of birth" value={date} onChange={setDate} />
    </>
  );
}

function Servings() {
  const [servings, setServings] = useState(4);
  const [weight, setWeight] = useState(500);
  return (
    <XStack gap="$24" alignItems="center" justifyContent="center">
      <Wheel label="Servings" values={SERVINGS} value={servings} onChange={setServings} rowsAround={1} />
      <Wheel label="Weight" values={WEIGHTS} value={weight} onChange={setWeight} rowsAround={1} />
    </XStack>
  );
}

function Steps() {
  const [count, setCount] = useState(0);
  return (
    <XStack gap="$24" alignItems="center">
      <Counter value={count} onChange={setCount} maxValue={5} />
      <Counter value={3} onChange={setCount} disabled />
      <AddAnimated />
    </XStack>
  );
}

function BoundForm() {
  const methods = useForm({defaultValues: {calories: 1200, duration: 90, isPublic: true, unit: 'g'}, mode: 'onChange'});
  return (
    <Form methods={methods}>
      <Form.Input name="calories" label="Calories" rules={{required: 'Please enter a number.'}} />
      <Form.DurationPicker name="duration" valueUnit="min" label="Duration" />
      <Form.Select
        name="unit"
        label="Unit"
        options={[
          {label: 'Grams', value: 'g'},
          {label: 'Pieces', value: 'piece'},
        ]}
      />
      <Form.Switch name="isPublic" aria-label="Public" />
    </Form>
  );
}
