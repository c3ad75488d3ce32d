/*
 * Renders ratings of both score types and checks the title and the text that belongs to the score.
 * The null case expects an empty text next to the title.
 */
import {screen} from '@testing-library/react-native';

import {renderScreen} from '@testing/renderScreen';

import {Rating, ScoreType} from './Rating';

it.each([
  [ScoreType.Exhaustion, 5, 'Very strenuous'],
  [ScoreType.Enjoyment, 1, 'Terrible'],
  [ScoreType.Enjoyment, null, ''],
])('shows the %s score %s as "%s"', async (scoreType, score, text) => {
  await renderScreen(() => <Rating scoreType={scoreType} score={score} />);
  expect(await screen.findByText(scoreType === ScoreType.Exhaustion ? 'Exertion' : 'Enjoyment')).toBeVisible();
  expect(screen.getByText(text)).toBeOnTheScreen();
});
