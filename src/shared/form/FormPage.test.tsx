import {fireEvent, render, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {useState} from 'react';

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
  const space = getKeyboardSpace();
  await press('Next');
  expect(getKeyboardSpace()).toBe(space);
  await press('Next');
  fireEvent.press(screen.getByRole('button', {name: 'Next'}));
  expect(send).not.toHaveBeenCalled();
  await press('Next');
  expect(send).toHaveBeenCalledTimes(1);
});
