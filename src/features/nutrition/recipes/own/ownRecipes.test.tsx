/*
 * Tests the recipe screens together against a demo backend, from picking an ingredient to the
 * stored recipe. The first part checks the conversions between picked foods, recipe items and
 * editor values. The rest opens the real details and form screens in a small navigation stack with
 * a stubbed ingredient picker. Many tests then compare the backend's store with what the screen
 * displays, add faults that fail a request, or unmount the app to imitate a restart.
 */
import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {USER_RECORD_PREFIX} from '@/core/storageKeys';
import type {AddedFood} from '@/features/food-diary';
import {keyValueStore} from '@/platform/keyValueStore';
import {localFiles} from '@/platform/localFiles';
import type {FileUpload} from '@/platform/localFiles.types';
import {mediaPicker} from '@/platform/mediaPicker';
import {Image, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {stableId} from '@demo/ids';
import {createStack, getOpenRoutes} from '@testing/createStack';
import {getDemoClient} from '@testing/getDemoClient';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ClientRecipeDetailsScreen} from './ClientRecipeDetailsScreen';
import {ClientRecipeFormScreen} from './ClientRecipeFormScreen';
import {ClientRecipesScreen} from './ClientRecipesScreen';
import {getDefaultValues} from './recipeForm';
import {applyEditedItem, getEditorItem, mapFoodToRecipeItem, type Recipe} from './recipeItems';

// Nothing is returned by these mocks until a test sets a result, so each test that picks a photo
// has to prepare the picker and the file functions itself.
jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn(), getPendingResult: jest.fn()}}));
jest.mock('@/platform/localFiles', () => ({localFiles: {getSize: jest.fn(), upload: jest.fn(), read: jest.fn()}}));

/**
 * Shared by the conversion tests and the picker stub. Its unit is a piece with `unitSize` 1, which
 * stands for an unknown weight.
 */
const egg: ClientRecipeItemInput = {
  name: 'Egg',
  source: 'ingredient',
  ingredientId: stableId('food Egg'),
  openFoodFactsId: null,
  amount: 1,
  unitLabel: 'piece',
  unitSize: 1,
  kcal: 77,
  nutrients: {protein: 7, fat: 5, carbohydrate: 1},
};

describe('recipe ingredient', () => {
  // Builds a picked food of 150 grams with 240.4 kcal per unit. `food` overrides the nested food
  // and `rest` the amount around it.
  const added = (food: Partial<AddedFood['food']>, rest: Partial<AddedFood> = {}): AddedFood => ({
    food: {
      uniqueId: '1',
      name: 'Food',
      source: 'vexiaIngredient',
      metadata: {id: 'a'},
      kcalForAmount: 240.4,
      macrosForAmount: {protein: 1.5, fat: 2, carbohydrate: 3},
      ...food,
    },
    amount: 150,
    amountUnit: 'gram',
    unitCount: 1,
    ...rest,
  });

  // Calories and macros are given per unit and multiplied by `unitCount`. Two units give 240.4 × 2
  // = 480.8, rounded to 481 kcal, and 1.5 × 2 = 3 g of protein. The amount is already the total
  // and stays 300. Grams are stored as a null label, while the source decides which of the two
  // food IDs is set.
  it.each<[string, AddedFood, Partial<ClientRecipeItemInput>]>([
    [
      'an amount in grams',
      added({}),
      {source: 'ingredient', ingredientId: 'a', unitLabel: null, amount: 150, kcal: 240},
    ],
    [
      'two units',
      added({}, {amount: 300, unitCount: 2}),
      {amount: 300, kcal: 481, nutrients: {protein: 3, fat: 4, carbohydrate: 6}},
    ],
    [
      'a serving of a packaged food',
      added({source: 'openFoodFactsFood', metadata: {barcode: '20'}}, {amount: 1, amountUnit: 'serving'}),
      {source: 'openFoodFacts', openFoodFactsId: '20', ingredientId: null, unitLabel: 'portion'},
    ],
    [
      'a quick-added food',
      added({source: 'quickAdd', metadata: {}}),
      {source: 'quickAdd', openFoodFactsId: null, ingredientId: null},
    ],
  ])('is created from the picked food: %s', (_name, food, item) => {
    expect(mapFoodToRecipeItem(food)).toMatchObject(item);
  });

  // A labelled unit of size 1 means that its weight isn't known, so the editor gets none. A size
  // of 55 is passed on. Without a label the amount is in grams, where 1 is the true size.
  it.each<[string, Partial<ClientRecipeItemInput>, number | undefined]>([
    ['a piece of unknown weight', {}, undefined],
    ['a piece of known weight', {unitSize: 55}, 55],
    ['grams', {unitLabel: null}, 1],
  ])('has the right unit size in the editor: %s', (_name, item, unitSize) => {
    expect(getEditorItem({...egg, ...item}).unitSize).toBe(unitSize);
  });

  it('keeps its other fields when the amount is edited', () => {
    // Doubles the egg, from 77 to 154 kcal. The nutrients were already taken over from the
    // original by `getEditorItem`, so they come back unchanged.
    const edited = {...getEditorItem(egg), amount: 2, kcal: 154};
    expect(applyEditedItem(egg, edited)).toEqual({...egg, amount: 2, kcal: 154});
    // The editor names the gram as a unit, while a recipe item expresses it by a null label.
    expect(applyEditedItem(egg, {...edited, unitLabel: 'gram'}).unitLabel).toBeNull();
  });
});

