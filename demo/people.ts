/*
 * Defines the people of the sample data: the coaches with their branding, the owner's account, the
 * team, and a table of clients for each region. A client's row links to coaches by id and sets
 * options that put the client into a particular situation. Most ids are derived from names, so
 * changing such a name also changes the id and breaks links that contain the old one. The tables
 * are shared constants, while createCoaches and createOwner build new objects at each call.
 */
import type {Region} from './context';
import {stableId} from './ids';
import {imageFile} from './pictures';
import type {
  AccountRole,
  ChatAiSuggestionsStatus,
  Coach,
  CoachProductType,
  CoachThemeColors,
  MetricType,
} from './resolverTypes.generated';

/**
 * Shared by the demo accounts. The demo page displays it, and the operation tests sign in with it.
 */
export const PASSWORD = 'coaching-demo';

export interface Person {
  firstName: string;
  lastName: string;
  email: string;
}

/**
 * What is needed to sign in, in addition to the person's name and email. One account can belong to
 * several coaches.
 */
export interface Account extends Person {
  id: string;
  password: string;
  locale: string;
  role: AccountRole;
  /** Description in the list of demo accounts. Accounts without one aren't listed. */
  purpose?: string;
  /**
   * In the samples, 'email' stands for a code sent by email and 'app' for one from an
   * authenticator app. Unset means that no second factor is configured.
   */
  secondFactor?: 'email' | 'app';
  /**
   * One entry for each coach. The clientId is null where there is no client record, as for the
   * coach's own account in createOwner.
   */
  memberships: {coachId: string; isRevoked: boolean; clientId: string | null}[];
}

/**
 * A client's situation with one coach. Only the week is required, so a row in the table names just
 * what sets its client apart. Someone with two coaches has two of these, which can differ in every
 * option.
 */
export interface Membership {
  /** Current week of the coaching. It hasn't started at 0 or less, and has ended after `ofWeeks`. */
  week: number;
  /** Default: 12 */
  ofWeeks?: number;
  /**
   * The samples set it only to 'basic' or 'bootcamp' and leave it out for the other clients.
   */
  product?: CoachProductType;
  /**
   * Independent of the week: the sample with ended access is in week 12 of 12, which by the rule
   * above hasn't ended yet.
   */
  isRevoked?: boolean;
  isPastDue?: boolean;
  /**
   * Not derived from the week, so it has to be set in addition to week 1, as both samples with it
   * do.
   */
  isNew?: boolean;
  isCheckInDue?: boolean;
  hasManyMealPlans?: boolean;
  /** Including widgets with the same title on one tab */
  hasAllWidgets?: boolean;
  isHealthAssessmentDue?: boolean;
  /** Type of the pending satisfaction survey */
  survey?: 'nps' | 'npsBasic';
  /** Has completed all tasks of "Getting started" except one */
  hasLastTaskLeft?: boolean;
  hasUnread?: boolean;
  /** The client's consent to AI suggestions. Undefined if they haven't been asked. */
  aiConsent?: ChatAiSuggestionsStatus;
  /**
   * The sample that uses it combines it with the 'basic' product, but neither option sets the
   * other here.
   */
  isChatOff?: boolean;
  isWithoutGroups?: boolean;
  /** Invited, but hasn't created an account yet */
  isPending?: boolean;
  /** The coach hasn't created any plans yet. */
  isWithoutPlans?: boolean;
  /** Messages that the coach hasn't read. An empty one is an image. */
  writes?: string[];
  daysSinceLastMessage?: number;
  /** Indexes of the check-ins without this measurement */
  leavesOut?: {[Metric in MetricType]?: 'always' | number[]};
  /** Completes more than one check-in a week */
  checksInOften?: boolean;
}

/** Each feature creates its part of a client's sample data from this. */
export interface ClientSeed extends Person, Membership {
  /** The profile's id */
  id: string;
  /** Used in the ids of the client's records, and to seed their random values */
  key: string;
  /**
   * The coach of this one membership. A client with two coaches needs a separate seed for each.
   */
  coach: Coach;
  /** The coach's own account */
  owner: Account;
}

