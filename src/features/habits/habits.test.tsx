/*
 * Runs the widget, the habit screens and the streak sheet against a demo backend, and checks both
 * what is displayed and what the backend has stored. A test usually gets its backend from prepare,
 * adjusts the habits or adds faults, renders, and then acts like a user. Some faults lose only the
 * response, so that the change is saved without the app being told. The displayed day and the
 * celebrated milestones live outside the components, so they are reset between tests.
 */
import {CommonActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, subDays} from 'date-fns';
import {getDefaultStore} from 'jotai';

import {navigationRef} from '@/core/navigation';
import {StackNavigator} from '@/shared/navigation';
import {widgetDateAtom} from '@/shared/periods';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {rejectOnce} from '@testing/rejectOnce';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {useHabitsScreens} from './screens';
import {celebratedMilestones} from './streaks/milestones';
import {TinyHabitsStreaksBottomSheet} from './streaks/TinyHabitsStreaksBottomSheet';
import {TinyHabitsWidget} from './widget/TinyHabitsWidget';

const WATER = 'Drink a glass of water';
const SQUATS = 'Do ten squats';
const Stack = StackNavigator();

/** The widget and the screens that it opens. */
function Habits() {
  const habitsScreens = useHabitsScreens({Stack});
  return (
    <Stack.Navigator>
      <Stack.Screen name="ActivitiesScreen" component={TinyHabitsWidget} />
      {habitsScreens}
    </Stack.Navigator>
  );
}

/**
 * Picks the demo client who has the water habit, and gives access to the records that the backend
 * itself uses, so tests can both change and inspect them. Behaviours are compared as stored,
 * including a trailing comma. An unknown one gives undefined despite the type, and fails where it
 * is first used.
 */
function prepare() {
  const backend = createDemoBackend();
  const client = backend.store().clients.find(({habits}) => habits.some(({behaviour}) => behaviour === WATER))!;
  const findHabit = (behaviour: string) => client.habits.find(habit => habit.behaviour === behaviour)!;
  return {backend, client, findHabit};
}

/**
 * Sets the atom inside act, so that a mounted widget has rendered the new day before the next
 * step.
 */
const showDay = (date: Date) => act(() => getDefaultStore().set(widgetDateAtom, date));
// The default store outlives a test, so the next one would otherwise start on the day that this
// one left.
afterEach(() => showDay(new Date()));

/**
 * Both wait for the element, so they also cover the time in which the habits load.
 */
const box = (name: string) => screen.findByRole('checkbox', {name});
const button = (name: string | RegExp) => screen.findByRole('button', {name});

