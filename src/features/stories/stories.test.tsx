/*
 * Tests stories from both sides against a demo backend: a client watches them, a coach deletes and
 * publishes them. The tests render a start component inside a navigator, act through visible
 * labels and check both the screen and the backend's store. Faults, dropped responses and held
 * requests simulate a failing or slow server, mainly to show that a retry neither loses nor
 * duplicates a story.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {Image} from 'expo-image';

import {navigationRef} from '@/core/navigation';
import {localFiles} from '@/platform/localFiles';
import {StackNavigator} from '@/shared/navigation';
import {createDemoBackend} from '@demo/backend';
import {dropResponse} from '@testing/dropResponse';
import {holdRequest} from '@testing/holdRequest';
import {findButton, press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {CoachStories} from './coach/CoachStories';
import {useStoriesScreens} from './screens';
import {StoriesWidget} from './widget/StoriesWidget';

// Just an empty mock, which `beforeEach` gives its behavior.
jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn()}}));
jest.mock('@/platform/videoView', () => ({VideoView: () => null}));

const Stack = StackNavigator();

/**
 * Returns a component because `useStoriesScreens` is a hook and has to run during rendering.
 */
const withNavigator = (component: typeof CoachStories) =>
  function Home() {
    const storiesScreens = useStoriesScreens({Stack});
    return (
      <Stack.Navigator>
        <Stack.Screen name="TodayScreen" component={component} />
        {storiesScreens}
      </Stack.Navigator>
    );
  };

const coach = 'coach@demo.test';
/**
 * `as const` keeps the type 'image' as a literal, which the screen's params require.
 */
const photo = {uri: 'file:///cache/photo.jpg', type: 'image', previewUrl: ''} as const;

function prepare() {
  const backend = createDemoBackend();
  // Returns the object in the store itself, so a test can change it before rendering or watch its
  // view count afterwards.
  const find = (text: string) => backend.store().stories.find(({content}) => (content as {text: string}).text === text);
  return {backend, find};
}

/** Fires the event on all mounted images. */
const fireOnImages = (event: 'load' | 'error') =>
  act(() => screen.UNSAFE_getAllByType(Image).forEach(picture => fireEvent(picture, event, {error: 'gone'})));

/**
 * Leaves time for late requests, so that an unwanted extra view would be noticed and no work runs
 * on into the next test.
 */
const waitUntilSettled = () => waitMs(200);

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Sends a real PUT request and returns its status, so the upload takes part in the publishing
  // flow instead of being skipped.
  jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}) => {
    const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: 'a photo'});
    return status;
  });
});

describe('client', () => {
  it('plays all converted stories and adds one view to each', async () => {
    const {backend, find} = prepare();
    const monday = find('Monday mindset')!;
    const lunch = find('My lunch today')!;
    // The stories may already have views, so the test compares increases rather than totals.
    const before = [monday.numberOfViews!, lunch.numberOfViews!];
    const views = () => [monday.numberOfViews! - before[0]!, lunch.numberOfViews! - before[1]!];
    await renderScreen(withNavigator(StoriesWidget), {backend});
    await press('Today');
    expect(await screen.findByText('Monday mindset')).toBeVisible();
    // Images don't load by themselves in the test, so the event is fired by hand, on those mounted
    // for later stories too.
    fireOnImages('load');
    await waitFor(() => expect(views()).toEqual([1, 0]));

    await press('Next story');
    expect(await screen.findByText('My lunch today')).toBeVisible();
    // Passes with no further load event after the switch to the second story.
    await waitFor(() => expect(views()).toEqual([1, 1]));
    // Loading an image again must not count as another view, which is why the numbers are checked
    // once more after a pause.
    fireOnImages('load');
    await waitUntilSettled();
    expect(views()).toEqual([1, 1]);
    expect(screen.queryByText('Fresh from the gym')).toBeNull();
    // The coach's tests find this button in the viewer, but a client must not get it.
    expect(screen.queryByRole('button', {name: 'Delete story'})).toBeNull();
  });

  it('sees an error for an image that fails to load, and can continue', async () => {
    const {backend, find} = prepare();
    find('Monday mindset')!.file = null;
    // Puts the story into a group named 'Lunch', so the test can open it directly by that name.
    find('My lunch today')!.category = 'Lunch';
    await renderScreen(withNavigator(StoriesWidget), {backend});
    await press('Lunch');
    await screen.findByText('My lunch today');
    fireOnImages('error');
    expect(await screen.findByText('This story couldn’t be loaded')).toBeVisible();
    // The next story belongs to 'Recipes', so this also shows that a failed image doesn't block
    // the way to another group.
    await press('Next story');
    expect(await screen.findByText('Batch cooking')).toBeVisible();
  });
});

