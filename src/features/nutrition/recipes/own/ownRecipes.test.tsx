import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {OWN_RECORD_PREFIX} from '@/core/storageKeys';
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
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ClientRecipeDetailsScreen} from './ClientRecipeDetailsScreen';
import {ClientRecipeFormScreen} from './ClientRecipeFormScreen';
import {ClientRecipesScreen} from './ClientRecipesScreen';
import {getDefaultValues} from './recipeForm';
import {applyEditedItem, getEditorItem, mapFoodToRecipeItem, type Recipe} from './recipeItems';

jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn(), getPendingResult: jest.fn()}}));
jest.mock('@/platform/localFiles', () => ({localFiles: {getSize: jest.fn(), upload: jest.fn(), read: jest.fn()}}));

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

describe('an ingredient', () => {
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

  it.each<[string, AddedFood, Partial<ClientRecipeItemInput>]>([
    ['in grams', added({}), {source: 'ingredient', ingredientId: 'a', unitLabel: null, amount: 150, kcal: 240}],
    [
      'taken twice',
      added({}, {amount: 300, unitCount: 2}),
      {amount: 300, kcal: 481, nutrients: {protein: 3, fat: 4, carbohydrate: 6}},
    ],
    [
      'of a package, by the serving',
      added({source: 'openFoodFactsFood', metadata: {barcode: '20'}}, {amount: 1, amountUnit: 'serving'}),
      {source: 'openFoodFacts', openFoodFactsId: '20', ingredientId: null, unitLabel: 'portion'},
    ],
    [
      'that nobody knows',
      added({source: 'quickAdd', metadata: {}}),
      {source: 'quickAdd', openFoodFactsId: null, ingredientId: null},
    ],
  ])('comes from the food picker: %s', (_name, food, item) => {
    expect(mapFoodToRecipeItem(food)).toMatchObject(item);
  });

  it.each<[string, Partial<ClientRecipeItemInput>, number | undefined]>([
    ['a piece of unknown weight', {}, undefined],
    ['a piece of known weight', {unitSize: 55}, 55],
    ['grams', {unitLabel: null}, 1],
  ])('is turned to grams only by its weight: %s', (_name, item, unitSize) => {
    expect(getEditorItem({...egg, ...item}).unitSize).toBe(unitSize);
  });

  it('keeps what it is when its amount changes', () => {
    const edited = {...getEditorItem(egg), amount: 2, kcal: 154};
    expect(applyEditedItem(egg, edited)).toEqual({...egg, amount: 2, kcal: 154});
    expect(applyEditedItem(egg, {...edited, unitLabel: 'gram'}).unitLabel).toBeNull();
  });
});

it('takes a list that the server gives as null for an empty one', async () => {
  const backend = createDemoBackend();
  Object.assign(getDemoClient(backend), {recipes: null});
  await renderScreen(ClientRecipesScreen, {backend});
  expect(await screen.findByText("You haven't added any recipe yet")).toBeVisible();
});

const Stack = createStack();
const backend = createDemoBackend();
const getRecipes = () => backend.store().clients[0]!.recipes;

/** In place of the food picker: hands over an egg at each press. */
function Picker({route}: {route: {params: {onIngredientsAdded: (items: ClientRecipeItemInput[]) => void}}}) {
  return <Text onPress={() => route.params.onIngredientsAdded([egg])}>Pick an egg</Text>;
}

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

/** Ends once the form has looked at it. */
async function typeName(name: string) {
  const field = await screen.findByLabelText('Name');
  await act(async () => fireEvent.changeText(field, name));
}

async function addEgg() {
  await press(/^Add/);
  await userEvent.press(await screen.findByText('Pick an egg'));
  act(() => navigationRef.goBack());
}

beforeEach(() => backend.reset());

it('writes a recipe once it has a name and an ingredient, and keeps it when that fails', async () => {
  const before = getRecipes().length;
  await open('ClientRecipeFormScreen');
  expect(await screen.findByRole('button', {name: 'Add ingredients'})).toBeDisabled();
  await typeName('Boiled eggs ');
  expect(screen.getByRole('button', {name: 'Create'})).toBeDisabled();
  await addEgg();
  await addEgg();
  expect(await screen.findAllByText('1 piece • 77 calories')).toHaveLength(2);

  backend.faults.add({match: 'CreateRecipeScreen_CreateRecipe', message: 'broken', times: 1});
  await press('Create');
  expect(await screen.findByText(/^An error occurred/)).toBeVisible();
  await press('Create');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(await screen.findByText('Recipe created')).toBeVisible();
  expect(getRecipes()).toHaveLength(before + 1);
  expect(getRecipes()[0]).toMatchObject({name: 'Boiled eggs', items: [egg, egg]});
});