it('shows an empty state if the server returns null instead of a list', async () => {
  // Uses a backend of its own, so the null list doesn't break the helpers that read the recipes of
  // the shared one.
  const backend = createDemoBackend();
  Object.assign(getDemoClient(backend), {recipes: null});
  await renderScreen(ClientRecipesScreen, {backend});
  expect(await screen.findByText("You haven't added any recipe yet")).toBeVisible();
});

const Stack = createStack();
const backend = createDemoBackend();
/**
 * Reads the store on each call, so the result is current even after `reset`.
 */
const getRecipes = () => backend.store().clients[0]!.recipes;

/** Stub for the food picker. Each tap adds an egg. */
function Picker({route}: {route: {params: {onIngredientsAdded: (items: ClientRecipeItemInput[]) => void}}}) {
  // Calls the same callback as the real picker, but stays open afterwards. The test has to go back
  // itself.
  return <Text onPress={() => route.params.onIngredientsAdded([egg])}>Pick an egg</Text>;
}

/**
 * Renders the stack and opens the named screen from a start screen. The start screen matters:
 * going back and closing after a save need a route below, and tests recognise a closed form by
 * `Start` being the only open route.
 */
async function open(name: string, params?: object, account?: string) {
  const Start = () => {
    const navigation = useNavigation<{navigate: (name: string, params?: object) => void}>();
    return <Text onPress={() => navigation.navigate(name, params)}>Open</Text>;
  };
  await renderScreen(
    () => (
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="Start" component={Start} />
        <Stack.Screen name="ClientRecipeDetailsScreen" component={ClientRecipeDetailsScreen} />
        <Stack.Screen name="ClientRecipeFormScreen" component={ClientRecipeFormScreen} />
        <Stack.Screen name="CreateRecipeAddIngredientsScreen" component={Picker} />
      </Stack.Navigator>
    ),
    {backend, account},
  );
  await userEvent.press(await screen.findByText('Open'));
}

/** Waits until the form has been validated. */
async function typeName(name: string) {
  const field = await screen.findByLabelText('Name');
  // The asynchronous `act` lets the validation finish, which sets the state after the change
  // event.
  await act(async () => fireEvent.changeText(field, name));
}

async function addEgg() {
  // The pattern fits both labels of the button: "Add ingredients" for an empty recipe and "Add"
  // once there is an ingredient.
  await press(/^Add/);
  await userEvent.press(await screen.findByText('Pick an egg'));
  act(() => navigationRef.goBack());
}

beforeEach(() => backend.reset());

