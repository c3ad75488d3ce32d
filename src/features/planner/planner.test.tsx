/*
 * Runs the to-do widget, the task form and the task screen against a demo backend, and checks both
 * what the user sees and what the backend has stored. A typical test prepares a backend, adds
 * faults that match a request by its operation name, renders a screen and then acts as the user.
 * Where one screen hands a callback to another through route params, the test reads it from the
 * current route and calls it in place of that screen. A fault has to be added before the request
 * that it should hit.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, set} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {dropErrors} from '@testing/dropErrors';
import {dropResponse} from '@testing/dropResponse';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import {PlannerTaskDetailScreen} from './detail/PlannerTaskDetailScreen';
import {PlannerTaskCreateScreen} from './form/PlannerTaskCreateScreen';
import {TodoWidget} from './todo/TodoWidget';

// Nothing stored by one test may reach the next. Within a test the store stays, which the restart
// tests rely on.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
afterEach(() => jest.useRealTimers());

const SET_COMPLETION = 'UseSetTaskCompletion_SetCompletion';

/**
 * Picks the client who owns 'Phone away', so the tests depend on the demo data having that title.
 * `findTask` searches `client.tasks` anew on each call and therefore also finds tasks that were
 * created or renamed meanwhile. For an unknown title it returns undefined despite its type.
 */
function prepare() {
  const backend = createDemoBackend();
  const client = backend.store().clients.find(({tasks}) => tasks.some(({title}) => title === 'Phone away'))!;
  const findTask = (title: string) => client.tasks.find(task => task.title === title)!;
  return {backend, client, findTask};
}

/**
 * Reads the params of whichever route is current at the time of the call, so call it once the
 * expected screen is open. The type is a plain cast and isn't checked.
 */
const params = <Params,>() => navigationRef.getCurrentRoute()!.params as Params;
/**
 * Looks the checkbox up on each call, so assertions see its state after the latest render.
 */
const box = (title: string) => screen.getByRole('checkbox', {name: title});

