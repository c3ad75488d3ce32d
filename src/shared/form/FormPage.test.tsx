import {fireEvent, render, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import {useState} from 'react';

import {UIProviders} from '@/ui/gallery/UIProviders';
import {avoidOffsetAtom} from '@/ui/inputs/softInputAvoidance';
import {press} from '@testing/press';

import {FormPage} from './FormPage';

it('takes a second press for none until the next step has come in, and keeps its fields clear of the keyboard', async () => {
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
  const getFreeSpace = () => getDefaultStore().get(avoidOffsetAtom);
  const room = getFreeSpace();
  await press('Next');
  expect(getFreeSpace()).toBe(room);
  await press('Next');
  fireEvent.press(screen.getByRole('button', {name: 'Next'}));
  expect(send).not.toHaveBeenCalled();
  await press('Next');
  expect(send).toHaveBeenCalledTimes(1);
});
