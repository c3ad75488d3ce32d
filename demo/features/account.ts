/*
 * Answers the GraphQL queries and mutations about an account, its profile, membership and
 * subscription, and creates the sample data behind them. A seed becomes the records of one client,
 * while feedback goes into one list for the whole store. Resolvers look up the client through the
 * access helpers and hand out the stored objects themselves; mutations change these in place, so a
 * later query sees the new values without a separate save. First and last names are held by both
 * the account and the profile and have to change together. Password resets, sign-ups and e-mail
 * changes send a mail with a token link.
 */
import {
  account,
  assignDefined,
  clientById,
  findOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import type {DemoContext} from '../context';
import {daysAgo, iso, now} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, seededNumber, stableId} from '../ids';
import {document} from '../media';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {
  ClientPeriod,
  ClientSubscription,
  CoachBenefit,
  File,
  Profile,
  ProfileSettings,
  Resolvers,
} from '../resolverTypes.generated';
import type {Client} from '../store';
import {createToken, readToken} from '../tokens';

import {asClient} from './coaching';
import {formOf} from './forms';

/**
 * Held once for the whole store rather than per client, so accountId tells whose feedback an entry
 * is.
 */
export interface AccountData {
  feedback: {accountId: string; type: string; text: string}[];
}

/**
 * What this feature keeps for one client. Mutations modify the profile, the period and the
 * subscription in place, so replacing one of these objects would leave other holders of the
 * reference with old values.
 */
export interface AccountRecords {
  profile: Profile;
  period: ClientPeriod;
  /**
   * Null for a free product, which has nothing to pay.
   */
  subscription: ClientSubscription | null;
  files: File[];
  /** Newest first */
  benefits: CoachBenefit[];
  /**
   * Null after the client has cleared it with updateClientInfo.
   */
  birthDate: string | null;
  height: number;
  isWithoutGroups: boolean;
}

/**
 * The seed decides about chat, AI consent and the guided tour, and its coach about the units, with
 * metric as the fallback. The tour is offered in weeks 1 and 2, and also before the start, because
 * a week of 0 or less passes the same test.
 */
const createSettings = ({coach, week, isChatOff, aiConsent = 'notSent'}: ClientSeed): ProfileSettings => ({
  chatEnabled: !isChatOff,
  chatImagesEnabled: true,
  chatAudioEnabled: true,
  chatVideoEnabled: true,
  chatAISuggestionsStatus: aiConsent,
  measurementSystem: coach.settings?.measurementSystem ?? 'metric',
  sendNewMessageEmail: true,
  sendBroadcastEmail: false,
  hideKcalIntakeAndMacros: false,
  displayWeightProgressInApp: true,
  displayWeightMeasurement: true,
  canUpdateDailyIntake: true,
  pushNotificationSettings: {
    newContent: true,
    live: true,
    groupMentions: true,
    newMessage: true,
    checkIn: true,
    groupComments: true,
    groupReactions: false,
    groupNewPostFromCoach: true,
    groupNewPostFromClient: false,
    groupInvites: true,
    habitStreaks: true,
    goalStreaks: true,
    clientPlannerTask: true,
  },
  trainingTrackerSettings: {
    defaultTrackerMode: 'detailed',
    rememberTrackerMode: false,
    setTimerCountdownSound: true,
    setTimerEndSound: true,
    restTimerEndSound: true,
    promptForGuidedTour: week <= 2,
  },
});

/**
 * Picks a varied but repeatable set of the coach's tags. The tag at index |week| % 3 stays, so
 * week 7 keeps index 1, and a seeded number below 1 lets a few others through. Math.abs is needed
 * for a coaching that has not started: -2 % 3 is -2 in JavaScript, which equals no index.
 */
const createProfile = (seed: ClientSeed): Profile => {
  const {id, firstName, lastName, email, coach, week} = seed;
  return {
    id,
    email,
    firstName,
    lastName,
    fullName: `${firstName} ${lastName}`,
    phone: '+45 30 00 00 00',
    country: 'DK',
    locale: 'en-US',
    coachId: coach.id,
    avatar: imageFile('person', firstName),
    settings: createSettings(seed),
    tags: coach.tags?.filter(
      (_, index) => index === Math.abs(week) % 3 || seededNumber(`${id} tag ${index}`, 0, 8) < 1,
    ),
    mobileAppVersion: '1.0.0',
  };
};