it('creates a recipe with a name and an ingredient, and keeps the input after a failure', async () => {
  const before = getRecipes().length;
  await open('ClientRecipeFormScreen');
  expect(await screen.findByRole('button', {name: 'Add ingredients'})).toBeDisabled();
  // The trailing space is deliberate: the stored name is expected without it.
  await typeName('Boiled eggs ');
  // A name alone isn't enough to save, as a recipe needs an ingredient too.
  expect(screen.getByRole('button', {name: 'Create'})).toBeDisabled();
  await addEgg();
  await addEgg();
  // The same ingredient added twice makes two rows and isn't merged into one of 2 pieces.
  expect(await screen.findAllByText('1 piece • 77 calories')).toHaveLength(2);

  // The fault applies to one request, so the second press succeeds without the input being entered
  // again.
  backend.faults.add({match: 'CreateRecipeScreen_CreateRecipe', message: 'broken', times: 1});
  await press('Create');
  expect(await screen.findByText(/^An error occurred/)).toBeVisible();
  await press('Create');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(await screen.findByText('Recipe created')).toBeVisible();
  expect(getRecipes()).toHaveLength(before + 1);
  // A new recipe is put at the front of the backend's list.
  expect(getRecipes()[0]).toMatchObject({name: 'Boiled eggs', items: [egg, egg]});
});

it('can’t be saved while a photo is being picked, and can’t be changed during the save', async () => {
  jest.mocked(localFiles.getSize).mockResolvedValue(1000);
  let cancelPicker = () => {};
  // Keeps the picker open until `cancelPicker` is called. Resolving with null stands for closing
  // it without a choice.
  jest.mocked(mediaPicker.openLibrary).mockReturnValue(new Promise(resolve => (cancelPicker = () => resolve(null))));
  await open('ClientRecipeFormScreen');
  await typeName('Boiled eggs');
  await addEgg();
  await press('Recipe photo');
  expect(screen.getByRole('button', {name: 'Create'})).toBeDisabled();
  await act(async () => cancelPicker());

  // Holds the request back, so the form can be examined in the middle of the save.
  const release = holdRequest('CreateRecipeScreen_CreateRecipe');
  await press('Create');
  await press('Add');
  // The press on "Add" had no effect, because the form is locked.
  expect(screen.queryByText('Pick an egg')).toBeNull();
  release();
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
});

it('asks before discarding a recipe', async () => {
  await open('ClientRecipeFormScreen');
  await typeName('Eggs');
  // Going back with unsaved input opens the question. "Cancel" keeps the form and its input, and
  // "Discard" closes it.
  act(() => navigationRef.goBack());
  await press('Cancel');
  expect(screen.getByLabelText('Name')).toHaveProp('value', 'Eggs');
  act(() => navigationRef.goBack());
  await press('Discard');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
});