/**
 * Only four colors differ between the coaches. The highlight repeats the dark primary color, and
 * the neutral colors are the same for all.
 */
const colors = (primary: string, primaryDark: string, primaryLight: string, secondary: string): CoachThemeColors => ({
  primary,
  primaryDark,
  primaryLight,
  primaryHighlight: primaryDark,
  secondary,
  background: '#ffffff',
  cardColor: '#ffffff',
  font: '#1f2428',
  fontOnPrimary: '#ffffff',
  gray: '#a7adb6',
  grayDark: '#5d6570',
});

/**
 * Each entry is a title followed by a description, read by index in createCoach. The keys have to
 * match the banner types listed there.
 */
const BANNERS = {
  checkIn: ['Time for your check-in', 'Five minutes that shape your next week.'],
  onboarding: ['Good to have you here', 'Get to know the app, one small step at a time.'],
  upselling: ['Ready for a coach of your own?', 'A plan made for you, and me a message away.'],
} as const;

/**
 * Name, short name and color. The name is part of the tag's id, together with the coach's id, so
 * each coach gets tags with ids of their own, and renaming a tag changes its id.
 */
const TAGS = [
  ['Strength', 'ST', '#2f7d6b'],
  ['Early bird', 'EB', '#c77b30'],
  ['Needs care', 'NC', '#b3405a'],
  ['Runner', 'RU', '#2f5d93'],
  ['New parent', 'NP', '#8a5ab0'],
  ['Travels a lot', 'TR', '#4c7a2f'],
  ['Vegetarian', 'VE', '#5f9a3c'],
  ['Back pain', 'BP', '#a8442a'],
  ['Night shifts', 'NS', '#3f4a78'],
  ['Trains at home', 'TH', '#a06a1f'],
  ['Speaks German', 'DE', '#6a6f76'],
  ['Came through a friend', 'FR', '#c24f86'],
] as const;

/**
 * Elin's and Harbor's ids are derived from the texts given here, so editing those texts moves the
 * coach to another id.
 */
export const COACHES = {
  elin: stableId('coach Elin'),
  // The coach-branded example build refers to this id.
  northPeak: '3d5f9a52-6d0e-4f0e-9d0c-0f2f6c7b1a01',
  harbor: stableId('coach Harbor'),
};
/**
 * Short names for the keys of the client table and for the comparisons in createCoach.
 */
const {elin, northPeak, harbor} = COACHES;

/**
 * Coaches share most settings, and the exceptions depend on the id: North Peak has drop sets after
 * each set and the new training tracker turned off, and Harbor has team collaboration turned off.
 * The currency also decides the units: 'USD' gives imperial, anything else metric. The display
 * name selects the pictures, while the ids of banners and tags come from the coach's id.
 */
const createCoach = (
  id: string,
  name: string,
  displayName: string,
  theme: CoachThemeColors,
  currency: string,
): Coach => ({
  id,
  name,
  avatar: imageFile('person', displayName),
  currency,
  supportedLocales: ['en-US', 'en-GB', 'da-DK', 'de-DE'],
  settings: {
    displayName,
    measurementSystem: currency === 'USD' ? 'imperial' : 'metric',
    enableCheckIn: true,
    enableUpsellInApp: true,
    defaultDropsetBehaviour: id === northPeak ? 'dropsetAfterEachSet' : 'dropsetAfterLastSet',
    workoutInstructionsShown: true,
  },
  // All other features are enabled.
  featureFlagMap: {
    hideClientGroupsMobile: false,
    hideKcalAndMacros: false,
    ...(id === northPeak ? {newTrainingTracker: false} : {}),
    ...(id === harbor ? {teamCollaboration: false} : {}),
  },
  theme: {colors: theme},
  paymentWallEnabled: false,
  coachSubscription: {
    id: stableId(`coach subscription ${id}`),
    coachSubscriptionPlan: {id: stableId('coach plan'), name: 'Studio'},
  },
  mobileBranding: {
    banners: (['checkIn', 'onboarding', 'upselling'] as const).map(type => ({
      id: stableId(`banner ${id} ${type}`),
      type,
      locale: 'en-US',
      title: BANNERS[type][0],
      description: BANNERS[type][1],
      image: imageFile('landscape', `${displayName} ${type}`),
    })),
  },
  tags: TAGS.map(([tagName, shortName, color]) => ({
    id: stableId(`tag ${id} ${tagName}`),
    name: tagName,
    shortName,
    color,
  })),
});