describe('coach', () => {
  // Navigates directly, as the menu would open the device's gallery or camera. Waiting for 'New'
  // first makes sure that the navigator is ready.
  const openEditor = async (existingCategories: string[] = []) => {
    await screen.findByRole('button', {name: 'New'});
    act(() => navigationRef.navigate('CreateStoryScreen', {media: photo, existingCategories}));
    await screen.findByRole('button', {name: 'Next'});
  };

  it('deletes a story and closes the viewer, but not if deleting fails', async () => {
    const {backend, find} = prepare();
    const story = find('Batch cooking');
    await renderScreen(withNavigator(CoachStories), {backend, account: coach});
    await press('Recipes');
    await screen.findByText('Batch cooking');
    const remove = async () => {
      await press('Delete story');
      await press('Delete');
    };
    // Fails once, so the first attempt shows the error and the second reaches the backend.
    backend.faults.add({match: 'LiveSessionListScreen_ArchiveStory', message: 'broken', times: 1});
    await remove();
    expect(await screen.findByText(/An error occurred/)).toBeVisible();
    expect(screen.getByText('Batch cooking')).toBeVisible();

    // The backend archives the story but its answer is lost, and the coach must still be told that
    // it was deleted.
    dropResponse('coachStoryArchive');
    await remove();
    expect(await screen.findByText('Story deleted')).toBeVisible();
    await waitFor(() => expect(screen.queryByText('Batch cooking')).toBeNull());
    // It was the last story of its group, so the group has to disappear from the row as well.
    expect(screen.queryByRole('button', {name: 'Recipes'})).toBeNull();
    expect(backend.store().stories).not.toContain(story);
  });

  it('publishes once if "Publish" is tapped twice and the response is lost', async () => {
    const {backend} = prepare();
    const count = () => backend.store().stories.length;
    const before = count();
    await renderScreen(withNavigator(CoachStories), {backend, account: coach});
    await openEditor(['Recipes']);
    await press('Next');
    dropResponse('coachStoryCreate');
    const publish = await findButton('Publish');
    // Nothing is awaited between the presses, so the second one comes while the first is still
    // being handled.
    fireEvent.press(publish);
    fireEvent.press(publish);
    expect(await screen.findByText('Story published')).toBeVisible();
    // One more story, not two, despite the second press and the lost response.
    expect(count()).toBe(before + 1);
    // The form holds the name 'Recipes', but the checkbox is off, so the category must be null.
    expect(backend.store().stories[0]).toMatchObject({category: null, isPermanent: false, content: {text: ''}});
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Publish'})).toBeNull());
    await waitUntilSettled();
  });

  it('publishes a new story while the previous one is still uploading', async () => {
    const {backend} = prepare();
    const before = backend.store().stories.length;
    await renderScreen(withNavigator(CoachStories), {backend, account: coach});
    await openEditor();
    await press('Next');
    // Keeps the first story in the publishing state, in which going back leaves the screen instead
    // of returning to the editor.
    const release = holdRequest('coachStoryCreate');
    await press('Publish');
    act(() => navigationRef.goBack());
    expect(screen.queryByRole('button', {name: 'Publish'})).toBeNull();

    // A different uri gives the second story its own item key, so it isn't mistaken for the first.
    act(() =>
      navigationRef.navigate('CreateStoryScreen', {media: {...photo, uri: 'file:///next.jpg'}, existingCategories: []}),
    );
    await press('Next');
    // The first story finishes while the second one's settings are open. It must not close them,
    // as 'Publish' is pressed there next.
    release();
    await waitFor(() => expect(backend.store().stories).toHaveLength(before + 1));
    await press('Publish');
    await waitFor(() => expect(backend.store().stories).toHaveLength(before + 2));
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Publish'})).toBeNull());
    await waitUntilSettled();
  });

  it('publishes one story, with the latest text, after a lost response', async () => {
    const {backend} = prepare();
    const before = backend.store().stories.length;
    await renderScreen(withNavigator(CoachStories), {backend, account: coach});
    await openEditor(['Recipes', 'Workouts']);
    const write = async (text: string) => {
      // Both the area over the media and the icon button have this label, and the last match is
      // the icon button.
      await userEvent.press(screen.getAllByRole('button', {name: 'Add text'}).at(-1)!);
      fireEvent.changeText(screen.getByDisplayValue(/.*/), text);
      await userEvent.press(screen.getByRole('button', {name: 'Close'}));
    };
    await write('First');
    await press('Next');
    // Turns the highlight on. The first existing name is preselected, which explains the category
    // 'Recipes' expected below.
    await userEvent.press(await screen.findByRole('checkbox'));
    dropResponse('coachStoryCreate');
    // The list fails to load too, so the app can't find out whether the story was created and has
    // to show an error.
    backend.faults.add({match: 'LiveSessionListScreen_Stories', message: 'Overloaded', times: 1});
    await press('Publish');
    expect(await screen.findByText(/An error occurred/)).toBeVisible();

    await userEvent.press(screen.getAllByRole('button', {name: 'back'}).at(-1)!);
    // Changing the text makes the story on the server outdated, so the next attempt has to archive
    // and replace it.
    await write('Second');
    await press('Next');
    await press('Publish');
    expect(await screen.findByText('Story published')).toBeVisible();
    // Without the replacement there would be two more stories here, 'First' and 'Second'.
    expect(backend.store().stories).toHaveLength(before + 1);
    expect(backend.store().stories[0]).toMatchObject({
      category: 'Recipes',
      isPermanent: true,
      content: {text: 'Second', textTransform: {rotation: 0, scale: 1}},
    });
    await waitUntilSettled();
  });
});
