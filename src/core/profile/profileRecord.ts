/*
 * Flattens the nested account from the profile query into the `ProfileRecord` that the app reads.
 * Missing values are replaced by values of the coach, defaults or `undefined`, so that readers
 * don't have to handle `null` at the top level. Until there is a coach, one shared default record
 * is used, with all coach features disabled.
 */
import {getLocales} from 'expo-localization';

import type {UseProfile_SettingsQuery} from '@/api/operations/session/Profile.generated';
import {
  ChatAiSuggestionsStatus,
  type CoachProductType,
  type DefaultDropsetBehaviour,
  MeasurementSystem,
  TrainingTrackerMode,
} from '@/api/schemaTypes.generated';
import {i18n} from '@/i18n';

import {type CoachFeatures, getCoachFeatures, NO_COACH_FEATURES} from './coachFeatures';

/**
 * Derived from the generated query type, so a field that is removed from the query causes type
 * errors here.
 */
export type Account = NonNullable<UseProfile_SettingsQuery['me']>;
type Profile = NonNullable<Account['profile']>;
type Coach = NonNullable<Account['coach']>;

/**
 * The three added fields are the coach's choices. `createProfileRecord` copies them from the
 * coach's settings, not from the client's.
 */
export interface ProfileSettings extends Omit<NonNullable<Profile['settings']>, '__typename'> {
  enableCheckIn?: boolean | null;
  enableUpsellInApp?: boolean | null;
  defaultDropsetBehaviour?: DefaultDropsetBehaviour | null;
}

export interface ProfileRecord {
  clientAvatarPath?: string;
  coachAvatarPath?: string;
  coachName: string;
  coachCurrency?: string;
  fitnessPackageId?: string;
  /** In centimetres. */
  clientHeight?: number;
  /** In kilograms. */
  clientWeight?: number;
  /**
   * Empty if the account has no client profile or no coach.
   */
  profileId: string;
  coachId: string;
  firstName?: string;
  themeColors?: NonNullable<Coach['theme']>['colors'];
  /** Use this instead of `settings.measurementSystem`, which may be missing. */
  measurementSystem: MeasurementSystem;
  /**
   * The account's locale as the server sent it, so it may be invalid. In `DEFAULT_PROFILE` it is
   * the language of the app when this module was loaded.
   */
  locale?: string;
  coachFeatureFlags: CoachFeatures;
  settings: ProfileSettings;
  requiredOnboarding: boolean;
  country?: string;
  productType?: CoachProductType;
  app?: NonNullable<Profile['app']>;
  upgradeRequestedAt?: string;
  /**
   * Needs the coach's `foodDiary` feature and a client whose calories and macros aren't hidden.
   */
  isFoodDiaryEnabled: boolean;
  mobileBranding?: NonNullable<Coach['mobileBranding']>;
  permissions: {canMarkMessagesAsUnread: boolean};
}

/**
 * Evaluated once, when the module loads. A first device locale of "en-US" gives imperial units,
 * while "en-GB", or no locale at all, gives metric ones.
 */
const isInUS = getLocales()[0]?.languageTag.endsWith('US');
const deviceMeasurementSystem = isInUS ? MeasurementSystem.Imperial : MeasurementSystem.Metric;

/**
 * The client's settings are spread over these, so a default only fills a key that is absent: a
 * `null` from the server replaces it. The coach's values for `enableCheckIn` and
 * `enableUpsellInApp` are assigned even when `undefined`, so the `true` for these two only lasts
 * until there is a coach.
 */
const DEFAULT_SETTINGS: ProfileSettings = {
  chatEnabled: false,
  chatAISuggestionsStatus: ChatAiSuggestionsStatus.NotSent,
  measurementSystem: deviceMeasurementSystem,
  hideKcalIntakeAndMacros: false,
  displayWeightProgressInApp: true,
  displayWeightMeasurement: true,
  enableCheckIn: true,
  sendNewMessageEmail: false,
  sendBroadcastEmail: false,
  canUpdateDailyIntake: false,
  trainingTrackerSettings: {
    __typename: 'TrainingTrackerSettings',
    defaultTrackerMode: TrainingTrackerMode.Detailed,
    rememberTrackerMode: false,
    setTimerCountdownSound: false,
    setTimerEndSound: false,
    restTimerEndSound: false,
    promptForGuidedTour: false,
  },
  enableUpsellInApp: true,
};

/** Used until the profile has loaded. */
export const DEFAULT_PROFILE: ProfileRecord = {
  coachName: '',
  coachCurrency: '',
  fitnessPackageId: '',
  profileId: '',
  coachId: '',
  firstName: '',
  measurementSystem: deviceMeasurementSystem,
  locale: i18n.language,
  coachFeatureFlags: NO_COACH_FEATURES,
  settings: DEFAULT_SETTINGS,
  requiredOnboarding: false,
  isFoodDiaryEnabled: false,
  permissions: {canMarkMessagesAsUnread: false},
};

/**
 * Without a coach the whole account is ignored, including the client's own profile, and the same
 * `DEFAULT_PROFILE` object is returned each time, which keeps memoised values stable. With a coach
 * but no client profile, `profileId` is empty and the settings are the defaults plus the coach's.
 * `measurementSystem` takes the first value that isn't null: client, coach, device.
 */
export function createProfileRecord({locale, authUser, profile, coach}: Account): ProfileRecord {
  if (!coach) return DEFAULT_PROFILE;
  const coachFeatureFlags = getCoachFeatures(coach.featureFlagMap);
  // Any step of this path can be missing. Height and weight are then `undefined`, not 0.
  const body = profile?.fitnessPackage?.profileDataTyped?.body;
  return {
    clientAvatarPath: profile?.avatar?.thumbnailPath ?? undefined,
    coachAvatarPath: coach.avatar?.thumbnailPath ?? undefined,
    coachName: coach.settings?.displayName || coach.name || '',
    coachCurrency: coach.currency ?? undefined,
    fitnessPackageId: profile?.fitnessPackage?.id,
    clientHeight: body?.height ?? undefined,
    clientWeight: body?.weight ?? undefined,
    profileId: profile?.id ?? '',
    coachId: coach.id,
    firstName: profile?.firstName ?? undefined,
    themeColors: coach.theme?.colors ?? undefined,
    measurementSystem:
      profile?.settings?.measurementSystem ?? coach.settings?.measurementSystem ?? deviceMeasurementSystem,
    locale: locale ?? undefined,
    coachFeatureFlags,
    settings: {
      ...DEFAULT_SETTINGS,
      ...profile?.settings,
      enableCheckIn: coach.settings?.enableCheckIn,
      defaultDropsetBehaviour: coach.settings?.defaultDropsetBehaviour,
      enableUpsellInApp: coach.settings?.enableUpsellInApp,
    },
    requiredOnboarding: profile?.requiredOnboarding ?? false,
    country: profile?.country ?? undefined,
    productType: profile?.clientPeriod?.productType ?? undefined,
    app: profile?.app ?? undefined,
    upgradeRequestedAt: profile?.clientPeriod?.upgradeRequestedAt ?? undefined,
    isFoodDiaryEnabled: coachFeatureFlags.foodDiary && !profile?.settings?.hideKcalIntakeAndMacros,
    mobileBranding: coach.mobileBranding ?? undefined,
    permissions: {canMarkMessagesAsUnread: authUser?.canPerformAction?.canMarkMessagesAsUnread ?? false},
  };
}