describe('after a restart of the app', () => {
  /** Opens the form again, as after a restart. */
  const restart = async (params?: object) => {
    // Unmounts without going back, so the question about discarding doesn't appear and the draft
    // stays in the storage.
    screen.unmount();
    await open('ClientRecipeFormScreen', params);
    return screen.findByLabelText('Name');
  };
  // Leaves behind an unsaved recipe that is complete enough to be saved: a name and one egg.
  const write = async (name: string) => {
    await open('ClientRecipeFormScreen');
    await typeName(name);
    await addEgg();
  };

  it('restores the recipe until it is saved or discarded', async () => {
    const before = getRecipes().length;
    await write('Boiled eggs');
    expect(await restart()).toHaveProp('value', 'Boiled eggs');
    expect(screen.getByText('1 piece • 77 calories')).toBeVisible();
    await press('Create');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(getRecipes()).toHaveLength(before + 1);

    // Opens the form after the save, then checks the second way to end a draft, by discarding it.
    await restart();
    await typeName('Never mind');
    act(() => navigationRef.goBack());
    await press('Discard');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(await restart()).toHaveProp('value', '');
  });

  it.each<[string, Recipe | undefined]>([
    ['a new recipe', undefined],
    [
      'an existing recipe',
      {id: 'soup', name: 'Soup', description: null, image: null, items: [{...egg, id: 'egg'}]} as Recipe,
    ],
  ])('restores a draft from an older app version: %s', async (_which, recipe) => {
    const email = 'bootcamp@demo.test';
    const {id} = backend.store().accounts.find(account => account.email === email)!;
    // A draft from the older version has no photo field, so it is removed from the defaults before
    // the record is built.
    const {photoUri: _photoUri, ...defaults} = getDefaultValues(recipe);
    // `begunFrom` is the text of the values that the draft started from. The form can compare it
    // with the current defaults to see whether the recipe has changed since.
    const value = {begunFrom: JSON.stringify(defaults), values: {...defaults, name: 'Boiled eggs', items: [egg]}};
    // Writes the record directly to the storage. Its key consists of the account, the client's
    // profile and the recipe's ID, which is empty for a new recipe. The expiry lies a minute
    // ahead, so the record still counts.
    keyValueStore.set(
      `${USER_RECORD_PREFIX}${id}:${getDemoClient(backend, email).profile.id}:RECIPE:${recipe?.id ?? ''}`,
      JSON.stringify({keptUntil: Date.now() + 60_000, value}),
    );
    await open('ClientRecipeFormScreen', {recipe}, email);
    expect(await screen.findByLabelText('Name')).toHaveProp('value', 'Boiled eggs');
    expect(screen.getByText('1 piece • 77 calories')).toBeVisible();
  });

  // Brings about a lost response: the backend stores the recipe, but the app sees a failed request
  // and can't find out that it was stored.
  const createWithoutResponse = async () => {
    const recipes = getRecipes();
    const before = recipes.length;
    await write('Boiled eggs');
    // Status 0 stands for a request that got no response.
    backend.faults.add({match: 'CreateRecipeScreen_CreateRecipe', status: 0, times: 1});
    // The second fault is added at the moment of storing, so it hits the check that follows the
    // creation and isn't used up by an earlier request for the list.
    jest.spyOn(recipes, 'unshift').mockImplementationOnce(recipe => {
      // The check for the recipe fails too.
      backend.faults.add({match: 'UseClientRecipes_ClientRecipes', message: 'broken', times: 1});
      // `recipes.unshift` is the spy here, so the array's own method is called through the
      // prototype to store the recipe.
      return Array.prototype.unshift.call(recipes, recipe);
    });
    await press('Create');
    await screen.findByText(/^An error occurred/);
    // Confirms the premise of the tests: the app reports an error although the recipe exists.
    expect(recipes).toHaveLength(before + 1);
    return {recipes, before};
  };

  it('keeps an ingredient that is being picked when the network returns after a lost response', async () => {
    const {recipes, before} = await createWithoutResponse();
    await press('Add');
    await screen.findByText('Pick an egg');
    // Imitates the return of the network while the picker covers the form. The form must not
    // finish and close now, or the ingredient being picked would be lost.
    act(triggerRetry);
    // Gives a retry the time to run, so that an unwanted effect on the form would show up.
    await waitMs(200);
    await userEvent.press(screen.getByText('Pick an egg'));
    act(() => navigationRef.goBack());
    await press('Create');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    // Saving again added no second recipe. The stored one now has both eggs: the one from before
    // the failure and the one picked during the retry.
    expect(recipes).toHaveLength(before + 1);
    expect(recipes[0]!.items).toHaveLength(2);
  });

  it('doesn’t create a duplicate after a lost response', async () => {
    const {recipes, before} = await createWithoutResponse();

    // Unlike the test above, this one restarts the app. The form opened next finds the stored
    // recipe, reports success and closes by itself.
    screen.unmount();
    await open('ClientRecipeFormScreen');
    expect(await screen.findByText('Recipe created')).toBeVisible();
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    await userEvent.press(screen.getByText('Open'));
    // The draft ended with that success, so the next recipe starts empty.
    expect(await screen.findByLabelText('Name')).toHaveProp('value', '');
    await typeName('Fried eggs');
    await addEgg();
    await press('Create');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    // Cuts off the recipes that existed before. With 3 earlier ones and 5 now, `slice(0, -3)`
    // leaves the 2 new ones, the newest first.
    expect(recipes.slice(0, -before).map(({name}) => name)).toEqual(['Fried eggs', 'Boiled eggs']);
  });

  it('restores changes to an existing recipe unless it has changed on the server', async () => {
    const recipe = {id: 'soup', name: 'Soup', description: null, image: null, items: [{...egg, id: 'egg'}]};
    await open('ClientRecipeFormScreen', {recipe});
    await typeName('Egg soup');
    // The copy is a different object with the same content, so the draft must be matched by
    // content and not by identity.
    expect(await restart({recipe: {...recipe}})).toHaveProp('value', 'Egg soup');
    // A new recipe has a draft of its own, so the changes to the soup don't appear in it.
    expect(await restart()).toHaveProp('value', '');
    // The name differs from the one the draft began with, so the draft is dropped in favour of the
    // server's version.
    expect(await restart({recipe: {...recipe, name: 'Cold soup'}})).toHaveProp('value', 'Cold soup');
  });

  it('restores a new photo for an existing recipe unless its photo has changed on the server', async () => {
    const getDisplayedPhoto = () =>
      screen.UNSAFE_queryAllByType(Image).map(({props}) => (props.source as {uri: string}).uri);
    const own = 'file:///cache/soup.jpg';
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: own, type: 'image'});
    // Only the ID identifies a photo. The signature changes the URL but not the photo.
    const image = (id: string, signature: number) => ({id, publicPath: `https://files.example/${id}?s=${signature}`});
    const recipe = {id: 'stew', name: 'Stew', description: null, image: image('a', 1), items: [{...egg, id: 'egg'}]};
    await open('ClientRecipeFormScreen', {recipe});
    await press('Recipe photo');
    await waitFor(() => expect(getDisplayedPhoto()).toEqual([own]));
    // The same photo has a new URL in each response.
    await restart({recipe: {...recipe, image: image('a', 2)}});
    expect(getDisplayedPhoto()).toEqual([own]);
    // ID `b` is another photo, so the server's version replaces the picked one.
    await restart({recipe: {...recipe, image: image('b', 1)}});
    expect(getDisplayedPhoto()).toEqual([image('b', 1).publicPath]);
  });

  it('recovers a photo whose picker was interrupted, and discards it if the file is gone', async () => {
    const hasPhoto = () => screen.UNSAFE_queryAllByType(Image).length > 0;
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    // A promise that never settles imitates an app that was closed while its picker was open. The
    // result is then available only through `getPendingResult` after the restart.
    jest.mocked(mediaPicker.openLibrary).mockReturnValue(new Promise(() => {}));
    jest.mocked(mediaPicker.getPendingResult).mockResolvedValue({uri: 'file:///cache/eggs.jpg', type: 'image'});
    await write('Boiled eggs');
    await press('Recipe photo');
    await restart();
    await waitFor(() => expect(hasPhoto()).toBe(true));
    await restart();
    expect(hasPhoto()).toBe(true);
    // After the first restart the photo is part of the draft. The second restart restores it from
    // there without asking the picker again.
    expect(mediaPicker.getPendingResult).toHaveBeenCalledTimes(1);
    // A size of null means that the file no longer exists. The draft's photo is then removed with
    // a message to the user.
    jest.mocked(localFiles.getSize).mockResolvedValue(null);
    await restart();
    await waitFor(() => expect(hasPhoto()).toBe(false));
    expect(await screen.findByText(/^The photo you had added is no longer on this phone/)).toBeVisible();
  });
});

