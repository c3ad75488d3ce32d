/*
 * Tests the food details, ingredient editor and barcode scanner screens inside a navigation stack,
 * with a demo backend and mocked camera modules. Each test opens its screen from a start screen,
 * so the routes still open afterwards show whether the screen closed itself. The mocked camera
 * stores its props in `camera`, through which tests deliver barcodes and errors. `camera`,
 * `onAddFood` and `backend` are shared, so they are reset before each test.
 */
import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import type {CameraViewProps} from '@/platform/cameraView.types';
import {cameraPermission} from '@/platform/mediaPermissions';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {createStack, getOpenRoutes} from '@testing/createStack';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import type {AddFood} from '../foods/pickedFood';
import {BarcodeScannerScreen} from './BarcodeScannerScreen';
import {FoodDetailsScreen} from './FoodDetailsScreen';
import {IngredientEditorScreen} from './IngredientEditorScreen';

/**
 * The props of the camera rendered last, or undefined if the current test hasn't rendered one.
 */
let camera: CameraViewProps | undefined;
// Jest hoists this call above the imports. That works because the factory touches `camera` only
// when the component renders, long after the variable is initialized.
jest.mock('@/platform/cameraView', () => ({
  CameraView: (props: CameraViewProps) => {
    camera = props;
    return null;
  },
}));
jest.mock('@/platform/mediaPermissions');

const Stack = createStack();
const onAddFood = jest.fn<void, Parameters<AddFood>>();
const backend = createDemoBackend();

const QuickAdd = () => <Text>Quick add screen</Text>;

interface Opened {
  name: string;
  params: object;
}

/** Opens the screen on top of another one, as the picker does. */
async function open({name, params}: Opened) {
  // Gives the opened screen a route to return to. Once it has closed itself, `getOpenRoutes`
  // returns just "Start".
  const Start = () => {
    const navigation = useNavigation<{navigate: (name: string, params: object) => void}>();
    return <Text onPress={() => navigation.navigate(name, params)}>Open</Text>;
  };
  await renderScreen(
    () => (
      <Stack.Navigator>
        <Stack.Screen name="Start" component={Start} />
        <Stack.Screen name="FoodDetailsScreen" component={FoodDetailsScreen} />
        <Stack.Screen name="IngredientEditorScreen" component={IngredientEditorScreen} />
        <Stack.Screen name="BarcodeScannerScreen" component={BarcodeScannerScreen} />
        <Stack.Screen name="QuickAddScreen" component={QuickAdd} />
      </Stack.Navigator>
    ),
    {backend},
  );
  await userEvent.press(await screen.findByText('Open'));
}

/**
 * Replaces the whole text of the field at once instead of adding to it key by key.
 */
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Serving size'), text);

// Granting the permission belongs here because one test denies it with `mockResolvedValue`, which
// would otherwise last into the tests after it.
beforeEach(() => {
  camera = undefined;
  onAddFood.mockReset();
  backend.reset();
  jest.mocked(cameraPermission.request).mockResolvedValue({granted: true, status: 'granted'});
});

