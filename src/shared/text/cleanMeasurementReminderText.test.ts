/*
 * Checks that line breaks become spaces, other tags vanish, entities stay encoded and a lone "<"
 * survives.
 */
import {cleanMeasurementReminderText} from './cleanMeasurementReminderText';

it.each([
  ['Hi Emil!<br>Time for your<br/>check-in', 'Hi Emil! Time for your check-in'],
  ['<p>Hi <b>Emil</b></p> &amp; co', 'Hi Emil &amp; co'],
  ['3 < 4', '3 < 4'],
])('removes the HTML from "%s"', (text, cleaned) => {
  expect(cleanMeasurementReminderText(text)).toBe(cleaned);
});
