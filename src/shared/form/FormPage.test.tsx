/*
 * Renders the form page with real UI providers and checks two things that depend on its props:
 * what a change of `step` does to taps and keyboard space, and what `loading` does to the fields
 * inside.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {useState} from 'react';

import {Input} from '@/ui';
import {UIProviders} from '@/ui/gallery/UIProviders';
import {avoidOffsetAtom} from '@/ui/inputs/useSoftKeyboardAvoidInputs';
import {press} from '@testing/press';

import {FormPage} from './FormPage';

it('ignores a double tap on “Next”, and keeps the space above the keyboard on each step', async () => {
  const send = jest.fn();
  function Screen() {
    const [step, setStep] = useState(0);
    return (
      <FormPage step={step} submitLabel="Next" onSubmit={() => (step < 2 ? setStep(step + 1) : send())}>
        {null}
      </FormPage>
    );
  }
  render(<Screen />, {wrapper: UIProviders});
  const getKeyboardSpace = () => getDefaultStore().get(avoidOffsetAtom);
  // Measured on step 0 as the reference. The next step mounts a new scroll view, which must not
  // change it.
  const space = getKeyboardSpace();
  await press('Next');
  expect(getKeyboardSpace()).toBe(space);
  await press('Next');
  // The page is now on step 2, where an accepted tap would call `send`. This one follows the step
  // change at once, so it must be dropped.
  fireEvent.press(screen.getByRole('button', {name: 'Next'}));
  expect(send).not.toHaveBeenCalled();
  await press('Next');
  expect(send).toHaveBeenCalledTimes(1);
});

it('makes its text fields read-only during the save', () => {
  const renderForm = (isSaving: boolean) => (
    <FormPage submitLabel="Save" loading={isSaving}>
      <Input label="Name" />
    </FormPage>
  );
  const {rerender} = render(renderForm(true), {wrapper: UIProviders});
  expect(screen.getByLabelText('Name')).toBeDisabled();
  rerender(renderForm(false));
  expect(screen.getByLabelText('Name')).toBeEnabled();
});
