/** The words of a check-in reminder, which the server writes as HTML, for a line of plain text. */
export const cleanMeasurementReminderText = (text: string) => text.replace(/<br\/?>/g, ' ').replace(/<[^>]+>/g, '');