describe('the to-do widget', () => {
  it('completes a task once, and unchecks it if saving fails', async () => {
    const {backend, findTask} = prepare();
    await renderScreen(TodoWidget, {backend});
    expect(await screen.findByText('10:00 PM - 10:30 PM')).toBeVisible();
    // The fault is used up by one request, so the presses further down reach a working backend.
    backend.faults.add({match: SET_COMPLETION, message: 'broken', times: 1});
    await userEvent.press(box('Phone away'));
    expect(await screen.findByText('Unable to update task status')).toBeVisible();
    expect(box('Phone away')).not.toBeChecked();

    // Both presses come without an await between them, before the first can be answered. They must
    // count as one: if the second toggled the task again, it would end up open.
    fireEvent.press(box('Phone away'));
    fireEvent.press(box('Phone away'));
    await waitFor(() => expect(findTask('Phone away').completedAt).not.toBeNull());
    await waitFor(() => expect(box('Phone away')).toBeChecked());
  });

  it('opens the form to log an activity first, and can retry completing the task on its own', async () => {
    const {backend, findTask} = prepare();
    await renderScreen(TodoWidget, {backend, leadsTo: ['LogActivityScreen']});
    await screen.findByText('Easy run');
    await userEvent.press(box('Easy run'));
    expect(await screen.findByText(/LogActivityScreen {"type":"running","plannedAt":/)).toBeVisible();
    // Opening the form must not complete the task yet. That happens only when the form calls
    // `onSave`.
    expect(findTask('Easy run').completedAt).toBeNull();

    // Stands in for the form, which would call `onSave` after logging the activity.
    const {onSave} = params<{onSave: () => Promise<void>}>();
    backend.faults.add({match: SET_COMPLETION, message: 'broken', times: 1});
    // The promise has to reject so that the form learns of the failure. The same callback is then
    // called again, which must complete the task without logging the activity a second time.
    await act(() => expect(onSave()).rejects.toThrow());
    expect(screen.queryByText('Unable to update task status')).toBeNull(); // the form shows the error
    await act(onSave);
    expect(findTask('Easy run').completedAt).not.toBeNull();
    // The form closes itself.
    act(() => navigationRef.goBack());
    expect(box('Easy run')).toBeChecked();
  });

  it('logs the meal of a completed task with the selected servings', async () => {
    const {backend, client} = prepare();
    await renderScreen(TodoWidget, {backend, leadsTo: ['MealDetailsScreen']});
    await screen.findByText('Prepare lunch for tomorrow');
    await userEvent.press(box('Prepare lunch for tomorrow'));
    await userEvent.press(await screen.findByRole('button', {name: 'Confirm'}));
    await userEvent.press(await screen.findByRole('button', {name: 'Lunch'}));
    await screen.findByText(/MealDetailsScreen {/);

    const {mealId, onAddFood} = params<{mealId: string; onAddFood: (servings: number, meal: object) => void}>();
    const nutrients = {protein: 10, carbohydrate: 20, fat: 5};
    backend.faults.add({match: 'PlannerLogFoodBottomSheet_CreateEntries', message: 'broken', times: 1});
    // Acts as the meal screen on which the user picked two servings. The first attempt to create
    // the entry fails, so the retry has to send the same food again.
    await act(async () => onAddFood(2, {name: 'Planned soup', calories: 330, nutrients}));
    await press('Try again');
    await waitFor(() => expect(client.diary.some(({name}) => name === 'Planned soup')).toBe(true));
    // The nutrients are multiplied by the two servings: protein goes from 10 to 20, carbohydrate
    // from 20 to 40 and fat from 5 to 10. The calories stay 330, next to an amount of 2.
    expect(client.diary.find(({name}) => name === 'Planned soup')).toMatchObject({
      kcal: 330,
      macros: {protein: 20, carbohydrate: 40, fat: 10},
      amount: 2,
      mealType: 'lunch',
      foodSource: 'vexiaMeal',
      metadata: {mealId},
    });
  });

  it('doesn’t offer to log the meal if the user has left the screen before the response', async () => {
    const {backend, findTask} = prepare();
    await renderScreen(TodoWidget, {backend, leadsTo: ['PlannerTaskDetailScreen']});
    await screen.findByText('Prepare lunch for tomorrow');
    // The delay leaves time to open another task before the response arrives.
    backend.faults.add({match: SET_COMPLETION, delay: 300, times: 1});
    fireEvent.press(box('Prepare lunch for tomorrow'));
    await userEvent.press(screen.getByText('Easy run'));
    await screen.findByText(/PlannerTaskDetailScreen {/);
    await waitFor(() => expect(findTask('Prepare lunch for tomorrow').completedAt).not.toBeNull());
    // There is no event to await for a sheet that should not appear. The extra 300 ms match the
    // delay, so a late response would have had its effect by the time of the check.
    await act(async () => new Promise(resolve => setTimeout(resolve, 300)));
    expect(screen.queryByText('Add meal to Food diary')).toBeNull();
  });

  it.each([
    ['an error', {message: 'broken'}],
    ['a partial response', {field: 'plannerTasks'}],
  ])('keeps loaded tasks after %s, and shows a retry button if there are none', async (_, fault) => {
    const {backend} = prepare();
    // Fails only the first load, when there are no tasks to keep, so the retry button is the one
    // way on.
    backend.faults.add({match: 'TodoWidget_Tasks', ...fault, times: 1});
    await renderScreen(TodoWidget, {backend, leadsTo: ['PlannerTaskDetailScreen']});
    await userEvent.press(await screen.findByText('Try again'));
    await userEvent.press(await screen.findByText('Easy run'));
    await screen.findByText(/PlannerTaskDetailScreen {/);
    // Without `times`, this fault isn't limited to a single request. The tasks from the earlier
    // load must stay on screen when the user comes back.
    backend.faults.add({match: 'TodoWidget_Tasks', ...fault});
    await act(async () => navigationRef.goBack());
    expect(await screen.findByText('Easy run')).toBeVisible();
  });
});

describe('the task form', () => {
  // The two rows take different paths in the form: without a selected day, the default time may
  // still update, while with one it is fixed.
  it.each([
    ['today', undefined],
    ['another day', addDays(new Date(), 3)],
  ])('creates a task without a reminder for %s, once', async (_, selectedDate) => {
    const {backend, client, findTask} = prepare();
    await renderScreen(PlannerTaskCreateScreen, {backend, params: {mode: 'create', category: 'sleep', selectedDate}});
    const create = await screen.findByRole('button', {name: 'Create'});
    expect(create).toBeDisabled();
    // Two spaces make the field non-empty, but the title is trimmed before its length is checked,
    // so it still counts as empty.
    await userEvent.type(screen.getByPlaceholderText('Title'), '  ');
    expect(await screen.findByText('Title is required')).toBeVisible();
    // Typing appends, so the field now holds '  Nap'. The task is found as 'Nap' below because the
    // input is trimmed on saving.
    await userEvent.type(screen.getByPlaceholderText('Title'), 'Nap');
    await press('No reminder');
    // The task is saved, but the response is lost.
    backend.faults.add({match: 'TaskCreate', status: 0, times: 1});
    // Two presses in a row, as in a double tap, must lead to one task.
    fireEvent.press(create);
    fireEvent.press(create);
    expect(await screen.findByText('Sleep task scheduled')).toBeVisible();
    expect(findTask('Nap')).toMatchObject({category: 'sleep', durationMinutes: 15, remindAt: null, note: ''});
    // Neither the second press nor the lost response may lead to another 'Nap'.
    expect(client.tasks.filter(({title}) => title === 'Nap')).toHaveLength(1);
  });

  it('asks for confirmation before discarding input', async () => {
    const params = {mode: 'create', category: 'sleep'};
    await renderScreen(PlannerTaskCreateScreen, {params});
    // An untouched form closes without a question. It is then pushed again to repeat the step with
    // a title typed in.
    act(() => navigationRef.goBack());
    expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
    act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
    await userEvent.type(screen.getByPlaceholderText('Title'), 'Nap');
    act(() => navigationRef.goBack());
    expect(await screen.findByText('Unsaved changes')).toBeOnTheScreen();
  });

  it('shows a saved task on Today even if the user left the form before the response', async () => {
    setClock(set(new Date(), {hours: 12})); // late at night, the default time would be tomorrow
    const {backend, findTask} = prepare();
    // Uses its own stack so that the list stays mounted below the form and has to show the saved
    // task without being opened again.
    const Stack = createStack();
    await renderScreen(
      () => (
        <Stack.Navigator>
          <Stack.Screen name="Today" component={TodoWidget} />
          <Stack.Screen name="PlannerTaskCreateScreen" component={PlannerTaskCreateScreen} />
        </Stack.Navigator>
      ),
      {backend},
    );
    const open = async (params: object) => {
      // Waits until the list has loaded, so a task that appears later can't come from its first
      // load.
      await screen.findByText('Easy run');
      act(() => navigationRef.navigate('PlannerTaskCreateScreen', params as never));
    };
    const saveAndLeave = async (button: string) => {
      // Holds back the next request, whichever it is, so that the user is off the form before the
      // answer comes.
      backend.faults.add({match: '*', delay: 200, times: 1});
      await press(button);
      act(() => navigationRef.goBack());
    };
    await open({mode: 'create', category: 'sleep', title: 'Nap'});
    await saveAndLeave('Create');
    expect(await screen.findByText('Nap')).toBeVisible();

    await open({mode: 'edit', clientPlannerTaskId: findTask('Nap').id});
    await screen.findByDisplayValue('Nap');
    await userEvent.type(screen.getByLabelText('Title'), ' at noon');
    findTask('Easy run').time = '2100-03-10T12:00:00.000Z'; // changed elsewhere, so only a refetch shows it
    await saveAndLeave('Save');
    expect(await screen.findByText('Nap at noon')).toBeVisible();
    // The task was moved to the year 2100, so it drops out of today's list once that is fetched
    // again.
    await waitFor(() => expect(screen.queryByText('Easy run')).toBeNull());
  });

  it('shows "No longer available" and keeps the input if the task was deleted on another device', async () => {
    const {backend, client, findTask} = prepare();
    const params = {mode: 'edit', clientPlannerTaskId: findTask('Phone away').id};
    await renderScreen(PlannerTaskCreateScreen, {backend, params});
    fireEvent.changeText(await screen.findByLabelText('Note'), 'In the drawer');
    // Empties the list after the form has loaded its task, so the deletion only comes to light on
    // saving.
    client.tasks = [];
    await press('Save');
    expect(await screen.findByText('No longer available')).toBeVisible();
    expect(screen.getByDisplayValue('In the drawer')).toBeVisible();
  });

  it('shows an error if the recurrence excludes the selected day', async () => {
    const {backend, findTask} = prepare();
    // The date in 2100 keeps the task from being in the past, where the repeat field would be
    // hidden.
    const task = findTask('Buy resistance bands');
    // A Wednesday in the future.
    task.time = '2100-03-10T12:00:00.000Z';
    await renderScreen(PlannerTaskCreateScreen, {backend, params: {mode: 'edit', clientPlannerTaskId: task.id}});
    await press(/^Repeat/);
    await userEvent.press(await screen.findByRole('radio', {name: 'Every weekend'}));
    // The user changed only the recurrence, yet the message belongs to the time field: the repeat
    // field triggers the validation of 'time', and a Wednesday isn't on a weekend.
    expect(await screen.findByRole('button', {name: /Select a day that falls on a weekend/})).toBeVisible();
    expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
  });

  it('shows a changed reminder on the task’s screen', async () => {
    const {backend, findTask} = prepare();
    const task = findTask('Easy run');
    // Mounts both screens at once with the same params. The task screen isn't opened again, so it
    // must pick up the new reminder while it is on display.
    const Both = () => (
      <>
        <PlannerTaskDetailScreen />
        <PlannerTaskCreateScreen />
      </>
    );
    await renderScreen(Both, {backend, params: {mode: 'edit', clientPlannerTaskId: task.id}});
    expect(await screen.findByText('15 min before')).toBeVisible();
    await press('No reminder');
    await press('Save');
    await waitFor(() => expect(screen.queryByText('15 min before')).toBeNull());
    expect(task.remindAt).toBeNull();
  });

  describe('after a restart', () => {
    const title = () => screen.findByPlaceholderText('Title');
    const ListAndForm = () => (
      <>
        <TodoWidget />
        <PlannerTaskCreateScreen />
      </>
    );
    /** Opens the form again, as after a restart. */
    const open = async (backend: DemoBackend, params: object = {mode: 'create', category: 'sleep'}) => {
      // Unmounting throws away the state of the components. The backend and the key-value store
      // remain, so a value that shows up again must come from one of them.
      screen.unmount();
      await renderScreen(PlannerTaskCreateScreen, {backend, params});
      return title();
    };
    // The default params of `open` match the ones used here, so both lead to the same draft.
    const write = async (backend: DemoBackend) => {
      await renderScreen(ListAndForm, {backend, params: {mode: 'create', category: 'sleep'}});
      await screen.findByText('Easy run');
      fireEvent.changeText(await title(), 'Nap');
      fireEvent.changeText(screen.getByLabelText('Note'), 'Phone in the kitchen');
      await press('No reminder');
    };

    it('restores the draft of a new task, until it’s saved or discarded', async () => {
      const {backend, client, findTask} = prepare();
      await write(backend);
      // Another category with other details has another draft key, so the sleep task's title must
      // not appear here.
      expect(await open(backend, {mode: 'create', category: 'meal', details: {mealId: 'm'}})).toHaveDisplayValue('');
      expect(await open(backend)).toHaveDisplayValue('Nap');
      await press('Create');
      await screen.findByText('Sleep task scheduled');
      // The restored null also shows that the draft kept 'No reminder', since a fresh form would
      // start with 5 minutes.
      expect(findTask('Nap')).toMatchObject({note: 'Phone in the kitchen', remindAt: null});
      expect(client.tasks.filter(one => one.title === 'Nap')).toHaveLength(1);

      // The draft of 'Nap' ended with the save, so this text goes into an empty field. Discarding
      // must clear the new draft in turn.
      await userEvent.type(await open(backend), 'Never mind');
      act(() => navigationRef.goBack());
      await press('Discard');
      expect(await open(backend)).toHaveDisplayValue('');
    });

    // With the title unchanged, reopening the form is enough to recognise the saved task and
    // finish. With a new title, the user presses 'Create' once more, and that must change the
    // existing task.
    it.each([
      ['closes the form', 'Nap'],
      ['updates the task', 'Longer nap'],
    ])('%s if the task was already created despite an error, with the title "%s"', async (_, newTitle) => {
      // Only the hour is set, so the clock shows 12:00 to 12:59 and the default time is 12:30 or
      // 13:00, still today.
      setClock(set(new Date(), {hours: 12}));
      const {backend, client} = prepare();
      await write(backend);
      // Both the response and the check for the task fail.
      dropResponse('TaskCreate');
      backend.faults.add({match: 'TodoWidget_Tasks', message: 'broken'});
      await press('Create');
      await screen.findByText('An error occurred');
      // Counted after the failed attempt, when the backend already holds the task. The total must
      // not grow from here on.
      const count = client.tasks.length;
      expect(client.tasks.filter(one => one.title === 'Nap')).toHaveLength(1);
      fireEvent.changeText(await title(), newTitle);
      backend.faults.clear();
      // The faults are gone by now, so this form can find out what the earlier one couldn't: that
      // the task exists.
      await open(backend);
      if (newTitle !== 'Nap') await press('Create');
      await screen.findByText('Sleep task scheduled');
      await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
      expect(client.tasks).toHaveLength(count);
      expect(client.tasks.filter(one => one.title === newTitle)).toHaveLength(1);
    });

    it('closes a form that was reopened during the save, and starts the next one empty', async () => {
      const {backend, client} = prepare();
      const params = {mode: 'create', category: 'sleep'};
      await renderScreen(PlannerTaskCreateScreen, {backend, params});
      fireEvent.changeText(await title(), 'Nap');
      backend.faults.add({match: 'TaskCreate', delay: 500, times: 1});
      await press('Create');
      // The form is still saving at this point, so it closes without asking about unsaved changes.
      act(() => navigationRef.goBack());
      await waitFor(() => expect(screen.queryByPlaceholderText('Title')).toBeNull());
      act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
      expect(await title()).toHaveDisplayValue('Nap');
      // The reopened form must know about the save in progress. With an active button, the user
      // could create the task twice.
      expect(screen.getByRole('button', {name: 'Create'})).toBeDisabled();
      await screen.findByText('Sleep task scheduled');
      await waitFor(() => expect(screen.queryByPlaceholderText('Title')).toBeNull());
      expect(client.tasks.filter(one => one.title === 'Nap')).toHaveLength(1);
      expect(await open(backend, params)).toHaveDisplayValue('');
    });

    it('restores unsaved edits, except for fields that were changed on another device', async () => {
      const {backend, findTask} = prepare();
      const task = findTask('Easy run');
      const params = {mode: 'edit', clientPlannerTaskId: task.id};
      await renderScreen(PlannerTaskCreateScreen, {backend, params});
      fireEvent.changeText(await title(), 'Slow run');
      fireEvent.changeText(screen.getByLabelText('Note'), 'By the river');
      // Changes the title in the backend while the draft holds a different one. The backend's
      // title wins, but the note was changed only in the draft and is kept.
      task.title = 'Easy run, 5 km';
      expect(await open(backend, params)).toHaveDisplayValue('Easy run, 5 km');
      await press('Save');
      await waitFor(() => expect(task.note).toBe('By the river'));
      expect(task.title).toBe('Easy run, 5 km');
    });
  });
});

describe('the task screen', () => {
  // Returns what `prepare` made, so tests can add faults to the same backend that the screen uses.
  const open = async (title: string) => {
    const prepared = prepare();
    const {id} = prepared.findTask(title);
    await renderScreen(PlannerTaskDetailScreen, {
      backend: prepared.backend,
      params: {clientPlannerTaskId: id},
      leadsTo: ['LogActivityScreen', 'TrainingSessionOverviewScreen'],
    });
    return prepared;
  };

  it.each([
    ['Easy run', ['Start running', 'Log past running']],
    ['Morning yoga', ['Log past yoga']],
    ['Lower body', ['Start session']],
    ['Walk to work', ['Completed']],
    ['Phone away', ['Mark as completed']],
  ])('for "%s", shows the buttons %j', async (title, buttons) => {
    await open(title);
    await screen.findAllByText(title);
    // Collects every text that starts like one of the main buttons, so an extra button or a
    // different order fails the comparison too.
    const texts = screen.getAllByText(/^(Start|Log past|Mark as|Completed)/);
    expect(texts.map(({props}) => String(props.children))).toEqual(buttons);
  });

  it('shows no retry button if completing the task fails after the user has left, because it’s retried automatically', async () => {
    const {backend} = await open('Lower body');
    await press('Start session');
    const {onSave} = params<{onSave: () => void}>();
    // Leaves the task screen before its callback is called, so the failure is reported when that
    // screen is gone.
    act(() => navigationRef.dispatch(StackActions.popToTop()));
    backend.faults.add({match: SET_COMPLETION, message: 'broken', times: 1});
    act(onSave);
    expect(await screen.findByText('Unable to update task status')).toBeVisible();
    expect(screen.queryByText('Try again')).toBeNull();
  });

  it('shows a retry button if only the linked session failed to load', async () => {
    const {backend, findTask} = prepare();
    // Only the linked session fails, and only once. The task itself loads, but without its session
    // the screen can't offer to start it, hence the retry.
    backend.faults.add({match: 'PlannerTaskDetailScreen_Task', field: 'workoutSession', times: 1});
    await renderScreen(PlannerTaskDetailScreen, {backend, params: {clientPlannerTaskId: findTask('Lower body').id}});
    await press('Try again');
    expect(await screen.findByRole('button', {name: 'Start session'})).toBeVisible();
    expect(screen.queryByText('Try again')).toBeNull();
  });

  it('can complete a task whose session was deleted', async () => {
    const {backend, findTask} = prepare();
    const match = 'PlannerTaskDetailScreen_Task';
    // Here the code says that the session doesn't exist, so trying again would be pointless. The
    // screen offers to complete the task by hand.
    backend.faults.add({match, field: 'workoutSession', message: 'No such session', code: 'NOT_FOUND'});
    await renderScreen(PlannerTaskDetailScreen, {backend, params: {clientPlannerTaskId: findTask('Lower body').id}});
    expect(await screen.findByRole('button', {name: 'Mark as completed'})).toBeVisible();
    expect(screen.queryByText('Try again')).toBeNull();
  });

  it.each([
    ['offers “Edit” for an open task', null, 1],
    ['doesn’t offer “Edit” for a completed task', new Date().toISOString(), 0],
  ])('%s', async (_, completedAt, count) => {
    const {backend, findTask} = prepare();
    const task = findTask('Phone away');
    task.completedAt = completedAt;
    await renderScreen(PlannerTaskDetailScreen, {backend, params: {clientPlannerTaskId: task.id}});
    await press('more menu');
    // Waits for an entry that both cases have. Otherwise the count of 0 would also pass while the
    // menu is still closed.
    await screen.findByRole('button', {name: 'Duplicate'});
    expect(screen.queryAllByRole('button', {name: /^Edit/})).toHaveLength(count);
  });

  it('deletes a recurring task with all following ones, after an error and a lost response', async () => {
    const {backend, client} = await open('Phone away');
    backend.faults.add({match: 'UseDeleteTask_DeleteRecurringTask', message: 'broken', times: 1});
    // The second request succeeds, but its response is lost.
    backend.faults.add({match: 'UseDeleteTask_DeleteRecurringTask', status: 0, times: 1});
    // The first round ends in an error and the second in a deletion whose response is lost. The
    // user has to open the menu and confirm again each time.
    for (const isLast of [false, true]) {
      await press('more menu');
      await press('Delete this and all future tasks');
      await screen.findByText(/remove all of its following repeats/);
      await press('Delete');
      if (!isLast) expect(await screen.findByText('An error occurred')).toBeVisible();
    }
    await waitFor(() => expect(client.tasks.filter(({title}) => title === 'Phone away')).toEqual([]));
    // Gives a late error time to appear, since the deletion itself succeeded and must not be
    // reported as failed.
    await act(async () => new Promise(resolve => setTimeout(resolve, 300)));
    expect(screen.queryByText('An error occurred')).toBeNull();
  });

  // The task must be recognised as gone both with the plain backend and with the one wrapped in
  // `dropErrors`. `mode` is there for the form, while the other tests open the task screen without
  // it.
  it.each([
    ['the task', PlannerTaskDetailScreen, createDemoBackend()],
    ['the task', PlannerTaskDetailScreen, dropErrors(createDemoBackend())],
    ['the edited task', PlannerTaskCreateScreen, dropErrors(createDemoBackend())],
  ])('shows that %s was deleted, without a retry button', async (_, Screen, backend) => {
    await renderScreen(Screen, {backend, params: {mode: 'edit', clientPlannerTaskId: 'gone'}});
    expect(await screen.findByText('No longer available')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Try again'})).toBeNull();
    expect(screen.getByRole('button', {name: 'Go back'})).toBeVisible();
  });
});
