import type {ApolloCache, ApolloClient} from '@apollo/client';

import {
  type FoodDiaryWidget_CaloriesLoggedQueryQuery as AnyDay,
  FoodDiaryWidget_CaloriesLoggedQueryDocument as AnyDayDocument,
  FoodDiaryScreen_EntriesQueryDocument as EntriesDocument,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';

/** What the server holds of a day: `date` is midnight UTC, as it was sent. */
export const fetchDiaryDay = async (client: ApolloClient, date: Date) =>
  (await queryUncached(client, EntriesDocument, {date}))?.me?.profile?.foodDiary ?? [];

/** What is known of a day without asking, whichever screen has loaded it. */
const readProfile = (client: ApolloClient, date: Date) =>
  client.readQuery({query: AnyDayDocument, variables: {date}})?.me?.profile;

type Entries = NonNullable<NonNullable<NonNullable<AnyDay['me']>['profile']>['foodDiary']>;

/** Changes what a day holds wherever it is shown, so far as it is known. The refresh may take long on bad reception. */
export const changeDiaryDay = (cache: ApolloCache, date: Date, change: (entries: Entries) => Entries) =>
  cache.updateQuery({query: AnyDayDocument, variables: {date}}, day => {
    const profile = day?.me?.profile;
    if (!profile?.foodDiary) return undefined;
    return {me: {...day!.me!, profile: {...profile, foodDiary: change(profile.foodDiary)}}};
  });

/** Whether a day that is shown still holds an entry. One that is being deleted is gone already. */
export function isInDiary(client: ApolloClient, date: Date, id: string) {
  const day = client.readQuery({query: AnyDayDocument, variables: {date}}, true);
  return day?.me?.profile?.foodDiary?.some(entry => entry.id === id) ?? true;
}

export const readDiaryDay = (client: ApolloClient, date: Date) => readProfile(client, date)?.foodDiary;

/** After a write of which nobody knows whether it has arrived. What can't be asked for now is asked for when the network is back. */
export const refetchShownDays = async (client: ApolloClient) =>
  refetchActive(client, [EntriesDocument, AnyDayDocument]);

/**
 * Brings a day up to date wherever it is shown. The diary keeps the days that it has shown, so one that can't be fetched now
 * is forgotten and loads when it is next shown. Never fails.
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
