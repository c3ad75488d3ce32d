import {type AccountRecords, createAccountRecords, createProfile} from './areas/account';
import {type ActivityRecords, createActivityRecords} from './areas/activities';
import {type BodyRecords, createBodyRecords, measuredIn} from './areas/body';
import {type CoachingRecords, createCoachingRecords, createLeads, createTeam} from './areas/coaching';
import {type CommunityRecords, createGroups, createLiveSessions, createStories} from './areas/community';
import {createFoods, createMeals, createShoppingCategories} from './areas/foods';
import {createFormRecords, createForms, createResponse, type FormRecords} from './areas/forms';
import {createMessengerRecords, type MessengerRecords} from './areas/messenger';
import {createMealPlan, createNutritionRecords, createRecipeBook, type NutritionRecords} from './areas/nutrition';
import {createPlannerRecords, type PlannerRecords} from './areas/planner';
import {createExercises, createPlans, createTraining, type TrainingRecords} from './areas/training';
import {refuse} from './access';
import type {Region} from './context';
import {idOf, newId} from './ids';
import type {Content} from './media';
import {now} from './moments';
import {draw, picture} from './pictures';
import {
  type AccountRole,
  type Coach,
  type CoachProductType,
  type CoachThemeColors,
  type File,
  FileKind,
  type MaintenanceStatus,
  type Profile,
  type ProfileTag,
} from './resolverTypes.generated';

export const PASSWORD = 'coaching-demo';

interface Person {
  firstName: string;
  lastName: string;
  email: string;
}

export interface Account extends Person {
  id: string;
  password: string;
  locale: string;
  role: AccountRole;
  /** What the account shows, for the list of demo accounts */
  purpose?: string;
  secondFactor?: 'email' | 'app';
  memberships: {coachId: string; isRevoked: boolean; clientId: string | null}[];
}

export interface Client
  extends
    AccountRecords,
    ActivityRecords,
    BodyRecords,
    CoachingRecords,
    FormRecords,
    MessengerRecords,
    NutritionRecords,
    PlannerRecords,
    TrainingRecords {
  /** The profile's id */
  id: string;
  /** Null until the client has set up the account */
  accountId: string | null;
  coachId: string;
  profile: Profile;
  followUps: {mealPlanReview: boolean; workoutPlanReview: boolean};
}

export interface Mail {
  to: string;
  subject: string;
  text: string;
  code?: string;
  links?: {label: string; url: string}[];
}

interface Upload {
  file: File;
  content: Content | null;
}

/** A coach's colours: a strong one, its neighbours, and what stands on it. */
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

const createCoach = (
  id: string,
  name: string,
  displayName: string,
  theme: CoachThemeColors,
  currency: string,
): Coach => ({
  id,
  name,
  avatar: picture('person', displayName),
  currency,
  supportedLocales: ['en-US', 'en-GB', 'da-DK', 'de-DE'],
  settings: {
    displayName,
    measurementSystem: currency === 'USD' ? 'imperial' : 'metric',
    enableCheckIn: true,
    enableUpsellInApp: true,
    defaultDropsetBehaviour: 'dropsetAfterLastSet',
    workoutInstructionsShown: true,
  },
  featureFlagMap: {hideClientGroupsMobile: false, hideKcalAndMacros: false},
  theme: {colors: theme},
  paymentWallEnabled: false,
  coachSubscription: {
    id: idOf(`coach subscription ${id}`),
    coachSubscriptionPlan: {id: idOf('coach plan'), name: 'Studio'},
  },
  mobileBranding: {
    banners: (['checkIn', 'onboarding', 'upselling'] as const).map(type => ({
      id: idOf(`banner ${id} ${type}`),
      type,
      locale: 'en-US',
      title: {
        checkIn: 'Time for your check-in',
        onboarding: 'Good to have you here',
        upselling: 'Ready for a coach of your own?',
      }[type],
      description: {
        checkIn: 'Five minutes that shape your next week.',
        onboarding: 'A few questions, and we can start.',
        upselling: 'A plan made for you, and me a message away.',
      }[type],
      image: picture('landscape', `${displayName} ${type}`),
    })),
  },
  tags: createTags(id),
});

