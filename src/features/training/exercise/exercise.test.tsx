/*
 * Renders the exercise info screen against a demo backend and checks which texts it shows. Each
 * test creates its own backend, so the settings changed in one don't reach the other.
 */
import {screen} from '@testing-library/react-native';

import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ExerciseInfoScreen} from './ExerciseInfoScreen';

const getSquat = (backend: DemoBackend) => backend.store().exercises.find(({name}) => name === 'Back squat')!;

describe('ExerciseInfoScreen', () => {
  const openSquat = (backend: DemoBackend) => {
    const {id, name, equipment, instructions} = getSquat(backend);
    // The private note comes in with the exercise, while the other note is a parameter of its own.
    // The first test expects to see both.
    const exercise = {id, name, equipment, instructions, image: null, video: null, clientPrivateNote: 'Rack height 11'};
    return renderScreen(ExerciseInfoScreen, {backend, params: {exercise, note: 'Slowly.'}});
  };

  it('shows both notes, the equipment and the instructions', async () => {
    await openSquat(createDemoBackend());
    for (const text of ['Back squat', 'Barbell', 'Slowly.']) expect(screen.getByText(text)).toBeVisible();
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Rack height 11');
    expect(await screen.findByText(/Brace, sit down/)).toBeVisible();
  });

  it('hides the instructions if the coach has disabled them', async () => {
    const backend = createDemoBackend();
    // Has to happen before the screen is rendered. Changing every coach spares the test from
    // finding out which one is the client's.
    for (const {settings} of backend.store().coaches) settings!.workoutInstructionsShown = false;
    await openSquat(backend);
    // Waits a full second for the search to fail, since an immediate query would also pass if the
    // text appeared late.
    await expect(screen.findByText(/Brace, sit down/, {}, {timeout: 1000})).rejects.toThrow();
  });
});
