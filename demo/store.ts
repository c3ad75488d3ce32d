/*
 * Builds the state of the demo backend for one region and returns it as one object with the
 * functions that change it. Accounts are created by addAccount, which also makes one client per
 * coach; only the owner is inserted directly. The order in createStore matters: coaches, owner and
 * shared data come first because clients are built from them, and groups come last because they
 * receive the list of clients. The returned object shares its arrays with the inner functions, so
 * these must be changed in place and not replaced.
 */
import type {Region} from './context';
import {newestFirst, now} from './dates';
import {createPushService} from './eventStreams';
import {features} from './features';
import {type AccountData, type AccountRecords, createAccountData, createAccountRecords} from './features/account';
import {type ActivityRecords, createActivityRecords} from './features/activities';
import {type BodyRecords, createBodyRecords} from './features/body';
import {type CoachingRecords, createCoachingData, createCoachingRecords, generateLeads} from './features/coaching';
import {createFoodData, createFoodDiaryRecords, type FoodData, type FoodDiaryRecords} from './features/foodDiary';
import {createFormData, createFormRecords, type FormData, type FormRecords} from './features/forms';
import {createGoalRecords, type GoalRecords} from './features/goals';
import {createGroupData, generatePosts} from './features/groups';
import {createHabitRecords, type HabitRecords} from './features/habits';
import {createLessonRecords, type LessonRecords} from './features/lessons';
import {createLiveSessionData} from './features/liveSessions';
import {createMealPlanData, createMealPlanRecords, type MealPlanData, type MealPlanRecords} from './features/mealPlans';
import {createMessengerRecords, type MessengerRecords} from './features/messenger';
import {createPlannerRecords, type PlannerRecords} from './features/planner';
import {createRecipeData, createRecipeRecords, type RecipeData, type RecipeRecords} from './features/recipes';
import {createStoryData} from './features/stories';
import {createTrainingData, createTrainingRecords, type TrainingData, type TrainingRecords} from './features/training';
import {newId, stableId} from './ids';
import {createLimits} from './limits';
import {
  type Account,
  CLIENTS,
  type ClientSeed,
  COACHES,
  createCoaches,
  createOwner,
  type Membership,
  PASSWORD,
  type Person,
} from './people';
import type {MaintenanceStatus} from './resolverTypes.generated';
import {generateClients, otherClients, type Sample} from './sampleClients';
import {createTabs} from './tabs';
import {createUploads} from './uploads';
import {withLazyFields} from './withLazyFields';

export {type Account, PASSWORD};

/** Data shared by all clients of a region. Each feature adds its part. */
type Data = AccountData & TrainingData & FoodData & MealPlanData & RecipeData & FormData;

/** All data of one client. Each feature adds its part. */
export interface Client
  extends
    AccountRecords,
    ActivityRecords,
    BodyRecords,
    CoachingRecords,
    FoodDiaryRecords,
    FormRecords,
    GoalRecords,
    HabitRecords,
    LessonRecords,
    MealPlanRecords,
    MessengerRecords,
    PlannerRecords,
    RecipeRecords,
    TrainingRecords {
  /** The profile's id */
  id: string;
  /** Null until the client has set up the account */
  accountId: string | null;
  /**
   * Someone with two coaches has two clients, which share the accountId and differ here.
   */
  coachId: string;
}

/**
 * The code and the links are separate from the text, so a reader of the mail needn't search for
 * them.
 */
export interface Mail {
  to: string;
  subject: string;
  text: string;
  code?: string;
  links?: {label: string; url: string}[];
}

/**
 * Puts a client together in three layers. The account records are created right away, while the
 * other two groups are passed to withLazyFields as functions. A field that the coach's client list
 * reads belongs in the first of these groups, so that the list doesn't depend on the larger second
 * one.
 */
function createClient(seed: ClientSeed, accountId: string | null, data: Data): Client {
  const known = {id: seed.id, accountId, coachId: seed.coach.id, ...createAccountRecords(seed)};
  // The coach's client list needs these for every client.
  const listed = withLazyFields(known, () => {
    // Created once and used twice, so that the messages are based on the same lessons that the
    // client has.
    const lessons = createLessonRecords(seed);
    return {
      ...createBodyRecords(seed),
      ...createCoachingRecords(seed),
      ...lessons,
      ...createMessengerRecords(seed, lessons),
    };
  });
  return withLazyFields(listed, () => {
    // Activities build on this training and the food diary on the recipes below. Both are also
    // spread into the client, so creating them a second time would give the client different
    // objects from those its other records were made with.
    const training = createTrainingRecords(seed, data);
    const recipes = createRecipeRecords(seed, data);
    return {
      ...createActivityRecords(seed, training),
      ...createFoodDiaryRecords(seed, data, recipes),
      ...createFormRecords(seed, data),
      ...createGoalRecords(seed),
      ...createHabitRecords(seed),
      ...createMealPlanRecords(seed, data),
      ...createPlannerRecords(seed, data),
      ...recipes,
      ...training,
    };
  });
}

/**
 * A push service that is passed in is used as it is; without one, each call creates its own.
 */