const createTags = (coachId: string): ProfileTag[] =>
  [
    ['Strength', 'ST', '#2f7d6b'],
    ['Early bird', 'EB', '#c77b30'],
    ['Needs care', 'NC', '#b3405a'],
  ].map(([name, shortName, color]) => ({
    id: idOf(`tag ${coachId} ${name}`),
    name,
    shortName,
    color,
  }));

export const COACHES = {
  elin: idOf('coach Elin'),
  // The build of the coach-branded example names this one.
  northPeak: '3d5f9a52-6d0e-4f0e-9d0c-0f2f6c7b1a01',
  harbor: idOf('coach Harbor'),
};

interface Membership {
  week: number;
  isRevoked?: boolean;
  isPastDue?: boolean;
  hasUnread?: boolean;
  isNew?: boolean;
  product?: CoachProductType;
}

type Sample = [
  firstName: string,
  lastName: string,
  email: string,
  memberships: {[coachId: string]: Membership},
  account?: Partial<Account>,
];

const {elin, northPeak, harbor} = COACHES;

const CLIENTS: Record<Region, Sample[]> = {
  EU: [
    [
      'Maja',
      'Holm',
      'client@demo.test',
      {[elin]: {week: 5, hasUnread: true}},
      {purpose: 'A client in week 5 of 12, with one coach'},
    ],
    [
      'Ida',
      'Novak',
      'two-coaches@demo.test',
      {[elin]: {week: 3}, [northPeak]: {week: 8}},
      {purpose: 'A client of two coaches: chooses one after signing in'},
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
      {secondFactor: 'email', purpose: 'Asks for a code, which comes by mail'},
    ],
    [
      'Ravi',
      'Patel',
      'authenticator@demo.test',
      {[elin]: {week: 9}},
      {secondFactor: 'app', purpose: 'Asks for the code of an authenticator app'},
    ],
    [
      'Nina',
      'Sand',
      'new@demo.test',
      {[elin]: {week: 1, isNew: true}},
      {purpose: 'A client on the first day: onboarding, health assessment, survey'},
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
      {[elin]: {week: 2, product: 'basic'}},
      {purpose: 'A client with the basic membership, who may upgrade'},
    ],
    ['Chiara', 'Rossi', 'chiara@example.test', {[elin]: {week: 11, hasUnread: true}}],
    ['Emil', 'Sørensen', 'emil@example.test', {[elin]: {week: 4}}],
    ['Maximiliane', 'von Hohenstein-Falkenberg', 'maximiliane@example.test', {[elin]: {week: 2}}],
  ],
  US: [
    [
      'Jordan',
      'Miller',
      'us@demo.test',
      {[harbor]: {week: 5, hasUnread: true}},
      {purpose: 'A client known only to the US region'},
    ],
  ],
};

const LIMIT_SECONDS = 60;

