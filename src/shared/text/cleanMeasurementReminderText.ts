/** Strips the HTML from a check-in reminder for a one-line preview. */
export const cleanMeasurementReminderText = (text: string) => text.replace(/<br\/?>/g, ' ').replace(/<[^>]+>/g, '');