/**
 * Starts empty, so clientHasGivenFeedback is false for everybody until clientFeedbackCreate adds
 * an entry.
 */
export const createAccountData = (): AccountData => ({feedback: []});

const CURRENCY = 'EUR';

/** Fixed dates: the phone stores them to remember which benefits were opened. */
const createBenefits = (): CoachBenefit[] => [
  {
    id: stableId('benefit shoes'),
    title: '15 % off running shoes',
    description: 'In the shop of our partner, on everything that is not reduced.',
    purchaseLink: 'https://shoes.example.test',
    code: 'STRONG15',
    createdAt: '2026-09-14T09:00:00.000Z',
    coverImage: imageFile('landscape', 'running shoes'),
  },
  {
    id: stableId('benefit meals'),
    title: 'First meal box free',
    description: 'Three dinners that fit your plan.',
    purchaseLink: 'https://meals.example.test',
    code: 'DINNER3',
    createdAt: '2026-08-31T09:00:00.000Z',
    coverImage: imageFile('meal', 'meal box'),
  },
];

/** Creates a coaching in which the client is in the given week. */
export function createAccountRecords(seed: ClientSeed): AccountRecords {
  // The ids below are built from the seed's key, so creating the same client again gives the same
  // ids. Without other values in the seed, a coaching is personal and lasts 12 weeks.
  const {key: name, week, ofWeeks = 12, isPastDue, product: productType = 'personalCoaching'} = seed;
  const isFree = productType === 'free';
  // Puts today inside the given week: week 1 started 2 days ago (1 * 7 - 5) and week 3 started 16
  // days ago. In the last week, 12 of 12, the start is 79 days back and the end 4 days ahead, as
  // (12 - 12) * 7 - 4 is -4, which makes 84 days with both ends included. A free period has no
  // end. Week 0 or a week after the last one gives an inactive period.
  const period: ClientPeriod = {
    id: stableId(`period ${name}`),
    startAt: daysAgo(week * 7 - 5, '00:00'),
    endAt: isFree ? null : daysAgo((week - ofWeeks) * 7 - 4, '23:59'),
    isActive: week > 0 && week <= ofWeeks,
    durationMonths: 3,
    minimumCommitment: 3,
    periodWeeksIn: week,
    periodTotalWeeks: ofWeeks,
    paymentCycle: 'monthApart',
    productType,
    upgradeRequestedAt: null,
  };
  // Installments are 30 days apart around today: index 0 was due 30 days ago, index 1 is due today
  // and index 2 in 30 days. A past due one also reports two failed retries.
  const installment = (index: number, status: 'succeeded' | 'pending' | 'past_due') => ({
    id: stableId(`installment ${name} ${index}`),
    status,
    dueDate: daysAgo(30 - index * 30),
    isOneTimePayment: false,
    isFirstPayment: index === 0,
    retries: {failedCount: status === 'past_due' ? 2 : 0},
  });
  // Refers to the same period object as the client's records, so a change to the period shows up
  // here too. With isPastDue, the subscription and its second installment have to agree on
  // past_due.
  const subscription: ClientSubscription = {
    id: stableId(`subscription ${name}`),
    status: isPastDue ? 'past_due' : 'active',
    updateCreditCardLink: 'https://pay.example.test/card',
    monthlyAmount: 14_900,
    currency: CURRENCY,
    clientPeriod: period,
    installments: [
      installment(0, 'succeeded'),
      installment(1, isPastDue ? 'past_due' : 'succeeded'),
      installment(2, 'pending'),
    ],
  };
  // The subscription is built for every product, but dropped here for a free one. Resolvers
  // therefore have to expect null.
  return {
    profile: createProfile(seed),
    period,
    subscription: isFree ? null : subscription,
    files: seed.isNew
      ? []
      : [document('Welcome guide.pdf', 'coachFile', 33), document('Travel workouts.pdf', 'coachFile', 2)],
    benefits: createBenefits(),
    birthDate: '1991-04-17T00:00:00.000Z',
    isWithoutGroups: !!seed.isWithoutGroups,
    height: 171,
  };
}

