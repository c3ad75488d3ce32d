/*
 * Mounts `RatingCard` with the enjoyment scale inside a small stateful parent, so that each press
 * travels through `onValueChange` and back in as `value`. The tests then read the result from the
 * radios' checked state and from the text below them.
 */
import {render, screen, userEvent} from '@testing-library/react-native';
import {useState} from 'react';

import {LoginProvider} from '@/core/login/LoginProvider';
import {UIProviders} from '@/ui/gallery/UIProviders';

import {RatingCard} from './RatingCard';
import {EnjoymentRatings} from './ratingScales';

/**
 * Returning the key as the translation makes each text predictable, such as "ratings.great".
 */
const options = EnjoymentRatings(key => key);

function Feedback({noDeselect}: {noDeselect?: boolean}) {
  // 0 matches the entry without an icon, so no radio starts out checked.
  const [value, setValue] = useState<number | null>(0);
  return <RatingCard options={options} value={value} onValueChange={setValue} noDeselect={noDeselect} />;
}

const show = (noDeselect?: boolean) =>
  render(
    <LoginProvider>
      <UIProviders>
        <Feedback noDeselect={noDeselect} />
      </UIProviders>
    </LoginProvider>,
  );
const radio = (name: string) => screen.getByRole('radio', {name});

it('offers the five options with icons and shows the text of the selected one', async () => {
  show();
  expect(screen.getAllByRole('radio')).toHaveLength(5);
  await userEvent.press(radio('ratings.great'));
  expect(radio('ratings.great')).toBeChecked();
  expect(screen.getByText('ratings.great')).toBeOnTheScreen();
});

it.each([
  ['clears the selection', undefined, false],
  ['keeps the selection with noDeselect', true, true],
])('pressing the selected option again %s', async (_name, noDeselect, isChecked) => {
  show(noDeselect);
  await userEvent.press(radio('ratings.poor'));
  // The value is already 2 here, so this press reports null by default and 2 with `noDeselect`.
  await userEvent.press(radio('ratings.poor'));
  expect(screen.queryByText('ratings.poor') !== null).toBe(isChecked);
});