/**
 * The order matters: createOwner belongs to the first coach of the region, Elin in the EU and
 * Harbor in the US. If another coach is put first, its membership has to change too.
 */
export const createCoaches = (region: Region): Coach[] =>
  region === 'EU'
    ? [
        createCoach(elin, 'Elin Dahl Coaching', 'Elin Dahl', colors('#7b3b5e', '#5c2a46', '#f3e6ed', '#e0a458'), 'EUR'),
        createCoach(
          northPeak,
          'North Peak Coaching',
          'North Peak',
          colors('#b4472b', '#8a3420', '#f9e9e4', '#2f5d73'),
          'EUR',
        ),
      ]
    : [createCoach(harbor, 'Harbor Strength', 'Sam Carter', colors('#1d5c8a', '#134263', '#e3eef6', '#e27d4f'), 'USD')];

/** The account of the region's first coach. */
export const createOwner = (region: Region): Account => ({
  id: stableId(`account coach ${region}`),
  ...(region === 'EU'
    ? {firstName: 'Elin', lastName: 'Dahl', email: 'coach@demo.test', purpose: 'A coach with a team, clients and leads'}
    : {
        firstName: 'Sam',
        lastName: 'Carter',
        email: 'coach-us@demo.test',
        purpose: 'A coach in the US region, without a team',
      }),
  password: PASSWORD,
  locale: 'en-US',
  role: 'coach',
  memberships: [{coachId: region === 'EU' ? elin : harbor, isRevoked: false, clientId: null}],
});

/**
 * Only the name and id of an account, because colleagues have no email, password or memberships in
 * the sample data.
 */
interface Colleague extends Pick<Account, 'id' | 'firstName' | 'lastName'> {
  /** Set if they have left the team */
  archivedAt: string | null;
  hasPicture: boolean;
}

/**
 * The extra values are spread last, so they replace the defaults. The id depends on the first name
 * alone: two colleagues with the same first name would get the same id.
 */
const colleague = (firstName: string, lastName: string, more: Partial<Colleague> = {}): Colleague => ({
  id: stableId(`team ${firstName}`),
  firstName,
  lastName,
  archivedAt: null,
  hasPicture: false,
  ...more,
});

/** The coach's colleagues */
export const TEAM = [
  colleague('Mikkel', 'Juhl'),
  colleague('Sanna', 'Ek', {hasPicture: true}),
  colleague('Rune', 'Dam'),
  colleague('Isabel', 'Ortega'),
  colleague('Pernille', 'Friis', {archivedAt: '2026-02-01T09:00:00.000Z'}),
];

/**
 * The values are given by position. The last one overrides parts of the account; a row without it
 * has no purpose and so isn't listed on the demo page, as with Chiara and Emil.
 */
type Sample = [
  firstName: string,
  lastName: string,
  email: string,
  memberships: {[coachId: string]: Membership},
  account?: Partial<Account>,
];