describe('food from the catalogue', () => {
  // Read while the tests are being collected, so the id has to survive the `backend.reset()`
  // before each test.
  const banana = backend.store().foods.find(({name}) => name === 'Banana')!;
  const details = (params: object = {}) => ({
    name: 'FoodDetailsScreen',
    params: {title: 'Banana', id: banana.id, onAddFood, ...params},
  });

  it('is passed on once, in the selected amount and unit', async () => {
    await open(details());
    expect(await screen.findByLabelText('Serving size')).toHaveDisplayValue('1');
    type('2,5');
    // 2.5 pieces of 120 g weigh 300 g. The expected 10 g of carbohydrate for 50 g below means 20 g
    // per 100 g, which makes 60 g here.
    expect(screen.getByText('60 g')).toBeVisible();
    await press(/pieces \(120 g\)/);
    await userEvent.press(await screen.findByRole('radio', {name: 'grams'}));
    // Choosing grams sets the field to 100 instead of turning the 2.5 pieces into 300 g.
    expect(screen.getByLabelText('Serving size')).toHaveDisplayValue('100');
    type('');
    expect(screen.getByText('Required')).toBeVisible();
    expect(screen.getByRole('button', {name: 'Add'})).toBeDisabled();
    type('50');

    // The button is looked up once and pressed twice within one `act`, so the second press arrives
    // before React has rendered the effect of the first. The food must still be added just once.
    const button = screen.getByRole('button', {name: 'Add'});
    act(() => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
    expect(onAddFood).toHaveBeenCalledTimes(1);
    expect(onAddFood.mock.calls[0]).toMatchObject([
      {name: 'Banana', kcalForAmount: 45, macrosForAmount: {carbohydrate: 10}, metadata: {id: banana.id}},
      'gram',
      50,
    ]);
    expect(getOpenRoutes()).toEqual(['Start']);
  });

  it('opens with the logged amount', async () => {
    // 1.1 * 3 is 3.3000000000000003 in floating point. Neither the field nor the saved amount may
    // show that error.
    await open(details({amountOverride: {amount: 1.1 * 3, amountUnit: 'piece'}, submitButtonText: 'Save'}));
    expect(await screen.findByLabelText('Serving size')).toHaveDisplayValue('3.3');
    await press('Save');
    expect(onAddFood).toHaveBeenCalledWith(expect.anything(), 'piece', 3.3);
  });

  it.each([
    ['gone', 'Something went wrong'],
    ['00000000-0000-4000-8000-000000000000', 'No longer available'],
  ])('shows an error if it no longer exists: %s', async (id, text) => {
    await open(details({id}));
    expect(await screen.findByText(text)).toBeVisible();
  });
});

describe('barcode scanner', () => {
  // For the scanner, `onAddFood` is a factory: it takes the place a food comes from and returns
  // the callback that adds it. This mock is created once and not reset in `beforeEach`, so check
  // its last call rather than a count.
  const scanner = {name: 'BarcodeScannerScreen', params: {onAddFood: jest.fn((_place: string) => onAddFood)}};
  // The async `act` also lets promises started by the scan settle before the test goes on.
  const scan = (barcode: string) => act(async () => camera?.onBarcode?.(barcode));

  /** Stubs the product database. */
  function stubProduct(product?: object) {
    const {fetch} = globalThis;
    // Creates a new response per call because a body can be read only once. Without a product,
    // `JSON.stringify` drops the key and the answer is an empty object, which stands for an
    // unknown barcode.
    const fetchProduct = jest.fn(() => Promise.resolve(new Response(JSON.stringify({product}))));
    globalThis.fetch = (input, init) => (String(input).includes('/product/') ? fetchProduct() : fetch(input, init));
    return fetchProduct;
  }

  it('opens a product once and closes after it was added', async () => {
    await open(scanner);
    const fetchProduct = stubProduct({
      product_name: 'Cereal',
      serving_quantity: 30,
      nutriments: {'energy-kcal_100g': 400},
    });
    // Both scans go through the handler of the same render, like a camera that reports a code
    // twice before the screen can react.
    const {onBarcode} = camera!;
    act(() => {
      onBarcode?.('5701');
      onBarcode?.('5701');
    });
    // A serving of 30 g at 400 kcal per 100 g has 120 kcal.
    expect(await screen.findByText('120 calories')).toBeVisible();
    expect(fetchProduct).toHaveBeenCalledTimes(1);
    // The scanner stays open below the editor, so adding the food has to close both of them.
    expect(getOpenRoutes()).toEqual(['Start', 'BarcodeScannerScreen', 'IngredientEditorScreen']);
    await press('Add');
    expect(scanner.params.onAddFood).toHaveBeenLastCalledWith('barcode');
    expect(onAddFood.mock.calls).toMatchObject([[{name: 'Cereal', kcalForAmount: 120}, 'portion', 1]]);
    expect(getOpenRoutes()).toEqual(['Start']);
  });

  it('offers quick add for an unknown product', async () => {
    await open(scanner);
    stubProduct();
    await scan('5701');
    await userEvent.press(await screen.findByRole('button', {name: 'Cancel'}));
    // The package is still in view.
    await scan('5701');
    // Declining a code must not end scanning: the handler is still set, and a different code leads
    // to a new question.
    expect(camera?.onBarcode).toBeDefined();
    await scan('5702');
    await press('Confirm');
    expect(await screen.findByText('Quick add screen')).toBeVisible();
    // Quick add takes the place of the scanner, so going back from it leads to the start screen.
    expect(getOpenRoutes()).toEqual(['Start', 'QuickAddScreen']);
  });

  it('ignores a product that is found after closing the scanner', async () => {
    await open(scanner);
    stubProduct({product_name: 'Cereal', nutriments: {'energy-kcal_100g': 400}});
    const {onBarcode} = camera!;
    // Leaves the scanner while the lookup is still pending. The product then arrives within the
    // same `act` and must not open the editor.
    await act(async () => {
      onBarcode?.('5701');
      navigationRef.goBack();
    });
    expect(getOpenRoutes()).toEqual(['Start']);
  });

  it('shows an error and quick add if there is no camera', async () => {
    await open(scanner);
    act(() => camera?.onError?.(new Error('Requested device not found')));
    expect(screen.getByText('No camera was found')).toBeVisible();
    await press('Quick add');
    expect(getOpenRoutes()).toEqual(['Start', 'QuickAddScreen']);
  });

  it('shows an error if the camera permission is denied', async () => {
    jest.mocked(cameraPermission.request).mockResolvedValue({granted: false, status: 'denied'});
    await open(scanner);
    expect(await screen.findByText(/Camera permissions are not granted/)).toBeVisible();
    // Relies on `beforeEach` clearing the variable, as props from an earlier test would still be
    // there otherwise.
    expect(camera).toBeUndefined();
  });
});
