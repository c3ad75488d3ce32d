/** The login token, the only entry of the secure store. */
export const TOKEN_STORAGE_KEY = 'vexia_auth_token_key';

export const TOKEN_ROLE_STORAGE_KEY = 'vexia_auth_token_role_key';
export const COACH_ID_KEY = 'vexia_coach_id';
/** The staff account that signed in on the user's behalf. */
export const IMPERSONATOR_ACCOUNT_ID_KEY = 'impersonator_account_id_key';
/** The last push token that the server accepted. */
export const PUSH_TOKEN_STORAGE_KEY = 'vexia_push_token_key';
/** What the push service knows this phone by, for as long as one person is signed in. */
export const PUSH_DEVICE_ID_KEY = 'vexia_push_device_id_key';
/** "false" after a login until the tabs have offered the push-permission screen. */
export const HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY = 'vexia_has_requested_push_permissions_key';
/** Reserved for a persisted cache. */
const GRAPHQL_CACHE_KEY = 'vexia_graphql_cache';
/** Outlives every logout, so that the next login starts where the last one succeeded. */
export const REGION_KEY = 'region';

/** Whose login it is, for its end. */
export const ACCOUNT_ID_KEY = 'vexia_account_id';
/** Who has signed in last. It outlives every logout, so that the next login knows whether it is another person's. */
export const LAST_ACCOUNT_ID_KEY = 'vexia_last_account_id';
/** What the keys of all `userRecord`s begin with. */
export const OWN_RECORD_PREFIX = 'OWN:';

/** "true" from the end of a login that its user has not ended until the login screen has said so. */
export const LOGIN_ENDED_KEY = 'vexia_login_ended_key';

/** When the app last had to be restarted after an error. */
export const LAST_CRASH_KEY = 'LAST_CRASH_AT';

/** The classic player's unfinished workout, by the name of its record. */
export const ACTIVE_WORKOUT = 'ACTIVE_CLIENT_WORKOUT';
/** Where older versions kept the classic player's unfinished workout, without a word on whose it is. */
export const OLD_WORKOUT_KEYS = [
  ACTIVE_WORKOUT,
  'ACTIVE_CLIENT_WORKOUT_PLAN_VERSION',
  'ACTIVE_WORKOUT_START_AT',
  'WORKOUT_PERFORMANCE_STATE',
  'COMPLETED_WORKOUT_ACTIVITIES_STATE',
];

/** How far the player's videos have run. */
export const VIDEO_POSITIONS_KEY = 'videoProgressMap';

/** Who waits for a picture while the phone's library or camera is open. */
export const WAITING_FIELD_KEY = 'WAITING_FIELD';

/** Where older versions kept the recorded activity that has yet to be saved. */
export const OLD_GPS_ACTIVITY_KEY = 'UNFINISHED_GPS_ACTIVITY';

/** Where older versions kept all answers to a coach's questions that had yet to be sent. */
export const OLD_UNFINISHED_FORMS_KEY = 'UNFINISHED_FORMS';

const SECRET_KEYS = [
  TOKEN_STORAGE_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  PUSH_DEVICE_ID_KEY,
  // The table of cached pictures: their addresses open them without a login.
  'MEDIA_CACHE_KEY',
  OLD_UNFINISHED_FORMS_KEY,
  WAITING_FIELD_KEY,
];

/**
 * What never leaves the phone, not even for support: whoever stores a secret under a new key adds it above. What people have
 * begun is theirs alone, save the classic workout, which is what they write to support about.
 */
export const isSecretKey = (key: string, accountId: string | null) =>
  SECRET_KEYS.includes(key) ||
  (key.startsWith(OWN_RECORD_PREFIX) &&
    !(key.startsWith(`${OWN_RECORD_PREFIX}${accountId}:`) && key.includes(`:${ACTIVE_WORKOUT}:`)));

/** What a login leaves in the key-value store. */
export const LOGIN_KEYS = [
  GRAPHQL_CACHE_KEY,
  TOKEN_ROLE_STORAGE_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  PUSH_DEVICE_ID_KEY,
  HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY,
  COACH_ID_KEY,
  ACCOUNT_ID_KEY,
  IMPERSONATOR_ACCOUNT_ID_KEY,
  ...OLD_WORKOUT_KEYS,
  VIDEO_POSITIONS_KEY,
  OLD_GPS_ACTIVITY_KEY,
  OLD_UNFINISHED_FORMS_KEY,
];
