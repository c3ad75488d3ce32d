import {NetworkStatus} from '@apollo/client';
import {screen, userEvent} from '@testing-library/react-native';

import {Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {QueryContent} from './QueryContent';

const error = new Error('No network');
const {loading, refetch, fetchMore, ready, error: failed} = NetworkStatus;

it.each([
  ['waits for the first answer', {networkStatus: loading}, 'Skeleton'],
  ['shows the answer', {data: {name: 'Rice'}, networkStatus: ready}, 'Rice'],
  ['keeps it while more is on its way', {data: {name: 'Rice'}, networkStatus: fetchMore}, 'Rice'],
  ['keeps it when a later request fails', {data: {name: 'Rice'}, error, networkStatus: failed}, 'Rice'],
  ['says that there is nothing to show', {error, networkStatus: failed}, 'Something went wrong'],
  [
    'takes an answer without what it asked for as none',
    {data: {name: null}, networkStatus: ready},
    'Something went wrong',
  ],
  ['waits while it tries again', {networkStatus: refetch}, 'Skeleton'],
])('%s', async (_, query, text) => {
  const askAgain = jest.fn().mockRejectedValue(error);
  const Screen = () => (
    <QueryContent<{name: string | null}, string>
      query={{...query, refetch: askAgain}}
      select={({name}) => name}
      skeleton={<Text>Skeleton</Text>}
      module="test"
    >
      {name => <Text>{name}</Text>}
    </QueryContent>
  );
  await renderScreen(Screen);
  expect(await screen.findByText(text)).toBeVisible();
  const retry = screen.queryByRole('button', {name: 'Try again'});
  if (retry) await userEvent.press(retry);
  expect(askAgain).toHaveBeenCalledTimes(retry ? 1 : 0);
});
