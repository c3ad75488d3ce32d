import type {ApolloCache, ApolloClient} from '@apollo/client';

import {
  type FoodDiaryWidget_CaloriesLoggedQueryQuery as AnyDay,
  FoodDiaryWidget_CaloriesLoggedQueryDocument as AnyDayDocument,
  FoodDiaryScreen_EntriesQueryDocument as EntriesDocument,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';

/** `date` is midnight UTC, as in all functions here. */
export const fetchDiaryDay = async (client: ApolloClient, date: Date) =>
  (await queryUncached(client, EntriesDocument, {date}))?.me?.profile?.foodDiary ?? [];

/** Reads the day from the cache, no matter which screen has loaded it. */
const readProfile = (client: ApolloClient, date: Date) =>
  client.readQuery({query: AnyDayDocument, variables: {date}})?.me?.profile;

type Entries = NonNullable<NonNullable<NonNullable<AnyDay['me']>['profile']>['foodDiary']>;

/** Updates a cached day on all screens, because a refetch may take long on bad reception. */
export const changeDiaryDay = (cache: ApolloCache, date: Date, change: (entries: Entries) => Entries) =>
  cache.updateQuery({query: AnyDayDocument, variables: {date}}, day => {
    const profile = day?.me?.profile;
    if (!profile?.foodDiary) return undefined;
    return {me: {...day!.me!, profile: {...profile, foodDiary: change(profile.foodDiary)}}};
  });

/** Includes optimistic updates, so an entry that is being deleted doesn't count. Returns true if the day isn't cached. */
export function isInDiary(client: ApolloClient, date: Date, id: string) {
  const day = client.readQuery({query: AnyDayDocument, variables: {date}}, true);
  return day?.me?.profile?.foodDiary?.some(entry => entry.id === id) ?? true;
}

export const readDiaryDay = (client: ApolloClient, date: Date) => readProfile(client, date)?.foodDiary;

/** Call this when it is unknown whether a change was saved. Without a connection, it refetches once that is back. */
export const refetchVisibleDays = async (client: ApolloClient) =>
  refetchActive(client, [EntriesDocument, AnyDayDocument]);

/**
 * Refetches a day for all screens. If that fails, the day is removed from the cache, so it is loaded when it is displayed next.
 * Never rejects.
 */
export async function refreshDiaryDay(client: ApolloClient, date: Date) {
  try {
    await client.query({query: EntriesDocument, variables: {date}, errorPolicy: 'none'});
  } catch {
    const profile = readProfile(client, date);
    if (!profile) return;
    client.cache.evict({id: client.cache.identify(profile), fieldName: 'foodDiary', args: {from: date}});
  }
}