/**
 * Package ids are not stored. They are derived from the client's id, so the lookup derives the id
 * for one client after another until it matches. The prefix "package " has to be the same as in
 * Profile.fitnessPackage and updateClientInfo, or nothing is found.
 */
const clientOfPackage = ({id}: {id?: string}, {store}: DemoContext) =>
  store.clients.find(client => stableId(`package ${client.id}`) === id);

/**
 * Needs an entry for each product type a period can have, because product() reads the title by
 * that key. A period without a type gets the title of the free one.
 */
const PRODUCT_TITLES = {
  personalCoaching: 'Personal coaching',
  bootcamp: 'Spring Bootcamp',
  basic: 'Membership',
  packageProduct: 'Training package',
  free: 'Free taster',
};

/**
 * Builds the product from the period on each request. The ids depend on the product type alone, so
 * clients with the same type share one product id. Bootcamp details, with the dates of the period,
 * exist just for a bootcamp. The featured sessions come from the second plan, and the list is
 * empty if that plan or its published version is missing.
 */
const product = ({productType, startAt, endAt}: Partial<ClientPeriod>, {store}: DemoContext) => ({
  id: stableId(`product ${productType}`),
  bootcamp:
    productType === 'bootcamp'
      ? {id: stableId('bootcamp'), startAt, endAt, feedback: formOf(store, 'feedbackBootcamp')}
      : null,
  details: {
    id: stableId(`details ${productType}`),
    title: PRODUCT_TITLES[productType ?? 'free'],
    type: productType,
    features: {
      id: stableId(`features ${productType}`),
      trialDays: productType === 'basic' ? 14 : 0,
    },
    recipeBook: store.recipeBook,
    sharedWorkoutPlanDetails: {
      workoutPlans: store.plans,
      featuredSessions: (store.plans[1]?.latestPublishedVersion?.sessions ?? []).map(session => ({session})),
    },
  },
});

const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/**
 * Revokes the account's membership for this client, if it has one, and closes the period as of
 * now. Returns the stored period itself, which endFreeMembership passes on as its response.
 */
function endMembership(client: Client, context: DemoContext) {
  const membership = account(context).memberships.find(({clientId}) => clientId === client.id);
  if (membership) membership.isRevoked = true;
  return Object.assign(client.period, {isActive: false, endAt: now()});
}