export function createStore(region: Region, pushService = createPushService()) {
  const coaches = createCoaches(region);
  const owner = createOwner(region);
  // The same object goes to each client, so a change to one of its entries is visible to all of
  // them.
  const data: Data = {
    ...createAccountData(),
    ...createTrainingData(),
    ...createFoodData(),
    ...createMealPlanData(),
    ...createRecipeData(),
    ...createFormData(),
  };
  const accounts: Account[] = [];
  const clients: Client[] = [];
  // From token to account id. An entry exists only until the token is used.
  const accessTokens = new Map<string, string>();
  const mails: (Mail & {sentAt: string})[] = [];
  // A feature without widgets adds nothing. The set is passed to createTabs for each client.
  const supportedWidgets = new Set(features.flatMap(({widgets = []}) => widgets));

  /** Creates an account, and a client for each of its coaches. */
  function addAccount(person: Person, memberships: Record<string, Membership>, more: Partial<Account> = {}) {
    // 'more' is spread last and so overrides the defaults. addClient uses this to replace the
    // shared demo password with a new id.
    const account: Account = {
      id: stableId(`account ${person.email}`),
      ...person,
      password: PASSWORD,
      locale: 'en-US',
      role: 'user',
      memberships: [],
      ...more,
    };
    // The keys are coach ids. Without memberships the account is created with no client.
    for (const [coachId, membership] of Object.entries(memberships)) {
      // Contains the coach as well as the address, so that someone with two coaches gets two
      // different client ids.
      const key = `${person.email} ${coachId}`;
      // The id must belong to a coach of this region. Otherwise createClient fails when it reads
      // the coach's id.
      const coach = coaches.find(({id}) => id === coachId)!;
      // The computed fields come last, so neither the person nor the membership can override them.
      // A pending membership gets no account id, although the account below still lists the
      // client.
      const client = createClient(
        {...person, ...membership, id: stableId(`client ${key}`), key, coach, owner},
        membership.isPending ? null : account.id,
        data,
      );
      client.profile.app = {navigationTabs: createTabs(supportedWidgets, membership)};
      clients.push(client);
      account.memberships.push({coachId, isRevoked: !!membership.isRevoked, clientId: client.id});
    }
    accounts.push(account);
    return account;
  }

  // These come before the samples, so the first of them stays at the start of the accounts.
  for (const [firstName, lastName, email, memberships, more] of CLIENTS[region])
    addAccount({firstName, lastName, email}, memberships, more);
  // Puts the owner second, behind the first account. The owner bypasses addAccount and therefore
  // has no client.
  accounts.splice(1, 0, owner);
  const addSamples = (samples: Sample[]) =>
    samples.forEach(([person, coachId, membership]) => addAccount(person, {[coachId]: membership}));
  addSamples(otherClients(region));
  const coaching = createCoachingData(coaches, owner);

  // Has to follow addSamples, otherwise the list would lack the sample clients at this point.
  const {groups} = createGroupData(coaches, owner, clients);

  return {
    region,
    accounts,
    coaches,
    clients,
    mails,
    pushService,
    ...data,
    ...coaching,
    groups,
    ...createLiveSessionData(coaches),
    ...createStoryData(coaches),
    ...createLimits(),
    ...createUploads(),
    /** By the coach's id */
    freeProducts: new Map(region === 'EU' ? [[COACHES.northPeak, stableId('free product')]] : []),
    /** Sign-in codes sent by e-mail, by account */
    mailedCodes: new Map<string, string>(),
    /** Tokens with a lower generation are rejected. */
    generation: 0,
    /** Displayed to all signed-in users */
    maintenanceStatus: null as MaintenanceStatus | null,
    /** Seconds */
    tokenLifetime: 30 * 24 * 60 * 60,

    mail(mail: Mail) {
      // Adding at the front keeps the newest mail first.
      mails.unshift({...mail, sentAt: now()});
    },
    /** A one-time login token for links in e-mails. */
    createAccessToken({id}: Pick<Account, 'id'>) {
      // The id goes into the map only, so the token itself says nothing about the account.
      const token = newId();
      accessTokens.set(token, id);
      return token;
    },
    // Reading doesn't use the token up. An unknown one gives undefined, which matches no account.
    readAccessToken: (token: string) => accounts.find(({id}) => id === accessTokens.get(token)),
    // Returns true only the first time, because a Map reports whether there was something to
    // delete. The access-token route uses this as its check.
    useAccessToken: (token: string) => accessTokens.delete(token),

    /** Adds clients to the region's first coach. */
    generateClients: (count: number) => addSamples(generateClients(region, count)),
    /** Adds leads to the region's first coach. */
    generateLeads(count: number) {
      // Pushing and sorting change the existing array. The returned store holds a reference to it,
      // so a new array would not show up there.
      coaching.leads.push(...generateLeads(coaches[0]!, count));
      // The new leads were added at the end, whatever their dates, so the whole list is sorted
      // again.
      coaching.leads.sort(newestFirst(({createdAt}) => createdAt));
    },

    /** Adds posts to the first group of the region's first coach. */
    generatePosts: (count: number) => generatePosts(groups[0]!, count),

    /** Creates an account with a coach's free product. */
    addClient: (person: Person, coachId: string) =>
      addAccount(person, {[coachId]: {week: 1, product: 'free'}}, {password: newId()}),
  };
}

/**
 * Derived from createStore, so whatever is added to the returned object becomes part of the type.
 */
export type DemoStore = ReturnType<typeof createStore>;