describe('the habits widget', () => {
  it('completes and unchecks a habit once, even on a double tap', async () => {
    const {backend, findHabit} = prepare();
    // This is the backend's own array, not a copy, so its length follows what is saved later.
    const {done} = findHabit(WATER);
    const before = done.length;
    await renderScreen(Habits, {backend});
    const water = await box(WATER);
    fireEvent.press(water);
    // The second press comes before any response to the first, and must neither save a second
    // progress nor undo the first.
    fireEvent.press(water);
    await waitFor(() => expect(water).toBeChecked());
    expect(done).toHaveLength(before + 1);
    fireEvent.press(water);
    fireEvent.press(water);
    await waitFor(() => expect(water).not.toBeChecked());
    expect(done).toHaveLength(before);
  });

  it.each([
    ['completing', WATER, 'TinyHabitItem_TinyHabitProgressCreate'],
    ['unchecking', SQUATS, 'TinyHabitItem_TinyHabitProgressArchive'],
  ])('shows an error and the stored state if %s a habit fails', async (_, name, match) => {
    const {backend} = prepare();
    await renderScreen(Habits, {backend});
    const habit = await box(name);
    const isChecked = () => habit.props.accessibilityState?.checked as boolean;
    // In the demo data, the squats are already completed today and the water isn't, so the two
    // rows cover both directions.
    const before = name === SQUATS;
    expect(isChecked()).toBe(before);
    // Here the change isn't saved either, so the box must return to its earlier state.
    backend.faults.add({match, message: 'never arrives', status: 0, times: 1});
    await userEvent.press(habit);
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect(isChecked()).toBe(before);

    // This time, only the response is lost.
    backend.faults.add({match, status: 0, times: 1});
    await userEvent.press(habit);
    // The change was saved, so the box must show it, and the lost response mustn't be reported as
    // an error.
    await waitFor(() => expect(isChecked()).toBe(!before));
    expect(screen.queryByText('An error occurred')).toBeNull();
  });

  it('shows an error when offline, and doesn’t create a duplicate on the next tap', async () => {
    const {backend, findHabit} = prepare();
    const {done} = findHabit(WATER);
    await renderScreen(Habits, {backend});
    const water = await box(WATER);
    // The progress is saved, but neither the response nor the check for it arrives.
    backend.faults.add({match: 'TinyHabitItem_TinyHabitProgressCreate', status: 0, times: 1});
    // Without a number of times, this fault stays until the faults are cleared, so the app can't
    // find out that the progress was saved.
    backend.faults.add({match: 'TinyHabitsWidget_Habits', status: 0});
    const before = done.length;
    await userEvent.press(water);
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect(done).toHaveLength(before + 1);

    backend.faults.clear();
    // The app still takes the habit for not completed, so this tap asks for the same completion
    // again. The backend must end up with one new progress, not two.
    await userEvent.press(water);
    await waitFor(() => expect(water).toBeChecked());
    expect(done).toHaveLength(before + 1);
  });

  it('shows each day’s own progress, and habits only from their start day on', async () => {
    const {backend, findHabit} = prepare();
    const water = findHabit(WATER);
    const yesterday = subDays(new Date(), 1);
    // With an empty history, the progress created below is the first item. It must be read through
    // the habit, which has a new array now.
    water.done = [];
    findHabit('Write down three good things').start = new Date().toISOString();
    await renderScreen(Habits, {backend});
    expect(await screen.findByText('Write down three good things')).toBeVisible();
    showDay(yesterday);
    await userEvent.press(await box(WATER));
    await waitFor(async () => expect(await box(WATER)).toBeChecked());
    expect(screen.queryByText('Write down three good things')).toBeNull();
    // The tap happens today, but the progress must belong to the displayed day.
    expect(new Date(water.done[0]!.trackedAt!).toDateString()).toBe(yesterday.toDateString());

    // Both days' lists contain the progress, but only one shows it.
    showDay(new Date());
    expect(await box(WATER)).not.toBeChecked();
    // On a future day, even the widget's title must be gone.
    showDay(addDays(new Date(), 1));
    expect(screen.queryByText('Habits')).toBeNull();
  });

  it('shows an error, not the empty state, if the habits fail to load', async () => {
    const {backend} = prepare();
    // Only the first request fails, so it's the button that brings the habits.
    backend.faults.add({match: 'TinyHabitsWidget_Habits', message: 'broken', times: 1});
    await renderScreen(Habits, {backend});
    await press('Try again');
    expect(await screen.findByText(WATER)).toBeVisible();
  });
});