describe('existing recipe', () => {
  // Looks the recipe up on each call, so it reflects the store after an update and is undefined
  // after a deletion.
  const getPancakes = () => getRecipes().find(({name}) => name === 'Protein pancakes');
  const openMenu = async (action: string) => {
    await open('ClientRecipeDetailsScreen', {recipeId: getPancakes()!.id});
    await press('more menu');
    await press(action);
  };

  // The two fields fail one at a time, which shows that each alone is enough to withhold the
  // recipe. The fault applies once, so the retry loads it.
  it.each(['items', 'nutrients'])(
    'shows an error if its %s fail to load, because saving would delete them',
    async field => {
      backend.faults.add({match: 'UseRecipeDetails_RecipeDetails', field: `clientRecipe.${field}`, times: 1});
      await open('ClientRecipeDetailsScreen', {recipeId: getRecipes()[0]!.id});
      await press('Try again');
      expect(await screen.findByText('Ingredients')).toBeVisible();
    },
  );

  it('sends only what has changed', async () => {
    const sent = jest.spyOn(backend, 'fetch');
    // The word boundary keeps similar names apart: `UpdateRecipe` must not be found in a request
    // for `UpdateRecipeItems`. The result follows the order of the list, not the order of sending.
    const getMutations = () =>
      ['UseUpdateRecipe_UpdateRecipeItems', 'UseUpdateRecipe_UpdateRecipe', 'UseUpload_UploadStart'].filter(name =>
        sent.mock.calls.some(([request]) => new RegExp(`${name}\\b`).test((request as Request).url)),
      );
    await openMenu('Edit');
    // There is nothing to save until a value differs from the recipe's.
    expect(await screen.findByRole('button', {name: 'Update'})).toBeDisabled();
    await typeName('');
    expect(screen.getByText('Required')).toBeVisible();
    // The name is back to its original value, so it doesn't count as a change and no request for
    // it is expected below.
    await typeName('Protein pancakes');
    expect(screen.queryByText('Required')).toBeNull();
    await addEgg();
    await press('Update');
    expect(await screen.findByText('Recipe updated')).toBeVisible();
    // The screen below already shows the change.
    expect(await screen.findByText('1 piece')).toBeVisible();
    // The recipe's own ingredient of 2 pieces keeps its row beside the added egg of 1 piece.
    expect(screen.getByText('2 pieces')).toBeVisible();
    expect(getPancakes()?.items).toHaveLength(4);
    // Only the ingredients have changed, so neither the recipe's other fields nor a photo are
    // sent.
    expect(getMutations()).toEqual(['UseUpdateRecipe_UpdateRecipeItems']);
  });

  it('uploads a new photo only once if saving fails', async () => {
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: 'file:///cache/pancakes.jpg', type: 'image'});
    // Sends the upload through `fetch` with a short text as its body and returns the status, as
    // the app expects from the platform's function.
    jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}: FileUpload) => {
      const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: 'a photo'});
      return status;
    });
    const image = getPancakes()?.image;
    await openMenu('Edit');
    await press('Recipe photo');
    // Makes the save fail at the request for the recipe itself. The second press has to reuse the
    // photo that was uploaded by the first.
    backend.faults.add({match: 'UseUpdateRecipe_UpdateRecipe', message: 'broken', times: 1});
    await press('Update');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    await press('Update');
    expect(await screen.findByText('Recipe updated')).toBeVisible();
    expect(getPancakes()?.image).not.toEqual(image);
    // The ingredients weren't touched, so the recipe still has its three.
    expect(getPancakes()?.items).toHaveLength(3);
    expect(localFiles.upload).toHaveBeenCalledTimes(1);
  });

  it('is deleted after a confirmation and shows an error if that fails', async () => {
    await openMenu('Delete');
    await press('Cancel');
    expect(getPancakes()).toBeDefined();
    backend.faults.add({match: 'UseRecipeDeleteMutation_ArchiveRecipe', message: 'broken', times: 1});
    // The fault is used up by the first attempt, which leaves the recipe in place with an error.
    // The second attempt goes through the menu and the confirmation again and succeeds.
    for (const message of ['An error occurred', 'Recipe deleted']) {
      await press('more menu');
      await press('Delete');
      await press('Confirm');
      expect(await screen.findByText(message)).toBeVisible();
    }
    expect(getPancakes()).toBeUndefined();
    // The details screen closes after the deletion, as its recipe is gone.
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  });

  it('is logged as one serving to the selected meal', async () => {
    const client = backend.store().clients[0]!;
    // Starts from an empty diary. `toMatchObject` compares the length of arrays too, so exactly
    // one entry must have been logged.
    client.diary = [];
    await open('ClientRecipeDetailsScreen', {recipeId: getPancakes()!.id});
    await press('Log to food diary');
    await press('Dinner');
    await waitFor(() =>
      expect(client.diary).toMatchObject([
        {name: 'Protein pancakes', mealType: 'dinner', amount: 1, amountUnit: 'serving', foodSource: 'clientRecipe'},
      ]),
    );
  });
});
