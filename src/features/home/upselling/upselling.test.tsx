import {screen, userEvent} from '@testing-library/react-native';

import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {UpsellingScreen} from './UpsellingScreen';

it('asks the coach once, also when the first try fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation(); // there is no screen to go back to
  const backend = createDemoBackend();
  backend.faults.add({match: 'UpsellingScreen_RequestUpgradeToPersonalCoaching', message: 'broken', times: 1});
  const onUpgradeRequested = jest.fn();
  await renderScreen(UpsellingScreen, {backend, account: 'basic@demo.test', params: {onUpgradeRequested}});
  const request = screen.getByRole('button', {name: 'Request upgrade'});
  await userEvent.press(request);
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(onUpgradeRequested).not.toHaveBeenCalled();

  await userEvent.press(request);
  expect(await screen.findByRole('button', {name: 'Requested'})).toBeDisabled();
  expect(onUpgradeRequested).toHaveBeenCalledTimes(1);
});