describe('the habit screen', () => {
  it('completes the habit on the displayed day, and validates edited texts', async () => {
    const {backend, findHabit} = prepare();
    // The stored text has a comma that isn't displayed, so this lookup needs it, while SQUATS
    // finds the text on the screen.
    const squats = findHabit('Do ten squats,');
    const day = subDays(new Date(), 2);
    await renderScreen(Habits, {backend});
    // The day must change before the habit is opened, because the habit screen gets its day as a
    // param.
    showDay(day);
    await userEvent.press(await screen.findByText(SQUATS));
    await press('Mark as completed');
    expect(await button('Completed')).toBeDisabled();
    expect(new Date(squats.done.at(-1)!.trackedAt!).toDateString()).toBe(day.toDateString());

    await press('more menu');
    await press('Edit');
    await userEvent.clear(await screen.findByLabelText('Trigger'));
    await press('Save');
    expect(await screen.findByText('This field is required')).toBeVisible();
    await userEvent.type(screen.getByLabelText('Trigger'), 'After lunch');
    await userEvent.type(screen.getByLabelText('Behavior'), ' slowly');
    // Going back with changed texts must ask first. Cancel then stays in the form and keeps the
    // texts, which are saved below.
    act(() => navigationRef.goBack());
    await screen.findByText('Unsaved changes');
    await press('Cancel');
    await press('Save');
    expect(await screen.findByText('Habit updated')).toBeVisible();
    // The comma was never visible in the form, but it's back after saving, behind the added word.
    expect(squats).toMatchObject({behaviour: 'Do ten squats slowly,', trigger: 'After lunch'});
    // More than one element may show the new text, which a query for a single one would reject.
    expect(await screen.findAllByText('Do ten squats slowly')).not.toHaveLength(0);
  });

  it('closes when the user returns to the app on another day', async () => {
    await renderScreen(Habits);
    await userEvent.press(await screen.findByText(WATER));
    await button('Mark as completed');
    setAppState('background');
    setAppState('active');
    // A return on the same day must leave the screen open. It only closes below, after the clock
    // has moved on by a day.
    expect(navigationRef.getCurrentRoute()?.name).toBe('TinyHabitsDetailsScreen');
    setAppState('background');
    setClock(addDays(new Date(), 1));
    setAppState('active');
    expect(navigationRef.getCurrentRoute()?.name).toBe('ActivitiesScreen');
    // Gives the tests that follow the real time again.
    jest.useRealTimers();
  });

  it('closes after deleting the habit, but not if that fails', async () => {
    const {backend, client} = prepare();
    await renderScreen(Habits, {backend});
    await userEvent.press(await screen.findByText(WATER));
    const remove = async () => {
      await press('more menu');
      await press('Delete');
      await screen.findByText('Are you sure you want to delete this habit?');
      // The menu item may have the same name, so this takes the last match, which is the button of
      // the question.
      const [confirm] = screen.getAllByRole('button', {name: 'Delete'}).slice(-1);
      await userEvent.press(confirm!);
    };
    // A rejected deletion must keep the screen open. A deletion that worked but whose response was
    // lost must look like any other success.
    rejectOnce('tinyHabitArchive');
    await remove();
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(navigationRef.getCurrentRoute()?.name).toBe('TinyHabitsDetailsScreen');
    // The habit is deleted, but the response is lost.
    backend.faults.add({match: 'TinyHabitActionSheet_TinyHabitArchive', status: 0, times: 1});
    await remove();
    expect(await screen.findByText('Habit deleted')).toBeVisible();
    expect(navigationRef.getCurrentRoute()?.name).toBe('ActivitiesScreen');
    expect(screen.queryByText(WATER)).toBeNull();
    expect(client.habits.some(({behaviour}) => behaviour === WATER)).toBe(false);
  });
});

describe('a new habit', () => {
  const choose = async (name: string) => userEvent.press(await screen.findByRole('radio', {name}));
  const next = () => press('Continue');
  // The second one closes the form.
  const back = () => userEvent.press(screen.getAllByRole('button', {name: 'back'})[0]!);

  it('is created once from suggestions, after an error', async () => {
    const {backend, client} = prepare();
    await renderScreen(Habits, {backend});
    await press('Add new');
    await next();
    // The first step needs no choice, but the category step can't be left without one.
    expect(await button('Continue')).toBeDisabled();
    expect(screen.queryByRole('radio', {name: 'Health'})).toBeNull();
    await choose('Sleep');
    await next();
    // The suggestion has a trailing comma here and is stored with it, but the widget displays the
    // new habit without it.
    await choose('Open the window,');
    await next();
    await choose('Before I go to bed');

    rejectOnce('tinyHabitCreate');
    await press('Create');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    const create = await button('Create');
    // The first attempt has failed, so the button must work again, but two quick presses may
    // create only one habit.
    fireEvent.press(create);
    fireEvent.press(create);
    expect(await box('Open the window')).not.toBeChecked();
    // For arrays, toMatchObject also compares the length, so a duplicate would fail here.
    expect(client.habits.filter(({behaviour}) => behaviour === 'Open the window,')).toMatchObject([
      {trigger: 'Before I go to bed', category: 'sleep'},
    ]);
  });

  it('can have custom texts', async () => {
    const {backend, client} = prepare();
    const onComplete = jest.fn();
    // The form is the first screen of this stack, so there is no screen below it to return to.
    const CreateForm = () => {
      const screens = useHabitsScreens({Stack});
      return <Stack.Navigator initialRouteName="TinyHabitsCreateScreen">{screens}</Stack.Navigator>;
    };
    await renderScreen(CreateForm, {backend});
    // The stack opens the form without params, so the callback is added once it's mounted.
    act(() => navigationRef.setParams({onComplete} as never));
    await next();
    await choose('Activity');
    await back();
    await next();
    // The category chosen before going back isn't kept, so the step starts without a choice again.
    expect(await button('Continue')).toBeDisabled();
    await choose('Sleep');
    await next();
    await choose('Custom');
    expect(await button('Continue')).toBeDisabled();
    // The option and its text field share a label, and the field comes last.
    await userEvent.type(screen.getAllByLabelText('Custom').at(-1)!, 'Nap');
    // Replacing the routes removes the form without using its buttons, and must bring up the same
    // question.
    act(() => navigationRef.dispatch(CommonActions.reset({routes: [{name: 'TinyHabitsCreateScreen'}]})));
    await screen.findByText('Unsaved changes');
    await press('Cancel');
    await next();
    await userEvent.type(screen.getByLabelText('Trigger'), 'After lunch');
    // "After lunch" has 11 characters.
    expect(screen.getByText('11 / 255')).toBeVisible();
    await back();
    await next();
    // Going back drops the text of the step that was left, but not the behaviour from the step
    // before, which is stored as "Nap" below.
    expect(screen.getByLabelText('Trigger').props.value).toBe('');
    await userEvent.type(screen.getByLabelText('Trigger'), 'At noon');
    await press('Create');
    await waitFor(() => expect(onComplete).toHaveBeenCalledTimes(1));
    expect(client.habits.at(-1)).toMatchObject({behaviour: 'Nap', trigger: 'At noon', category: 'sleep'});
    // The callback is a mock that closes nothing, so the form stays open. Its button must stay
    // disabled, or another press could create the habit again.
    expect(navigationRef.getCurrentRoute()?.name).toBe('TinyHabitsCreateScreen');
    expect(await button('Create')).toBeDisabled();
  });
});

