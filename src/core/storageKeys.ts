/** In the secure store. All other keys are in the key-value store. */
export const TOKEN_STORAGE_KEY = 'vexia_auth_token_key';

export const TOKEN_ROLE_STORAGE_KEY = 'vexia_auth_token_role_key';
export const COACH_ID_KEY = 'vexia_coach_id';
/** The staff member who is signed in as the user. */
export const IMPERSONATOR_ACCOUNT_ID_KEY = 'impersonator_account_id_key';
/** The last push token that the server accepted. */
export const PUSH_TOKEN_STORAGE_KEY = 'vexia_push_token_key';
/** The device id for the push service, kept until logout. */
export const PUSH_DEVICE_ID_KEY = 'vexia_push_device_id_key';
/** "false" from the login until the user has seen the push permission screen. */
export const HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY = 'vexia_has_requested_push_permissions_key';
/** Reserved for persisting the cache. */
const GRAPHQL_CACHE_KEY = 'vexia_graphql_cache';
/** Kept after a logout, so that the next login tries this region first. */
export const REGION_KEY = 'region';

export const ACCOUNT_ID_KEY = 'vexia_account_id';
/** Kept after a logout, to detect that another user signs in. */
export const LAST_ACCOUNT_ID_KEY = 'vexia_last_account_id';
export const USER_RECORD_PREFIX = 'OWN:';

/** "true" if the user was signed out by the server or an error, until the login screen has explained it. */
export const LOGIN_ENDED_KEY = 'vexia_login_ended_key';

/** When the app last restarted after an error. */
export const LAST_CRASH_KEY = 'LAST_CRASH_AT';

/** The `userRecord` with the classic player's unfinished workout. */
export const ACTIVE_WORKOUT = 'ACTIVE_CLIENT_WORKOUT';
/** Older versions stored the unfinished workout here, without its user. */
export const OLD_WORKOUT_KEYS = [
  ACTIVE_WORKOUT,
  'ACTIVE_CLIENT_WORKOUT_PLAN_VERSION',
  'ACTIVE_WORKOUT_START_AT',
  'WORKOUT_PERFORMANCE_STATE',
  'COMPLETED_WORKOUT_ACTIVITIES_STATE',
];

export const VIDEO_POSITIONS_KEY = 'videoProgressMap';

/** The form field that receives the photo, in case Android kills the app while the camera or gallery is open. */
export const WAITING_FIELD_KEY = 'WAITING_FIELD';

/** Older versions stored the unsaved GPS activity here. */
export const OLD_GPS_ACTIVITY_KEY = 'UNFINISHED_GPS_ACTIVITY';

/** Older versions stored unsent form answers here. */
export const OLD_UNFINISHED_FORMS_KEY = 'UNFINISHED_FORMS';

const SECRET_KEYS = [
  TOKEN_STORAGE_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  PUSH_DEVICE_ID_KEY,
  // The URLs of cached images, which open without a login.
  'MEDIA_CACHE_KEY',
  OLD_UNFINISHED_FORMS_KEY,
  WAITING_FIELD_KEY,
];

/**
 * Whether the value must not be sent to support. Drafts are secret too, except the user's own unfinished workout: many support
 * requests are about it.
 */
export const isSecretKey = (key: string, accountId: string | null) =>
  SECRET_KEYS.includes(key) ||
  (key.startsWith(USER_RECORD_PREFIX) &&
    !(key.startsWith(`${USER_RECORD_PREFIX}${accountId}:`) && key.includes(`:${ACTIVE_WORKOUT}:`)));

/** Deleted when a login ends. */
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
