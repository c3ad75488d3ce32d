/*
 * Tests the rating in two parts: the screen against a demo backend, from the presses to the stored
 * rating, and the cache update on its own with a real cache.
 */
import {gql} from '@apollo/client';
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {createGraphQLCache} from '@/core/graphql/cache';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';

import {MealRatingScreen} from './MealRatingScreen';
import {updateMealRating} from './updateMealRating';

it('sends the rating and the reasons in the order of selection', async () => {
  const backend = createDemoBackend();
  const {ratings} = getDemoClient(backend);
  const {id, name} = backend.store().meals.find(meal => meal.name === 'Red lentil soup')!;
  // Already rated, so the screen starts with a rating of 4 and one selected reason.
  const meal = {id, name, image: null, rating: {rating: 4, reasons: ['taste']}};
  await renderScreen(MealRatingScreen, {backend, params: {meal}});

  const save = await screen.findByRole('button', {name: 'Save rating'});
  await userEvent.press(screen.getByRole('radio', {name: 'Amazing'}));
  // Save is disabled for a null rating, so the press before must have cleared the stored one.
  expect(save).toBeDisabled();
  // The worst rating is 0, which must not count as "not rated".
  await userEvent.press(screen.getByRole('radio', {name: 'Terrible'}));
  // These two are pressed in the opposite of their display order, to prove that the order of
  // selection is what gets sent. The stored "taste" stays first.
  await userEvent.press(screen.getByRole('checkbox', {name: 'Other'}));
  await userEvent.press(screen.getByRole('checkbox', {name: 'Cooking time'}));
  await userEvent.press(save);
  await waitFor(() => expect(ratings[id]).toMatchObject({rating: 0, reasons: ['taste', 'other', 'time']}));
});

// Versions share an ID and differ in their hash. The cache keys join both, as in "soup:b".
it('updates the rating of every cached version of the meal', () => {
  const cache = createGraphQLCache();
  const query = gql`
    query Meals {
      meals {
        id
        hash
        rating {
          id
          rating
        }
      }
    }
  `;
  const rating = {__typename: 'MealRating' as const, id: 'new', rating: 3, reasons: []};
  const meal = (id: string, hash: string) => ({__typename: 'Meal' as const, id, hash, rating: null});
  // "soup-2" also begins with "soup", so it shows that the match includes the colon. Its rating
  // must stay null.
  cache.writeQuery({query, data: {meals: [meal('soup', 'a'), meal('soup', 'b'), meal('soup-2', 'a')]}});
  // As written by the mutation's response.
  cache.writeFragment({
    id: 'soup:b',
    fragment: gql`
      fragment Rated on Meal {
        rating(profileId: "me") {
          id
          rating
        }
      }
    `,
    data: {rating},
  });
  // Needs the fragment written above: the other version gets a reference to that rating, which
  // must exist in the cache to be readable.
  updateMealRating(cache, {...meal('soup', 'b'), rating});
  // Reads the field without the argument used in the fragment, so the update has to reach this
  // stored variant as well.
  const ratings = cache.readQuery<{meals: {rating: {rating: number} | null}[]}>({query})?.meals.map(one => one.rating);
  expect(ratings).toMatchObject([{rating: 3}, {rating: 3}, null]);
});