it('asks before a recipe is left behind', async () => {
  await open('ClientRecipeFormScreen');
  await typeName('Eggs');
  act(() => navigationRef.goBack());
  await press('Cancel');
  expect(screen.getByLabelText('Name')).toHaveProp('value', 'Eggs');
  act(() => navigationRef.goBack());
  await press('Discard');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
});

describe('when the phone ends the app', () => {
  /** Opens the form anew, as after a start. */
  const restart = async (params?: object) => {
    screen.unmount();
    await open('ClientRecipeFormScreen', params);
    return screen.findByLabelText('Name');
  };
  const write = async (name: string) => {
    await open('ClientRecipeFormScreen');
    await typeName(name);
    await addEgg();
  };

  it('goes on with the recipe, until it is saved or discarded', async () => {
    const before = getRecipes().length;
    await write('Boiled eggs');
    expect(await restart()).toHaveProp('value', 'Boiled eggs');
    expect(screen.getByText('1 piece • 77 calories')).toBeVisible();
    await press('Create');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(getRecipes()).toHaveLength(before + 1);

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
      'a stored one',
      {id: 'soup', name: 'Soup', description: null, image: null, items: [{...egg, id: 'egg'}]} as Recipe,
    ],
  ])('goes on with what an older version has kept of %s', async (_which, recipe) => {
    const email = 'bootcamp@demo.test';
    const {id} = backend.store().accounts.find(account => account.email === email)!;
    const {photoUri: _photoUri, ...defaults} = getDefaultValues(recipe);
    const value = {begunFrom: JSON.stringify(defaults), values: {...defaults, name: 'Boiled eggs', items: [egg]}};
    keyValueStore.set(
      `${OWN_RECORD_PREFIX}${id}:${getDemoClient(backend, email).profile.id}:RECIPE:${recipe?.id ?? ''}`,
      JSON.stringify({keptUntil: Date.now() + 60_000, value}),
    );
    await open('ClientRecipeFormScreen', {recipe}, email);
    expect(await screen.findByLabelText('Name')).toHaveProp('value', 'Boiled eggs');
    expect(screen.getByText('1 piece • 77 calories')).toBeVisible();
  });

  it('stores a recipe once that was on its way', async () => {
    const recipes = getRecipes();
    const before = recipes.length;
    await write('Boiled eggs');
    backend.faults.add({match: 'CreateRecipeScreen_CreateRecipe', status: 0, times: 1});
    jest.spyOn(recipes, 'unshift').mockImplementationOnce(recipe => {
      // Nobody can look for it, either.
      backend.faults.add({match: 'UseClientRecipes_ClientRecipes', message: 'broken', times: 1});
      return Array.prototype.unshift.call(recipes, recipe);
    });
    await press('Create');
    await screen.findByText(/^An error occurred/);
    expect(recipes).toHaveLength(before + 1);

    screen.unmount();
    await open('ClientRecipeFormScreen');
    expect(await screen.findByText('Recipe created')).toBeVisible();
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    await userEvent.press(screen.getByText('Open'));
    expect(await screen.findByLabelText('Name')).toHaveProp('value', '');
    await typeName('Fried eggs');
    await addEgg();
    await press('Create');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(recipes.slice(0, -before).map(({name}) => name)).toEqual(['Fried eggs', 'Boiled eggs']);
  });

  it('goes on with the changes to a stored recipe, unless it is another one by now', async () => {
    const recipe = {id: 'soup', name: 'Soup', description: null, image: null, items: [{...egg, id: 'egg'}]};
    await open('ClientRecipeFormScreen', {recipe});
    await typeName('Egg soup');
    expect(await restart({recipe: {...recipe}})).toHaveProp('value', 'Egg soup');
    expect(await restart()).toHaveProp('value', '');
    expect(await restart({recipe: {...recipe, name: 'Cold soup'}})).toHaveProp('value', 'Cold soup');
  });

  it('goes on with the photo of a stored recipe, unless it has another one by now', async () => {
    const shownPhoto = () => screen.UNSAFE_queryAllByType(Image).map(({props}) => (props.source as {uri: string}).uri);
    const own = 'file:///cache/soup.jpg';
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: own, type: 'image'});
    const image = (id: string, signature: number) => ({id, publicPath: `https://files.example/${id}?s=${signature}`});
    const recipe = {id: 'stew', name: 'Stew', description: null, image: image('a', 1), items: [{...egg, id: 'egg'}]};
    await open('ClientRecipeFormScreen', {recipe});
    await press('Recipe photo');
    await waitFor(() => expect(shownPhoto()).toEqual([own]));
    // The same photo has another address each time.
    await restart({recipe: {...recipe, image: image('a', 2)}});
    expect(shownPhoto()).toEqual([own]);
    await restart({recipe: {...recipe, image: image('b', 1)}});
    expect(shownPhoto()).toEqual([image('b', 1).publicPath]);
  });

  it('brings the photo that was being picked, and forgets one that has gone since', async () => {
    const hasPhoto = () => screen.UNSAFE_queryAllByType(Image).length > 0;
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    jest.mocked(mediaPicker.openLibrary).mockReturnValue(new Promise(() => {}));
    jest.mocked(mediaPicker.getPendingResult).mockResolvedValue({uri: 'file:///cache/eggs.jpg', type: 'image'});
    await write('Boiled eggs');
    await press('Recipe photo');
    await restart();
    await waitFor(() => expect(hasPhoto()).toBe(true));
    await restart();
    expect(hasPhoto()).toBe(true);
    expect(mediaPicker.getPendingResult).toHaveBeenCalledTimes(1);
    jest.mocked(localFiles.getSize).mockResolvedValue(null);
    await restart();
    await waitFor(() => expect(hasPhoto()).toBe(false));
    expect(await screen.findByText(/^The photo you had added is no longer on this phone/)).toBeVisible();
  });
});

