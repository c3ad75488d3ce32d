/**
 * Defines the known coach features and builds complete records of them, with one boolean for each
 * name. The type and both records are derived from this list, so a new feature only needs a name
 * here, though `profileRecord.test.ts` expects exactly 28.
 */
const COACH_FEATURES = [
  'mobileLeadManagement',
  'sharedMealPlans',
  'habits',
  'hideKcalAndMacros',
  'newMobileHomeScreen',
  'mobileClientProfileDeletion',
  'appReview',
  'mobileOnboarding',
  'trackingGoalPrompt',
  'multipleContentPlans',
  'exerciseInstructions',
  'pdfOnDemand',
  'basicMembership',
  'liveSession',
  'foodDiary',
  'clientGroupCommentReplies',
  'clientRecognition',
  'teamCollaboration',
  'coachStories',
  'holisticHealthAssessment',
  'coachBenefits',
  'coachReferral',
  'healthAssessmentInterventions',
  'productOfferAutomation',
  'newTrainingTracker',
  'chatAiAssistant',
  'hideClientGroupsMobile',
  'newMessengerRightSideBar',
] as const;

export type CoachFeatures = Record<(typeof COACH_FEATURES)[number], boolean>;

/**
 * The cast restores the exact keys, which `Object.fromEntries` widens to strings.
 * `getCoachFeatures` spreads the server's flags over the result, so `{liveSession: false}` leaves
 * the other 27 enabled.
 */
const setAllFeatures = (isEnabled: boolean) =>
  Object.fromEntries(COACH_FEATURES.map(name => [name, isEnabled])) as CoachFeatures;

/** Used until the profile has loaded. */
export const NO_COACH_FEATURES = setAllFeatures(false);

/** Features are enabled unless the server disables them. */
export const getCoachFeatures = (featureFlagMap: Record<string, boolean> | null): CoachFeatures => ({
  ...setAllFeatures(true),
  ...featureFlagMap,
});
