/*
 * Supplies sample clients as tuples of a person, a coach's id and a membership, from which the
 * store creates accounts. otherClients converts a fixed table with one hand-written case per row,
 * while generateClients makes up as many as requested from the two name lists. Both assign
 * everyone to the same coach of the region through firstCoach.
 */
import type {Region} from './context';
import {seededNumber} from './ids';
import {COACHES, type Membership, type Person} from './people';

/**
 * Twelve messages, from 'Set 1 is done' to 'Set 12 is done', for a client who writes many in a
 * row.
 */
const SETS = Array.from({length: 12}, (_, index) => `Set ${index + 1} is done`);

/** The first coach's other clients. Each one tests something in the client list. */
const OTHERS: Record<Region, [firstName: string, lastName: string, membership: Membership][]> = {
  EU: [
    [
      'Alma',
      'Lindqvist',
      {week: 6, writes: ['My gym is closed on Tuesday.', 'Is it fine to train on Thursday instead?']},
    ],
    ['Bruno', 'Keller', {week: 9, writes: SETS}],
    ['Camille', 'Laurent', {week: 3, writes: ['']}],
    ['Dario', 'Conti', {week: 12, daysSinceLastMessage: 2}],
    ['Elif', 'Yıldız', {week: 2, isWithoutPlans: true, daysSinceLastMessage: 1}],
    ['Frida', 'Nyberg', {week: 1, isPending: true}],
    ['Goran', 'Petrović', {week: 1, isPending: true, isWithoutPlans: true}],
    ['Hanna', 'Virtanen', {week: 0}],
    ['Ilse', 'de Vries', {week: -1, isWithoutPlans: true}],
    ['Jakob', 'Thomsen', {week: 14, daysSinceLastMessage: 10}],
    ['Karolina', 'Nowak', {week: 18, daysSinceLastMessage: 40}],
    ['Liam', 'O’Connor', {week: 52, ofWeeks: 56, checksInOften: true, daysSinceLastMessage: 4}],
    ['Marta', 'Silva', {week: 8, leavesOut: {weight: 'always', fatPercent: 'always'}, daysSinceLastMessage: 3}],
    ['Niko', 'Laine', {week: 7, leavesOut: {weight: [0, 3]}, daysSinceLastMessage: 1}],
    ['Oskar', 'Lund', {week: 11, writes: ['Can we talk about what comes after week 12?']}],
    ['Paula', 'Romero', {week: 10, daysSinceLastMessage: 6}],
    ['Quentin', 'Moreau', {week: 5, daysSinceLastMessage: 3}],
    ['Rosa', 'Meier', {week: 8, daysSinceLastMessage: 2}],
    ['Samuel', 'Adeyemi', {week: 4, daysSinceLastMessage: 8}],
    ['Tuva', 'Hagen', {week: 6, daysSinceLastMessage: 5}],
    ['Ulrich', 'Schneider', {week: 3, daysSinceLastMessage: 12}],
    ['Valentina', 'Greco', {week: 7, daysSinceLastMessage: 1}],
    ['Wim', 'Jansen', {week: 9, daysSinceLastMessage: 16}],
    ['Xenia', 'Papadaki', {week: 2, daysSinceLastMessage: 4}],
    ['Yara', 'Mansour', {week: 10, daysSinceLastMessage: 2}],
    ['Zoe', 'Bennett', {week: 5, daysSinceLastMessage: 7}],
    // Was a lead until last week.
    ['Aisha', 'Khan', {week: 1}],
  ],
  US: [
    ['Priya', 'Shah', {week: 1}],
    ['Marcus', 'Lee', {week: 6, writes: ['Hit 225 lbs today!']}],
    ['Hazel', 'Brooks', {week: 9, daysSinceLastMessage: 3}],
  ],
};

/**
 * The split is at each single whitespace character, so the line break separates names just as a
 * space does. Indenting the second line or doubling a space would add empty names.
 */
export const FIRST_NAMES =
  `Ada Ben Carla David Eva Finn Greta Hugo Ines Jon Klara Leo Mila Nora Otto Pia Ravi Sofia Tim Una
Viktor Wanda Yusuf Zelda`.split(/\s/);
export const LAST_NAMES =
  `Andersen Bauer Costa Dubois Eriksen Fontana Garcia Hansen Ivanov Jensen Kowalski Larsen Martin
Nielsen Olsen Peeters Quist Rossi Schmidt Torres Urban Visser Weber Young Zimmermann`.split(/\s/);

/**
 * The store takes these apart by position, so the order matters.
 */
export type Sample = [person: Person, coachId: string, membership: Membership];

const emailOf = (firstName: string, lastName: string) =>
  `${firstName}.${lastName}@example.test`
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^\w.@-]/g, '');

/**
 * The coach must exist in the store of the same region, because creating the client reads the
 * coach's id.
 */
const firstCoach = (region: Region) => (region === 'EU' ? COACHES.elin : COACHES.harbor);

export const otherClients = (region: Region): Sample[] =>
  OTHERS[region].map(([firstName, lastName, membership]) => [
    {firstName, lastName, email: emailOf(firstName, lastName)},
    firstCoach(region),
    membership,
  ]);

/** Random clients, to test the coach's screens with long lists. */
export const generateClients = (region: Region, count: number): Sample[] =>
  Array.from({length: count}, (_, index) => {
    // Returns a whole number from 0 to below - 1. Subtracting 0.001 keeps the upper end from
    // rounding down to below itself: for 24 names the range ends at 23.999, so the highest index
    // is 23. The seed contains the client's index and the purpose, so each property has a seed of
    // its own.
    const pick = (what: string, below: number) => Math.floor(seededNumber(`${what} ${index}`, 0, below - 0.001));
    return [
      {
        firstName: FIRST_NAMES[pick('first name', FIRST_NAMES.length)]!,
        lastName: LAST_NAMES[pick('last name', LAST_NAMES.length)]!,
        email: `client-${index}@example.test`,
      },
      firstCoach(region),
      {
        week: pick('week', 14),
        daysSinceLastMessage: pick('quiet', 60),
        isPending: pick('pending', 30) === 0,
        isWithoutPlans: pick('plans', 20) === 0,
        writes: pick('writes', 8) === 0 ? ['Do you have a minute?'] : undefined,
      },
    ];
  });
