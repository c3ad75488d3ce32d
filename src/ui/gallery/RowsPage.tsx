/*
 * Shows the row, card, upload, skeleton and tab components with sample data, one titled section
 * per component. Fixed examples are rendered directly, while the interactive ones sit inside
 * WithState. That wrapper passes the current value and its setter to a render function, so a press
 * calls the setter, the section renders again and the component receives the new value. Press
 * handlers that need no result are filled with noop.
 */
import {Badge} from '../display/Badge';
import {ScrollView} from '../layout/ScrollView';
import {Stack, XStack, YStack} from '../layout/Stack';
import {CardListItem} from '../rows/CardListItem';
import {ImageCard} from '../rows/ImageCard';
import {ListItem} from '../rows/ListItem';
import {MediaUpload} from '../rows/MediaUpload';
import {PromoCard} from '../rows/PromoCard';
import {Skeleton} from '../rows/Skeleton';
import {Tabs} from '../rows/Tabs';
import {Text} from '../text/Text';
import {noop, SAMPLE_IMAGE, WithState} from './samples';

/**
 * Starts with one very long word, so it tests both a word that may not fit a narrow row and text
 * that runs over several lines. It is used as a row title, inside the subtitle of the "fit" row
 * and as the title of the medium image card.
 */
const LONG = 'Donaudampfschifffahrtsgesellschaftskapitän with a very long title that takes more than two lines';

/**
 * Built once at module level, so the tabs get the same routes array on each render. The title
 * doubles as the key, so titles must differ. Indexes start at 0 but the page text at 1: "Month"
 * has index 1, shows "Page 2" and is the one route with hasNewContent set.
 */
const pages = ['Week', 'Month', 'Year', 'Everything'].map((title, index) => ({
  key: title,
  title,
  hasNewContent: index === 1,
  component: <Text m="$32">{`Page ${index + 1}`}</Text>,
}));

/**
 * The switch and the checkbox share one WithState value, so toggling either changes both. The
 * delete counter has its own state: the first deletion turns 0 into 1 and the row stays in place
 * with a new title.
 */
export default function RowsPage() {
  // The rows don't work out their place in the list here: isFirstItem and isLastItem are set by
  // hand, so they must move along when rows are reordered.
  return (
    <>
      <Text variant="title2">ListItem</Text>
      <Stack borderRadius="$16" borderWidth={1} borderColor="$borderPrimary">
        <ListItem
          isFirstItem
          title="Ada Lovelace"
          subtitle="Week 5 of 12"
          startComponent={<ListItem.Avatar initials="AL" />}
          endComponent={<ListItem.Icon name="ChevronRightIcon" />}
          onPress={noop}
        />
        <WithState start={false}>
          {(isOn, setIsOn) => (
            <>
              <ListItem
                title="Reminders"
                size="md"
                endComponent={<ListItem.Switch checked={isOn} onCheckedChange={setIsOn} />}
              />
              <ListItem
                title={LONG}
                endComponent={<ListItem.Checkbox checkState={isOn} onChange={() => setIsOn(!isOn)} />}
              />
            </>
          )}
        </WithState>
        <ListItem size="fit" title="A row that fits its content" subtitle={`Nothing is cut off: ${LONG}`} />
        <WithState start={0}>
          {(deleted, setDeleted) => (
            <ListItem
              title={`Swipe me to the left (${deleted} deleted)`}
              size="sm"
              onPress={noop}
              onDelete={() => setDeleted(deleted + 1)}
            />
          )}
        </WithState>
        <ListItem.Loading isLastItem endSkeleton="checkbox" />
      </Stack>

      <Text variant="title2">CardListItem</Text>
      <WithState start={true}>
        {(isEaten, setIsEaten) => (
          <CardListItem
            title="Apple"
            subtitle="80 kcal"
            checked={isEaten}
            startComponent={<CardListItem.Avatar initials="A" />}
            endComponent={<CardListItem.Checkbox checkState={isEaten} onChange={() => setIsEaten(!isEaten)} />}
          />
        )}
      </WithState>

      <Text variant="title2">ImageCard</Text>
      <ScrollView horizontal contentContainerStyle={{gap: '$12', p: '$4', ai: 'flex-start'}}>
        <ImageCard size="sm" title="Warm up" subtitle="5 min" onPress={noop} />
        <ImageCard size="md" imageSource={SAMPLE_IMAGE} title={LONG} subtitle="Lesson" onPress={noop} />
        <ImageCard
          size="lg"
          imageSource={SAMPLE_IMAGE}
          title="Legs"
          subtitle="4 sets"
          subtitleRight="45 min"
          badge="New"
        />
      </ScrollView>
      <ImageCard title="Meals for the week" subtitle="12 recipes" subtitleRight={<Badge value="Plan" />} />

      <Text variant="title2">PromoCard</Text>
      <PromoCard
        title="Train with your group"
        subtitle="Join the live session on Friday and bring a friend"
        imageSrc={SAMPLE_IMAGE}
        gradient={<PromoCard.Gradient />}
        closeButton={<PromoCard.CloseButton onPress={noop} />}
        button={<PromoCard.Button colorVariant="secondary" size="md" text="Join" onPress={noop} />}
      />

      <Text variant="title2">MediaUpload</Text>
      <MediaUpload description="Upload a photo" onPress={noop} />
      <MediaUpload imageSrc={SAMPLE_IMAGE} />

      <Text variant="title2">Skeleton</Text>
      <XStack gap="$12" alignItems="center">
        <Skeleton circular size={48} />
        <YStack flex={1} gap="$8">
          <Skeleton.Text variant="title1" width="60%" />
          <Skeleton.Text />
        </YStack>
      </XStack>

      <Text variant="title2">Tabs</Text>
      <Stack height={200}>
        <WithState start={0}>
          {(index, setIndex) => <Tabs index={index} routes={pages} onIndexChange={setIndex} />}
        </WithState>
      </Stack>
    </>
  );
}
