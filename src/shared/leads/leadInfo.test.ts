/*
 * Checks the lead form's schema through one parse helper. Every case overlays a few profile fields
 * on a valid base, so whatever the result shows comes from those fields alone.
 */
import {createLeadInfoSchema, type LeadInfoValues} from './leadInfo';

/**
 * Stands in for the translator by returning the key and the limit, as in "error.must_be_less_than
 * 50", so messages can be compared without translations.
 */
const schema = createLeadInfoSchema((key, values) => [key, values?.value].filter(Boolean).join(' '));
const profile: LeadInfoValues['profile'] = {
  firstName: 'Noah',
  lastName: '',
  phone: 'ask me',
  email: 'noah@example.test',
  locale: 'da-DK',
  country: '',
};
const read = (changes: Partial<LeadInfoValues['profile']>) =>
  schema.safeParse({id: 'lead', profile: {...profile, ...changes}});

// The second object holds only what parsing changes. The base country '' always turns into null
// unless the case says otherwise.
it.each([
  [{firstName: ' Noah '}, {firstName: 'Noah'}],
  [{firstName: 'n'.repeat(50)}, {}],
  [{email: 'noah@example.test '}, {email: 'noah@example.test'}],
  [{lastName: null, phone: null}, {}],
  [{country: ''}, {country: null}],
  [{country: 'dk'}, {country: 'DK'}],
  // Can't be corrected in the app, so it must be accepted.
  [{country: 'Denmark'}, {country: 'Denmark'}],
])('accepts %j', (changes, changed) =>
  expect(read(changes).data).toEqual({id: 'lead', profile: {...profile, country: null, ...changes, ...changed}}),
);

it.each([
  [{firstName: '  '}, 'error.required'],
  [{firstName: 'n'.repeat(51)}, 'error.must_be_less_than 50'],
  [{lastName: 'n'.repeat(51)}, 'error.must_be_less_than 50'],
  [{email: ''}, 'error.required'],
  [{email: 'noah@'}, 'common.email_invalid'],
  [{locale: 'pl-PL'}, 'error.required'],
  [{locale: null}, 'error.required'],
])('rejects %j', (changes, message) => expect(read(changes).error?.issues[0]?.message).toBe(message));