export const CLIENTS: Record<Region, Sample[]> = {
  EU: [
    [
      'Maja',
      'Holm',
      'client@demo.test',
      {[elin]: {week: 5, hasUnread: true, aiConsent: 'accepted'}},
      {purpose: 'A client in week 5 of 12, with one coach'},
    ],
    [
      'Ida',
      'Novak',
      'two-coaches@demo.test',
      {[elin]: {week: 3}, [northPeak]: {week: 8}},
      {purpose: 'A client with two coaches, who chooses one after signing in'},
    ],
    [
      'Tom',
      'Reed',
      'revoked@demo.test',
      {[elin]: {week: 12, isRevoked: true}},
      {purpose: 'A client whose access has ended'},
    ],
    [
      'Lena',
      'Fischer',
      'code@demo.test',
      {[elin]: {week: 6}},
      {secondFactor: 'email', purpose: 'A client who signs in with an emailed code'},
    ],
    [
      'Ravi',
      'Patel',
      'authenticator@demo.test',
      {[elin]: {week: 9}},
      {secondFactor: 'app', purpose: 'A client who signs in with an authenticator app'},
    ],
    [
      'Nina',
      'Sand',
      'new@demo.test',
      {[elin]: {week: 1, isNew: true}},
      {purpose: 'A client on the first day: onboarding, health assessment, survey'},
    ],
    [
      'Kim',
      'Berg',
      'new-basic@demo.test',
      {[elin]: {week: 1, isNew: true, product: 'basic'}},
      {purpose: 'A client on the first day, without an onboarding form from the coach'},
    ],
    ['Olga', 'Lind', 'no-coach@demo.test', {}, {purpose: 'An account without a coach'}],
    [
      'Felix',
      'Braun',
      'payment@demo.test',
      {[elin]: {week: 7, isPastDue: true}},
      {purpose: 'A client whose payment has failed'},
    ],
    [
      'Anton',
      'Vega',
      'bootcamp@demo.test',
      {[elin]: {week: 4, product: 'bootcamp'}},
      {purpose: 'A client in a bootcamp'},
    ],
    [
      'Mira',
      'Costa',
      'basic@demo.test',
      {[elin]: {week: 2, product: 'basic', isChatOff: true}},
      {
        purpose:
          'A client with a basic membership, who has to upgrade to chat and is offered a tour of the training player',
      },
    ],
    [
      'Sara',
      'Winther',
      'check-in@demo.test',
      {[elin]: {week: 6, isCheckInDue: true}},
      {purpose: 'A client whose weekly check-in is due'},
    ],
    [
      'Vera',
      'Lange',
      'meal-plans@demo.test',
      {[elin]: {week: 7, hasManyMealPlans: true, hasAllWidgets: true}},
      {
        purpose:
          'A client with every widget and three meal plans: one has no PDF yet, and the PDF of another always fails',
      },
    ],
    ['Chiara', 'Rossi', 'chiara@example.test', {[elin]: {week: 11, hasUnread: true}}],
    ['Emil', 'Sørensen', 'emil@example.test', {[elin]: {week: 4, leavesOut: {hipCircumference: [0, 1]}}}],
    [
      'Maximiliane',
      'von Hohenstein-Falkenberg',
      'german@demo.test',
      {[elin]: {week: 2}},
      {locale: 'de-DE', purpose: 'A German-speaking client with a long name'},
    ],
    [
      'Jonas',
      'Berg',
      'survey@demo.test',
      {[elin]: {week: 8, survey: 'nps'}},
      {purpose: 'A client with a pending satisfaction survey'},
    ],
    [
      'Amira',
      'Haddad',
      'assessment@demo.test',
      {[elin]: {week: 4, isHealthAssessmentDue: true, survey: 'npsBasic'}},
      {purpose: 'A client whose health assessment is due, followed by a short survey'},
    ],
    [
      'Theo',
      'Maas',
      'first-steps@demo.test',
      {[elin]: {week: 2, hasLastTaskLeft: true}},
      {purpose: 'A client with one "Getting started" task left'},
    ],
    [
      'Leif',
      'Aas',
      'no-groups@demo.test',
      {[elin]: {week: 9, isWithoutGroups: true, aiConsent: 'pending'}},
      {purpose: 'A client without groups, who is asked to allow AI suggestions in the chat'},
    ],
    [
      'Runa',
      'Vik',
      'not-started@demo.test',
      {[elin]: {week: 0, isWithoutGroups: true}},
      {purpose: 'A client whose coaching starts next week, without any messages'},
    ],
  ],
  US: [
    [
      'Jordan',
      'Miller',
      'us@demo.test',
      {[harbor]: {week: 5, hasUnread: true}},
      {purpose: 'A client in the US region'},
    ],
  ],
};
