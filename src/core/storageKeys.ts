/** The login token, the only entry of the secure store. */
export const TOKEN_STORAGE_KEY = 'vexia_auth_token_key';

export const TOKEN_ROLE_STORAGE_KEY = 'vexia_auth_token_role_key';
export const COACH_ID_KEY = 'vexia_coach_id';
/** The staff account that signed in on the user's behalf. */
export const IMPERSONATOR_ACCOUNT_ID_KEY = 'impersonator_account_id_key';
/** The last push token that the server accepted. */
export const PUSH_TOKEN_STORAGE_KEY = 'vexia_push_token_key';
/** "false" after a login until the tabs have offered the push-permission screen. */
export const HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY = 'vexia_has_requested_push_permissions_key';
/** Reserved for a persisted cache. */
const GRAPHQL_CACHE_KEY = 'vexia_graphql_cache';
/** Outlives every logout, so that the next login starts where the last one succeeded. */
export const REGION_KEY = 'region';

/** "true" from the end of a login that its user has not ended until the login screen has said so. */
export const LOGIN_ENDED_KEY = 'vexia_login_ended_key';

/** The answers to a coach's questions that have yet to be sent. */
export const UNFINISHED_FORMS_KEY = 'UNFINISHED_FORMS';

/** What never leaves the phone, not even for support. Whoever stores a secret under a new key adds it. */
export const SECRET_KEYS = [
  TOKEN_STORAGE_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  // The table of cached pictures: their addresses open them without a login.
  'MEDIA_CACHE_KEY',
  UNFINISHED_FORMS_KEY,
];

/** What a login leaves in the key-value store. */
export const LOGIN_KEYS = [
  GRAPHQL_CACHE_KEY,
  TOKEN_ROLE_STORAGE_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY,
  COACH_ID_KEY,
  IMPERSONATOR_ACCOUNT_ID_KEY,
];
