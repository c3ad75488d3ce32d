import {useState} from 'react';
import {ScrollView} from 'react-native';

import {Badge} from '../display/Badge';
import {Stack, XStack, YStack} from '../layout/Stack';
import {CardListItem} from '../rows/CardListItem';
import {ImageCard} from '../rows/ImageCard';
import {ListItem} from '../rows/ListItem';
import {MediaUpload} from '../rows/MediaUpload';
import {PromoCard} from '../rows/PromoCard';
import {Skeleton} from '../rows/Skeleton';
import {Tabs} from '../rows/Tabs';
import {Text} from '../text/Text';

/** A picture without a server: a drawing as an address. */
const PICTURE = `data:image/svg+xml;utf8,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 36" preserveAspectRatio="xMidYMid slice"><path fill="#9bcbfa" d="M0 0h64v36H0z"/><circle cx="50" cy="9" r="4" fill="#fef1cb"/><path fill="#459551" d="m0 36 20-22 14 14 8-7 22 15z"/></svg>',
)}`;

const press = () => undefined;

export default function RowsPage() {
  return (
    <>
      <Text variant="title2">ListItem</Text>
      <Rows />
      <Text variant="title2">CardListItem</Text>
      <Meals />
      <Text variant="title2">ImageCard</Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{gap: 12, padding: 4, alignItems: 'flex-start'}}
      >
        <ImageCard size="sm" title="Warm up" subtitle="5 min" onPress={press} />
        <ImageCard
          size="md"
          imageSource={PICTURE}
          title="How to sleep well on a long journey"
          subtitle="Lesson"
          onPress={press}
        />
        <ImageCard
          size="lg"
          imageSource={PICTURE}
          title="Upper body"
          subtitle="4 exercises"
          subtitleRight="45 min"
          badge="New"
        />
      </ScrollView>
      <ImageCard
        title="Meals for the week"
        subtitle="12 recipes, most of them quick"
        subtitleRight={<Badge value="Plan" />}
      />
      <Text variant="title2">PromoCard</Text>
      <PromoCard
        title="Train with your group"
        subtitle="Join the live session on Friday and bring a friend"
        imageSrc={PICTURE}
        gradient={<PromoCard.Gradient />}
        closeButton={<PromoCard.CloseButton onPress={press} />}
        button={
          <XStack>
            <PromoCard.Button colorVariant="secondary" size="md" text="Join" onPress={press} />
          </XStack>
        }
      />
      <Text variant="title2">MediaUpload</Text>
      <MediaUpload description="Upload a photo" onPress={press} />
      <MediaUpload imageSrc={PICTURE} />
      <Text variant="title2">Skeleton</Text>
      <XStack gap="$12" alignItems="center">
        <Skeleton circular size={48} />
        <YStack flex={1} gap="$8">
          <Skeleton.Text variant="title1" width="60%" />
          <Skeleton.Text />
        </YStack>
      </XStack>
      <Text variant="title2">Tabs</Text>
      <Pages />
    </>
  );
}

function Rows() {
  const [isOn, setIsOn] = useState(false);
  const [isDone, setIsDone] = useState(false);
  const [deleted, setDeleted] = useState(0);
  return (
    <Stack borderRadius="$16" borderWidth={1} borderColor="$borderPrimary">
      <ListItem
        isFirstItem
        title="Ada Lovelace"
        subtitle="Week 5 of 12"
        startComponent={<ListItem.Avatar initials="AL" />}
        endComponent={<ListItem.Icon name="ChevronRightIcon" />}
        onPress={press}
      />
      <ListItem
        title="Reminders"
        size="md"
        endComponent={<ListItem.Switch checked={isOn} onCheckedChange={setIsOn} />}
      />
      <ListItem
        title="Donaudampfschifffahrtsgesellschaftskapitän with a very long title that takes more than two lines"
        endComponent={<ListItem.Checkbox checkState={isDone} onChange={() => setIsDone(!isDone)} />}
      />
      <ListItem
        size="fit"
        title="A row that fits its content"
        subtitle="Its subtitle may take as many lines as it needs, so that nothing that the coach has written is cut off."
      />
      <ListItem
        title={`Swipe me to the left (${deleted} deleted)`}
        size="sm"
        onPress={press}
        onDelete={() => setDeleted(deleted + 1)}
      />
      <ListItem.Loading />
      <ListItem.Loading isLastItem startSkeleton="none" endSkeleton="checkbox" />
    </Stack>
  );
}

function Meals() {
  const [isEaten, setIsEaten] = useState(true);
  return (
    <>
      <CardListItem
        title="Oatmeal"
        subtitle="320 kcal"
        startComponent={<CardListItem.Avatar initials="O" />}
        onPress={press}
      />
      <CardListItem
        title="Apple"
        subtitle="80 kcal"
        checked={isEaten}
        endComponent={<CardListItem.Checkbox checkState={isEaten} onChange={() => setIsEaten(!isEaten)} />}
      />
    </>
  );
}

function Pages() {
  const [index, setIndex] = useState(0);
  const routes = ['Week', 'Month', 'Year', 'Everything'].map((title, position) => ({
    key: title,
    title,
    hasNewContent: position === 1,
    component: (
      <Stack flex={1} alignItems="center" justifyContent="center" backgroundColor="$surfaceTertiary">
        <Text>{`Page ${position + 1}`}</Text>
      </Stack>
    ),
  }));
  return (
    <Stack height={200}>
      <Tabs index={index} routes={routes} onIndexChange={setIndex} />
    </Stack>
  );
}
