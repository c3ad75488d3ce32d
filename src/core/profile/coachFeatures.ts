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

const allFeatures = (isOn: boolean) => Object.fromEntries(COACH_FEATURES.map(name => [name, isOn])) as CoachFeatures;

/** In force until the coach is known. */
export const NO_COACH_FEATURES = allFeatures(false);

/** A coach has every feature that the server does not switch off. */
export const getCoachFeatures = (featureFlagMap: Record<string, boolean> | null): CoachFeatures => ({
  ...allFeatures(true),
  ...featureFlagMap,
});
