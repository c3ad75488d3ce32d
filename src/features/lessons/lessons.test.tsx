/*
 * Renders the lessons screen beside a count read from the same hook, to tell a loaded empty list
 * from one still undefined.
 */
import {screen} from '@testing-library/react-native';

import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {dropErrors} from '@testing/dropErrors';
import {renderScreen} from '@testing/renderScreen';

import {LessonsScreen} from './LessonsScreen';
import {useLessons} from './useLessons';

const ScreenWithCount = () => (
  <>
    <LessonsScreen />
    <Text>{`Lessons: ${useLessons().lessons?.length}`}</Text>
  </>
);

it('shows an empty list, not an error, if the server responds with null', async () => {
  const backend = dropErrors(createDemoBackend());
  // With no loaded list, the count would read "Lessons: undefined", so the 0 expected below proves
  // that null became an empty list.
  backend.faults.add({match: 'useLessons_LessonsQuery', field: 'profile.lessons'});
  await renderScreen(ScreenWithCount, {backend});
  expect(await screen.findByText('Lessons: 0')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});
