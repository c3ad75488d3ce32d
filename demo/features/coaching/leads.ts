import {daysAgo, newestFirst, notInFuture, now} from '../../dates';
import {seededNumber, stableId} from '../../ids';
import type {Coach, Lead, LeadState, PaymentCycle, Profile} from '../../resolverTypes.generated';
import {FIRST_NAMES, LAST_NAMES} from '../../sampleClients';

export interface CoachLead extends Lead {
  coachId: string;
}

type Sample = [
  firstName: string,
  lastName: string,
  state: LeadState,
  daysAgo: number,
  goal: string,
  more?: Partial<Omit<Lead, 'profile'>> & {profile?: Partial<Profile>},
];

const LEADS: Sample[] = [
  ['Noah', 'Berg', 'NewLead', 0, 'Run a half marathon without knee pain'],
  ['Sofia', 'Marin', 'NewLead', 1, 'Feel strong again after pregnancy'],
  ['Jonas', 'Weber', 'Contacted', 3, 'Lose 8 kg before the summer', {profile: {country: 'dk'}}],
  ['Emma', 'Lund', 'InDialogue', 6, 'Build muscle with three sessions a week', {note: 'Call on Friday after four.'}],
  ['Oliver', 'Hart', 'OfferSent', 9, 'Eat better in a busy job'],
  ['Aisha', 'Khan', 'Won', 16, 'Get ready for a trek', {note: 'Met at the fair. Wants to start slowly.'}],
  ['Priya', 'Shah', 'Won', 17, 'Carry my son up the stairs', {note: 'Her sister trains with me too.'}],
  ['Lucas', 'Meyer', 'Lost', 25, 'Just looking'],
  ['Greta', 'Holm', 'FirstMeeting', 4, 'Sleep better', {profile: {phone: null}}],
  // Added by the coach, not by a web form
  ['Walter', 'Brandt', 'OnHold', 12, '', {data: null}],
  ['Adaeze', 'Okafor', 'LessDevelopedCountries', 19, 'Train at home without equipment'],
  ['Pavel', 'Dvořák', 'NoWhatsapp', 21, 'Stop the back pain'],
];

const STATES: LeadState[] = [
  'NewLead',
  'Contacted',
  'InDialogue',
  'FirstMeeting',
  'OfferSent',
  'Won',
  'OnHold',
  'Lost',
  'Contacted',
  'NoWhatsapp',
  'LessDevelopedCountries',
];
const GOALS = ['Lose some weight', 'Get stronger', 'Run ten kilometres', 'Have more energy', 'Move without pain'];

const pick = <Item>(items: readonly Item[], name: string) =>
  items[Math.floor(seededNumber(name, 0, items.length - 0.001))]!;

const generateSamples = (count: number, days: number): Sample[] =>
  Array.from({length: count}, (_, index) => [
    pick(FIRST_NAMES, `lead first name ${index}`),
    pick(LAST_NAMES, `lead last name ${index}`),
    STATES[index % STATES.length]!,
    2 + Math.floor((index / count) * days),
    pick(GOALS, `lead goal ${index}`),
  ]);

/** The subscription of an offer, with the price in cents */
export const createSubscription = (
  key: string,
  agreed: {
    monthlyAmount: number;
    currency: string;
    months: number;
    commitment: number;
    paymentCycle: PaymentCycle;
    startAt: string;
  },
): NonNullable<Profile['subscription']> => ({
  id: stableId(`offer ${key}`),
  status: 'inactive',
  monthlyAmount: agreed.monthlyAmount,
  currency: agreed.currency,
  installments: [
    {id: stableId(`first payment ${key}`), status: 'pending', isFirstPayment: true, dueDate: agreed.startAt},
  ],
  clientPeriod: {
    id: stableId(`offered period ${key}`),
    startAt: agreed.startAt,
    durationMonths: agreed.months,
    minimumCommitment: agreed.commitment,
    paymentCycle: agreed.paymentCycle,
  },
});

const emailOf = (name: string) =>
  name
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^\w. ]/g, '')
    .replaceAll(' ', '.');

function createLead(
  {id: coachId, tags, currency}: Coach,
  [firstName, lastName, state, days, goal, more = {}]: Sample,
  index: number,
): CoachLead {
  const key = `${coachId} ${firstName} ${lastName} ${index}`;
  const hasOffer = state === 'OfferSent' || state === 'Won';
  const {profile, ...rest} = more;
  return {
    id: stableId(`lead ${key}`),
    coachId,
    state,
    note: '',
    createdAt: notInFuture(daysAgo(days, '10:20')),
    // The format of the web form
    data: {
      goal,
      workout: {experience: 'Some', workoutsPerWeek: 2, location: ['Gym', 'Outdoors']},
      diet: {preference: 'Everything', allergies: [], drinksCoffee: true},
      general: {age: 34, heardFrom: 'A friend', utm_source: 'newsletter'},
      utm_medium: 'email',
      fbclid: stableId(`click ${key}`),
      comment: null,
    },
    comments:
      state === 'NewLead'
        ? []
        : [
            {
              id: stableId(`comment ${key}`),
              content: 'Friendly first call.',
              authorEmail: 'coach@demo.test',
              createdAt: notInFuture(daysAgo(days - 1, '11:00')),
            },
          ],
    ...rest,
    profile: {
      id: stableId(`lead profile ${key}`),
      firstName,
      lastName,
      fullName: `${firstName} ${lastName}`,
      email: `${emailOf(`${firstName} ${lastName}`)}${index < LEADS.length ? '' : index}@example.test`,
      phone: `+45${20_000_000 + Math.floor(seededNumber(`phone ${key}`, 0, 9_999_999))}`,
      country: 'DK',
      locale: 'en-US',
      coachId,
      tags: tags?.slice(index % 4, (index % 4) + (index % 3)),
      subscription: hasOffer
        ? createSubscription(key, {
            monthlyAmount: 14_900,
            currency: currency ?? 'EUR',
            months: 6,
            commitment: 3,
            paymentCycle: 'monthApart',
            startAt: daysAgo(days - 14, '00:00'),
          })
        : null,
      ...profile,
    },
  };
}

export const createLeads = (coach: Coach): CoachLead[] =>
  [...LEADS, ...generateSamples(45 - LEADS.length, 120)]
    .map((sample, index) => createLead(coach, sample, index))
    .sort(newestFirst(({createdAt}) => createdAt));

/** Random leads, to test long lists. */
export const generateLeads = (coach: Coach, count: number): CoachLead[] =>
  generateSamples(count, 1000).map((sample, index) => createLead(coach, sample, 1000 + index));

/** A lead that has just come in through the web form. */
export function createNewLead(coach: Coach, index: number): CoachLead {
  const name = `new lead ${index}`;
  const sample: Sample = [pick(FIRST_NAMES, name), pick(LAST_NAMES, name), 'NewLead', 0, pick(GOALS, name)];
  return {...createLead(coach, sample, 100_000 + index), createdAt: now()};
}