const resolvers: Resolvers = {
  Query: {
    // Being signed out is a normal answer here, so it returns null instead of an error.
    me: (_, __, context) => {
      if (!context.account) return null;
      const {id, email, firstName, lastName, locale, role} = context.account;
      return {id, email, firstName, lastName, locale, role, impersonatorAccountId: null, intercomUserHash: null};
    },
    profile: (_, {id}, context) => clientById(context, id).profile,
    // The global id is base64 of "Type:id". "Profile:42" splits into the type Profile and the
    // object id 42, and the client with that id is looked up. Types other than Client and Profile
    // give null. The profile is copied to add __typename, which tells GraphQL the concrete type
    // behind the node without touching the stored object.
    node: (_, {id}, context) => {
      const [type, objectId] = Buffer.from(id, 'base64').toString().split(':');
      if (type === 'Client') return asClient(clientById(context, objectId));
      return type === 'Profile' ? {...clientById(context, objectId).profile, __typename: 'Profile'} : null;
    },
    coach: (_, {id}, {store}) => store.coaches.find(coach => coach.id === id) ?? null,
    mobileVersionStatus: () => ({versionUpdateStatus: 'updated'}),
    maintenanceStatus: (_, __, {store}) => store.maintenanceStatus,
    // Compares with the type that clientFeedbackCreate stored. Without an account the id is
    // undefined, which equals no stored accountId, so the answer is false.
    clientHasGivenFeedback: (_, {feedbackType}, context) =>
      context.store.feedback.some(one => one.accountId === context.account?.id && one.type === feedbackType),
  },
  AccountProfile: {
    memberships: (_, __, context) =>
      account(context).memberships.map(({coachId, isRevoked}) => ({
        isRevoked,
        coach: context.store.coaches.find(({id}) => id === coachId),
      })),
    authUser: () => ({canPerformAction: {canMarkMessagesAsUnread: true}}),
    // The slug is the coach's name in lower case with a hyphen for each space: "Coach One" becomes
    // "coach-one". It is undefined if there is no such coach.
    analyticsData: (_, __, {client, coachId, store}) => ({
      profileId: client?.id,
      userType: client ? 'client' : 'coach',
      coachSlug: store.coaches
        .find(({id}) => id === coachId)
        ?.name?.toLowerCase()
        .replaceAll(' ', '-'),
      coachType: 'personal',
      coachMarket: 'DK',
      isTestCoach: true,
      productTier: client?.period.productType,
    }),
    profile: (_, __, {client}) => client?.profile ?? null,
    coach: (_, __, {store, coachId}) => store.coaches.find(({id}) => id === coachId) ?? null,
    // The counterpart of the profile field: an account viewed as a client gets null here, and one
    // without a client gets a profile made from the account's name and the coach's picture.
    coachProfile: (_, __, {client, account: me, store, coachId}) =>
      client
        ? null
        : {accountId: me?.id, displayName: me?.firstName, avatar: store.coaches.find(({id}) => id === coachId)?.avatar},
    clientPeriod: (_, __, {client}) => client?.period ?? null,
  },
  ClientPeriod: {
    product: (period, _, context) => product(period, context),
  },
  Coach: {
    // The map leads from coach id to product id. The sign-up mutation below searches it in the
    // other direction.
    coachFreeProduct: ({id}, _, {store}) => (store.freeProducts.has(id!) ? {id: store.freeProducts.get(id!)!} : null),
  },
  ClientSubscription: {
    // Both filters apply together, so asking for "succeeded" while excluding succeeded ones gives
    // an empty list. A missing filter lets everything through.
    installments: ({installments}, {filterByStatus, excludeSucceeded}) =>
      (installments ?? []).filter(
        ({status}) => (!filterByStatus || status === filterByStatus) && !(excludeSucceeded && status === 'succeeded'),
      ),
  },
  FitnessPackage: {
    profileDataTyped: (fitnessPackage, _, context) => {
      const client = clientOfPackage(fitnessPackage, context);
      // The weight comes from the first measurement in the list with a value under metric 1.
      // Measurements without one, or with 0, are passed over, and the weight is undefined if none
      // is left.
      return client
        ? {
            body: {
              birthDate: client.birthDate,
              height: client.height,
              weight: client.measurements.find(({metrics}) => metrics?.[1])?.metrics?.[1],
            },
          }
        : null;
    },
  },
  Profile: {
    coach: ({coachId}, _, {store}) => store.coaches.find(({id}) => id === coachId) ?? null,
    clientPeriod: resolveFromClient(({period}) => period),
    // Prefers the subscription in the client's records over one carried by the profile object, so
    // that a cancellation is visible at once. A client without a subscription ends up with null.
    subscription: (profile, _, {store}) =>
      store.clients.find(({id}) => id === profile.id)?.subscription ?? profile.subscription ?? null,
    subscriptionStatus: resolveFromClient(({subscription}) => subscription?.status),
    files: resolveFromClient(({files}) => files),
    fitnessPackage: resolveFromClient(({id}) => ({id: stableId(`package ${id}`)})),
    benefits: resolveFromClient(({benefits}) => benefits),
    referralPrograms: resolveFromClient(({coachId}) => [
      {
        id: stableId(`referral ${coachId}`),
        vexiaReferralProgramId: stableId('referral'),
        coachId,
        createdAt: '2026-09-07T09:00:00.000Z',
        title: 'Train with a friend',
        description: 'You both get a gift card when a friend joins.',
        amount: 25,
        urlReferralProgram: 'https://join.example.test/friend',
      },
    ]),
  },
  Mutation: {
    // A token is renewed only while its generation equals the store's. Once the store has another
    // generation, older tokens are refused here, even if they can still be read. The refusal is a
    // user error in a normal response, not a GraphQL error.
    tokenRefresh: (_, {token}, {store}) => {
      const claims = readToken(token);
      if (!claims || claims.generation !== store.generation)
        return {token: null, userErrors: [{field: 'token', message: 'The token is no longer valid'}]};
      return {token: createToken(claims, store.tokenLifetime), userErrors: []};
    },
    passwordSendReset: (_, {email}, {store, baseUrl}) => {
      // The limit is checked and counted before the account is looked up. Counting known addresses
      // alone would make RATE_LIMITED reveal which ones exist.
      if (store.isLimited(`reset ${email}`, 3)) throwGraphQLError('Too many requests', 'RATE_LIMITED');
      store.count(`reset ${email}`);
      // The same response for an unknown address, so as not to reveal who has an account.
      const known = store.accounts.find(one => one.email === email.toLowerCase());
      if (known)
        store.mail({
          to: known.email,
          subject: 'Reset your password',
          text: 'Choose a new password on this page.',
          links: [{label: 'Reset password', url: `${baseUrl}/reset-password?token=${store.createAccessToken(known)}`}],
        });
      return {userErrors: []};
    },
    coachProductSignupFreeClient: (_, {input: {productId, firstName, lastName, email}}, {store, baseUrl}) => {
      // Searches the entries by value, as the map is keyed by coach. For an unknown product, the
      // right side of ?? throws, so the code after it can rely on a coach id.
      const coachId =
        [...store.freeProducts].find(([, id]) => id === productId)?.[0] ??
        throwGraphQLError('No such product', 'NOT_FOUND');
      // Names made of spaces count as missing, since they trim to an empty string. The address is
      // trimmed first because isEmail refuses spaces.
      if (!firstName.trim() || !lastName.trim() || !isEmail(email.trim()))
        throwGraphQLError('Name and e-mail are required');
      if (store.accounts.some(one => one.email === email.trim().toLowerCase()))
        throwGraphQLError('An account with this e-mail already exists');
      // Creates the client before the mail, because the link needs a token for the new account.
      // The response holds the id and no session: the client first chooses a password through the
      // link.
      const created = store.addClient({firstName, lastName, email: email.trim().toLowerCase()}, coachId);
      store.mail({
        to: created.email,
        subject: 'Set up your account',
        text: `Welcome, ${firstName}! Choose a password to get started.`,
        links: [
          {label: 'Choose a password', url: `${baseUrl}/reset-password?token=${store.createAccessToken(created)}`},
        ],
      });
      return {id: created.id};
    },
    updateAccountMobileMetadata: (_, __, context) => !!account(context),
    pushTokenStore: (_, {input: {token}}, context) => {
      context.store.pushService.register(token, account(context).id);
      return {userErrors: []};
    },
    resetNotificationBadgeCount: () => true,
    mobileAppDebugLogCreate: () => ({success: true}),
    // The two nested groups are taken out of the changes, since assigning them with the rest would
    // replace a whole group by the few fields that were sent. Each is merged on its own: sending
    // just live: false leaves newMessage as it was.
    profileUpdateSettings: (
      _,
      {settings: {pushNotificationSettings, trainingTrackerSettings, ...changes}},
      context,
    ) => {
      const {profile} = requireClient(context);
      // Attaches a new object to the profile if there are no settings yet, so the assignments
      // below reach the stored profile.
      const settings = (profile.settings ??= {});
      assignDefined(settings, changes);
      // Spreading a missing group gives an empty object, so this also works for the first change.
      // An omitted group in the input changes nothing.
      settings.pushNotificationSettings = assignDefined(
        {...settings.pushNotificationSettings},
        pushNotificationSettings ?? {},
      );
      settings.trainingTrackerSettings = assignDefined(
        {...settings.trainingTrackerSettings},
        trainingTrackerSettings ?? {},
      );
      return {profile};
    },
    profileUpdatePicture: (_, {fileSecret}, context) => ({
      profile: Object.assign(requireClient(context).profile, {avatar: context.store.uploadedFile(fileSecret)}),
    }),
    updateClientInfo: (_, {data: {profile, fitnessPackage}}, context) => {
      const client = requireClient(context);
      if (profile) {
        // Checks before anything is written. An omitted or null name passes, as it means "keep the
        // current one", while "  " is refused.
        if (profile.firstName?.trim() === '' || profile.lastName?.trim() === '')
          throwGraphQLError('A name cannot be empty');
        const names = {
          firstName: profile.firstName ?? account(context).firstName,
          lastName: profile.lastName ?? account(context).lastName,
        };
        // The query "me" reads the account and the profile query reads the client's profile, so
        // both get the names. fullName is stored, not computed, and has to be renewed with them.
        Object.assign(account(context), names);
        Object.assign(client.profile, names, {fullName: `${names.firstName} ${names.lastName}`});
      }
      const birthDate = fitnessPackage?.profileData?.body?.birthDate;
      // Undefined leaves the date alone, while null or an empty string clears it.
      if (birthDate !== undefined) client.birthDate = birthDate ? iso(birthDate) : null;
      return {profile: client.profile, fitnessPackage: {id: stableId(`package ${client.id}`)}};
    },
    // Changes no address yet, but mails a link that carries the new one. A foreign account id
    // throws, whereas problems with the address come back as user errors for the e-mail field.
    emailChangeByClient: (_, {accountId, email}, context) => {
      if (accountId !== account(context).id) throwGraphQLError('Not your account', 'FORBIDDEN');
      if (!isEmail(email)) return {userErrors: [{field: 'email', message: 'This is not an e-mail address'}]};
      // This covers the client's own account too, so entering the current address again is
      // answered with "taken".
      if (context.store.accounts.some(one => one.email === email.toLowerCase()))
        return {userErrors: [{field: 'email', message: 'This e-mail is taken'}]};
      const token = context.store.createAccessToken(account(context));
      // Goes to the new address, so that following the link shows that its mailbox can be read.
      // The address must be encoded: a plain "+" in a query string is commonly read as a space.
      context.store.mail({
        to: email,
        subject: 'Confirm your new e-mail',
        text: 'Your old address stays in use until you confirm.',
        links: [
          {
            label: 'Confirm',
            url: `${context.baseUrl}/confirm-email?token=${token}&email=${encodeURIComponent(email.toLowerCase())}`,
          },
        ],
      });
      return {userErrors: []};
    },
    // Records the time of the request on the profile. No data is removed here.
    profileDeletionRequest: (_, __, context) => ({
      profile: Object.assign(requireClient(context).profile, {deletionInitiatedAt: now()}),
    }),
    endFreeMembership: (_, {clientPeriodId}, context) => {
      const client = requireClient(context);
      // A list of one turns the lookup into a check that the id belongs to the client's current
      // period.
      findOrThrow([client.period], clientPeriodId, 'membership');
      if (client.period.productType !== 'free') throwGraphQLError('Only a free membership can be ended immediately');
      return endMembership(client, context);
    },
    coachProductCancelClientSubscription: (_, {input: {profileId}}, context) => {
      const {subscription} = clientById(context, profileId);
      // There is nothing to cancel for a free product or on a second call, which is reported as
      // success: false instead of an error.
      if (!subscription || subscription.status === 'canceled') return {success: false};
      subscription.status = 'canceled';
      // Drops payments that are still to come. Succeeded and past due ones stay, and the period
      // keeps its end date.
      subscription.installments = subscription.installments?.filter(({status}) => status !== 'pending');
      return {success: true};
    },
    requestUpgradeToPersonalCoaching: (_, __, context) => ({
      clientPeriod: Object.assign(requireClient(context).period, {upgradeRequestedAt: now()}),
    }),
    clientFeedbackCreate: (_, {input: {feedback, feedbackType}}, context) => {
      // Counts an emoji as one character.
      const {length} = [...new Intl.Segmenter().segment(feedback)];
      // Spaces count as characters, so a single space is accepted and an empty text is not.
      if (length < 1 || length > 1000) throwGraphQLError('Feedback has 1 to 1000 characters');
      context.store.feedback.push({
        accountId: account(context).id,
        type: feedbackType ?? 'appFeedback',
        text: feedback,
      });
      return true;
    },
  },
};

export const accounts: DemoFeature = {
  resolvers,
  widgets: ['paymentError', 'upselling', 'freeUpselling', 'progressTab', 'streaksTab', 'libraryTab', 'benefitsTab'],
  notifications: {
    'New benefits for you': ({benefits}) => {
      // Goes to the front because the list is ordered newest first. The id is new on each call, so
      // sending the notification twice adds two benefits.
      benefits.unshift({
        id: newId(),
        title: 'A massage after the race',
        description: 'Half an hour, at half the price.',
        purchaseLink: 'https://massage.example.test',
        createdAt: now(),
        coverImage: imageFile('landscape', 'massage'),
      });
      return {type: 'benefits'};
    },
  },
};