describe('a stored recipe', () => {
  const getPancakes = () => getRecipes().find(({name}) => name === 'Protein pancakes');
  const openMenu = async (action: string) => {
    await open('ClientRecipeDetailsScreen', {recipeId: getPancakes()!.id});
    await press('more menu');
    await press(action);
  };

  it.each(['items', 'nutrients'])('isn’t shown without its %s, which would be saved so', async field => {
    backend.faults.add({match: 'UseRecipeDetails_RecipeDetails', field: `clientRecipe.${field}`, times: 1});
    await open('ClientRecipeDetailsScreen', {recipeId: getRecipes()[0]!.id});
    await press('Try again');
    expect(await screen.findByText('Ingredients')).toBeVisible();
  });

  it('sends only what was changed', async () => {
    const sent = jest.spyOn(backend, 'fetch');
    const getMutations = () =>
      ['UseUpdateRecipe_UpdateRecipeItems', 'UseUpdateRecipe_UpdateRecipe', 'UseUpload_UploadStart'].filter(name =>
        sent.mock.calls.some(([request]) => new RegExp(`${name}\\b`).test((request as Request).url)),
      );
    await openMenu('Edit');
    expect(await screen.findByRole('button', {name: 'Update'})).toBeDisabled();
    await typeName('');
    expect(screen.getByText('Required')).toBeVisible();
    await typeName('Protein pancakes');
    expect(screen.queryByText('Required')).toBeNull();
    await addEgg();
    await press('Update');
    expect(await screen.findByText('Recipe updated')).toBeVisible();
    // The screen below has it already.
    expect(await screen.findByText('1 piece')).toBeVisible();
    expect(screen.getByText('2 pieces')).toBeVisible();
    expect(getPancakes()?.items).toHaveLength(4);
    expect(getMutations()).toEqual(['UseUpdateRecipe_UpdateRecipeItems']);
  });

  it('gets a new photo, uploaded once', async () => {
    jest.mocked(localFiles.getSize).mockResolvedValue(1000);
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: 'file:///cache/pancakes.jpg', type: 'image'});
    jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}: FileUpload) => {
      const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: 'a photo'});
      return status;
    });
    const image = getPancakes()?.image;
    await openMenu('Edit');
    await press('Recipe photo');
    backend.faults.add({match: 'UseUpdateRecipe_UpdateRecipe', message: 'broken', times: 1});
    await press('Update');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    await press('Update');
    expect(await screen.findByText('Recipe updated')).toBeVisible();
    expect(getPancakes()?.image).not.toEqual(image);
    expect(getPancakes()?.items).toHaveLength(3);
    expect(localFiles.upload).toHaveBeenCalledTimes(1);
  });

  it('is deleted after a question, and says so when it can’t be', async () => {
    await openMenu('Delete');
    await press('Cancel');
    expect(getPancakes()).toBeDefined();
    backend.faults.add({match: 'UseRecipeDeleteMutation_ArchiveRecipe', message: 'broken', times: 1});
    for (const message of ['An error occurred', 'Recipe deleted']) {
      await press('more menu');
      await press('Delete');
      await press('Confirm');
      expect(await screen.findByText(message)).toBeVisible();
    }
    expect(getPancakes()).toBeUndefined();
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  });

  it('is logged as one serving, to the meal that was chosen', async () => {
    const client = backend.store().clients[0]!;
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