describe('the streak celebration', () => {
  // Without this, a milestone that an earlier test celebrated would keep the sheet closed.
  beforeEach(() => celebratedMilestones.write({}));

  const HabitsAndSheet = () => (
    <>
      <TinyHabitsWidget />
      <TinyHabitsStreaksBottomSheet />
    </>
  );

  it('opens when completing a habit reaches a milestone', async () => {
    const {backend} = prepare();
    await renderScreen(HabitsAndSheet, {backend});
    // In the demo data, one more completion brings this habit to 7 days, and the other one below
    // to 3.
    await userEvent.press(await box(WATER));
    expect(await screen.findByText('7-day streak')).toBeVisible();
    expect(screen.getByText('Amazing! This shows proper dedication')).toBeVisible();
    // The button shows one of several texts, and the pattern accepts their different beginnings.
    await press(/^(Keep|You're)/);
    await waitFor(() => expect(screen.queryByText('7-day streak')).toBeNull());
    await userEvent.press(await box('Write down three good things'));
    expect(await screen.findByText('3-day streak')).toBeVisible();
  });

  it('doesn’t open if the habit is unchecked right away, but when it’s completed again', async () => {
    const {backend} = prepare();
    await renderScreen(HabitsAndSheet, {backend});
    const water = await box(WATER);
    fireEvent.press(water);
    await waitFor(() => expect(water).toBeChecked());
    // The slow response keeps the unchecking under way for 900 ms, a time in which the sheet
    // mustn't open for the streak that is about to end.
    backend.faults.add({match: 'TinyHabitItem_TinyHabitProgressArchive', delay: 900, times: 1});
    fireEvent.press(water);
    // This is longer than the delay, so the sheet is also known to stay closed after the response.
    await waitMs(2000);
    expect(water).not.toBeChecked();
    expect(screen.queryByText('7-day streak')).toBeNull();
    // A milestone is recorded when the sheet is closed, not when it's reached, so this one is
    // still due.
    fireEvent.press(water);
    expect(await screen.findByText('7-day streak')).toBeVisible();
  });

  it('sends no query if the coach doesn’t use habits', async () => {
    const {backend, client, findHabit} = prepare();
    // These tabs contain steps but no habits, which must be enough to skip the streak query.
    client.profile.app = {navigationTabs: [{name: 'today', children: [{name: 'steps'}]}]};
    // The checked box below proves that the widget has loaded, so the streak query isn't merely
    // late.
    findHabit(WATER).done.push({id: 'today', trackedAt: new Date().toISOString()});
    // The spy still calls the real function, so the backend keeps answering.
    const requests = jest.spyOn(backend, 'fetch');
    await renderScreen(HabitsAndSheet, {backend});
    expect(await box(WATER)).toBeChecked();
    expect(requests.mock.calls.some(([{url}]) => url.includes('TinyHabitsStreaksBottomSheet'))).toBe(false);
  });
});