export function createStore(region: Region) {
  const exercises = createExercises();
  const plans = createPlans(exercises);
  const foods = createFoods();
  const meals = createMeals();
  const forms = createForms();
  const checkIn = forms[0]!;

  const coaches =
    region === 'EU'
      ? [
          createCoach(
            elin,
            'Elin Dahl Coaching',
            'Elin Dahl',
            colors('#7b3b5e', '#5c2a46', '#f3e6ed', '#e0a458'),
            'EUR',
          ),
          createCoach(
            northPeak,
            'North Peak Coaching',
            'North Peak',
            colors('#b4472b', '#8a3420', '#f9e9e4', '#2f5d73'),
            'EUR',
          ),
        ]
      : [
          createCoach(
            harbor,
            'Harbor Strength',
            'Sam Carter',
            colors('#1d5c8a', '#134263', '#e3eef6', '#e27d4f'),
            'USD',
          ),
        ];

  const coachAccount: Account = {
    id: idOf(`account coach ${region}`),
    firstName: region === 'EU' ? 'Elin' : 'Sam',
    lastName: region === 'EU' ? 'Dahl' : 'Carter',
    email: region === 'EU' ? 'coach@demo.test' : 'coach-us@demo.test',
    password: PASSWORD,
    locale: 'en-US',
    role: 'coach',
    purpose: region === 'EU' ? 'A coach with clients and leads' : 'A coach in the US region',
    memberships: [{coachId: coaches[0]!.id, isRevoked: false, clientId: null}],
  };
  const accounts: Account[] = [];
  const clients: Client[] = [];
  const uploads = new Map<string, Upload>();
  const accessTokens = new Map<string, string>();
  const tries = new Map<string, {count: number; since: number}>();
  const mails: (Mail & {sentAt: string})[] = [];

  function createClient(
    person: Person,
    accountId: string,
    coach: Coach,
    {week, isPastDue = false, hasUnread = false, isNew = false, product = 'personalCoaching'}: Membership,
  ): Client {
    const name = `${person.email} ${coach.id}`;
    const id = idOf(`client ${name}`);
    const profile = createProfile(id, person, coach.id);
    profile.tags = coach.tags?.slice(week % 3, (week % 3) + 1);
    if (profile.settings) profile.settings.measurementSystem = coach.settings?.measurementSystem;
    const weeks = Math.max(0, week - 1);
    const weight = 78 + (week % 5);
    const responses = Array.from({length: weeks}, (_, ago) =>
      createResponse(name, checkIn, ago, measuredIn(name, ago, weight, weeks)),
    );
    const training = createTraining(name, plans, weeks);
    const client: Client = {
      id,
      accountId,
      coachId: coach.id,
      profile,
      followUps: {mealPlanReview: week === 3 || week === 11, workoutPlanReview: week === 5},
      ...createAccountRecords(name, week, isPastDue, product),
      ...training,
      ...createActivityRecords(name, training.workouts),
      ...createPlannerRecords(name, {plans, meals}),
      ...createBodyRecords(name, weeks, weight, ago => responses[ago]!.id),
      ...createFormRecords(responses),
      ...createNutritionRecords(name, {meals, foods}),
      ...createMessengerRecords(
        {name: `${person.firstName} ${person.lastName}`, firstName: person.firstName, avatar: profile.avatar!},
        {name: coach.settings?.displayName ?? '', avatar: coach.avatar!},
        hasUnread,
      ),
      ...createCoachingRecords(name, coachAccount),
    };
    for (const goal of client.goals) goal.profileId = id;
    for (const habit of client.habits) habit.profileId = id;
    if (isNew) {
      Object.assign(client, {
        requiredOnboarding: true,
        healthAssessmentRequired: true,
        surveyFormId: forms.find(({type}) => type === 'nps')?.id,
      });
      for (const task of client.onboardingTasks) task.completedAt = null;
    }
    clients.push(client);
    return client;
  }

  for (const [firstName, lastName, email, memberships, more] of CLIENTS[region]) {
    const person = {firstName, lastName, email};
    const id = idOf(`account ${email}`);
    accounts.push({
      id,
      ...person,
      password: PASSWORD,
      locale: 'en-US',
      role: 'user',
      ...more,
      memberships: Object.entries(memberships).map(([coachId, membership]) => ({
        coachId,
        isRevoked: !!membership.isRevoked,
        clientId: createClient(
          person,
          id,
          coaches.find(coach => coach.id === coachId)!,
          membership,
        ).id,
      })),
    });
  }

  accounts.splice(1, 0, coachAccount);

  const community: CommunityRecords = {groups: [], liveSessions: [], stories: [], chatListeners: new Map()};
  for (const coach of coaches) {
    const people = clients
      .filter(({coachId}) => coachId === coach.id)
      .map(({accountId, id, profile}) => ({
        accountId: accountId!,
        profileId: id,
        name: profile.fullName!,
        avatar: profile.avatar!,
      }));
    const owner = {
      accountId: coachAccount.id,
      profileId: null,
      name: coach.settings?.displayName ?? '',
      avatar: coach.avatar!,
    };
    community.groups.push(...createGroups(coach.id, [owner, ...people], people.slice(0, 1)));
    community.liveSessions.push(...createLiveSessions(coach.id));
    community.stories.push(...createStories(coach.id));
  }

  const store = {
    region,
    accounts,
    coaches,
    clients,
    mails,
    exercises,
    plans,
    foods,
    meals,
    forms,
    mealPlan: createMealPlan(meals),
    recipeBook: createRecipeBook(meals),
    shoppingCategories: createShoppingCategories(),
    leads: coaches.flatMap(({id}) => createLeads(id)),
    team: coaches.flatMap(({id}) => createTeam(id, coachAccount).map(member => ({...member, coachId: id}))),
    /** By the coach's id */
    freeProducts: new Map(region === 'EU' ? [[northPeak, idOf('free product')]] : []),
    feedback: [] as {accountId: string; type: string; text: string}[],
    /** The codes that were mailed, by account */
    mailedCodes: new Map<string, string>(),
    /** Tokens of an earlier generation are refused. */
    generation: 0,
    /** What the server tells every signed-in user about itself */
    maintenanceStatus: null as MaintenanceStatus | null,
    /** Seconds */
    tokenLifetime: 30 * 24 * 60 * 60,
    ...community,

    mail(mail: Mail) {
      mails.unshift({...mail, sentAt: now()});
    },
    /** A token that opens the account once: for links in mails. */
    createAccessToken({id}: Pick<Account, 'id'>) {
      const token = newId();
      accessTokens.set(token, id);
      return token;
    },
    readAccessToken: (token: string) => accounts.find(({id}) => id === accessTokens.get(token)),
    useAccessToken: (token: string) => accessTokens.delete(token),

    /** Counts something that may happen only so often a minute. */
    count(what: string) {
      const before = tries.get(what);
      const isOver = !before || Date.now() - before.since > LIMIT_SECONDS * 1000;
      tries.set(what, isOver ? {count: 1, since: Date.now()} : {...before, count: before.count + 1});
    },
    /** The seconds until it may happen again, 0 when it may happen now. */
    isLimited(what: string, limit: number) {
      const before = tries.get(what);
      const rest = before ? LIMIT_SECONDS - (Date.now() - before.since) / 1000 : 0;
      return before && before.count >= limit && rest > 0 ? Math.ceil(rest) : 0;
    },
    forgetTries: (what: string) => tries.delete(what),

    startUpload(mimeType: string, name: string | null) {
      const secret = newId();
      const kind = Object.values(FileKind).find(one => one === mimeType.split('/')[0]) ?? 'application';
      uploads.set(secret, {
        file: {
          id: newId(),
          name: name ?? `upload.${mimeType.split('/')[1]}`,
          mimeType,
          kind,
          createdAt: now(),
          metadata: {role: 'coachFile'},
        },
        content: null,
      });
      return secret;
    },
    receiveUpload(secret: string, content: Content) {
      const upload = uploads.get(secret);
      if (upload) upload.content = content;
      return !!upload;
    },
    /** The file of a finished upload. */
    uploadedFile(secret: string): File {
      const upload = uploads.get(secret) ?? refuse('No such upload', 'NOT_FOUND');
      return upload.content ? upload.file : refuse('The file has not arrived yet');
    },
    uploadedContent: (fileId: string) => [...uploads.values()].find(({file}) => file.id === fileId)?.content ?? null,
    /** An uploaded file or a drawn picture by its id. */
    fileById(id: string | null | undefined): File | null {
      if (!id) return null;
      const upload = [...uploads.values()].find(({file}) => file.id === id);
      return upload?.file ?? (draw(id) ? {id, name: `${id}.svg`, kind: 'image', mimeType: 'image/svg+xml'} : null);
    },

    /** Signs somebody up for a coach's free product. */
    addClient(person: Person, coachId: string) {
      const coach = coaches.find(({id}) => id === coachId)!;
      const id = newId();
      const client = createClient(person, id, coach, {week: 1});
      Object.assign(client.period, {productType: 'free', endAt: null});
      client.subscription = null;
      const account: Account = {
        id,
        ...person,
        password: newId(),
        locale: 'en-US',
        role: 'user',
        memberships: [{coachId, isRevoked: false, clientId: client.id}],
      };
      accounts.push(account);
      return account;
    },
  };
  return store;
}

export type DemoStore = ReturnType<typeof createStore>;
