/*
 * Checks the preview by message type: lesson links ignore their text, and reminders lose their
 * markup.
 */
import {MessageType} from '@/api/schemaTypes.generated';

import {getLatestMessageLine} from './getLatestMessageLine';

const {Custom, LessonLink, MeasurementReminder} = MessageType;

// Only an empty text becomes the attachment label: three spaces are truthy, so they are trimmed to
// "".
it.each([
  [Custom, '  Well done! ', 'Well done!'],
  [Custom, '', 'attachment'],
  [Custom, '   ', ''],
  [LessonLink, 'This one fits.', 'lesson'],
  [MeasurementReminder, 'Time for<br/>your <b>check-in</b>', 'Time for your check-in'],
])('formats a "%s" message with the text "%s" as "%s"', (type, body, line) => {
  expect(getLatestMessageLine({type, body}, {lesson: 'lesson', attachment: 'attachment'})).toBe(line);
});
