/**
 * Replaces the native date pickers with a component name and inert functions.
 */
export default 'DateTimePicker';
export const DateTimePickerAndroid = {open: jest.fn(), dismiss: jest.fn()};
