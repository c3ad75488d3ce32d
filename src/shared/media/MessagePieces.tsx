/*
 * Puts the building blocks of messages on one page with made-up content, so they can be tried
 * without a conversation. Each section keeps its own state and shares none with the others.
 * Callbacks that would normally act on a message only change that local state, and most results
 * appear on screen as text or a preview.
 */
import {type ReactNode, useState} from 'react';

import {DEPRECATED_REACTION_LIST, HoldItem, type HoldMenuItem, LottieReaction, REACTION_LIST} from '@/shared/hold-menu';
import {getMarkupLength, MentionSuggestions, MentionText, useMentionInput} from '@/shared/mentions';
import {Linkify} from '@/shared/text';
import {AudioPlayer, AudioRecorder} from '@/shared/voice';
import {Button, Input, Text, XStack, YStack} from '@/ui';

import {AttachmentsPreview, type AttachmentSource} from './AttachmentsPreview';
import {FileChip} from './FileChip';
import {VideoRecorder} from './VideoRecorder';

const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <YStack gap="$12">
    <Text variant="title2">{title}</Text>
    {children}
  </YStack>
);

/** What messages, posts and comments are made of. */
export const MessagePieces = () => (
  <>
    <HoldMenus />
    <Voice />
    <Attachments />
    <Mentions />
  </>
);

/**
 * The trailing space separates the sentences when the text is repeated.
 */
const words = 'Warm up well, and keep your back straight. ';

function HoldMenus() {
  // Receives the chosen menu item, a tap on the first bubble or the reaction, so the line at the
  // top shows whichever came last.
  const [chosen, setChosen] = useState('nothing');
  const items: HoldMenuItem[] = [
    {text: 'Copy', icon: 'content-copy', onPress: () => setChosen('Copy')},
    {text: 'Mark as unread', icon: 'email-mark-as-unread', onPress: () => setChosen('Unread'), withSeparator: true},
    {text: 'Delete', icon: 'delete-outline', isDestructive: true, onPress: () => setChosen('Delete')},
  ];
  // `as const` keeps the literal types. Without it the values would widen to string and no longer
  // match the style props.
  const bubble = {padding: '$12', borderRadius: '$12'} as const;
  const left = {alignSelf: 'flex-start', maxWidth: '80%'} as const;
  const right = {alignSelf: 'flex-end', maxWidth: '80%'} as const;
  // The three bubbles cover different cases: a short one with the full menu and reactions, one
  // with a single item and no reaction handler, and one with 40 * 43 = 1720 characters. Below them
  // the emoji serves as the React key, so the reaction lists must not overlap.
  return (
    <Section title="Hold menu">
      <Text testID="CHOSEN">{`Chosen: ${chosen}`}</Text>
      <HoldItem items={items} onReaction={setChosen} containerStyles={left}>
        <YStack {...bubble} backgroundColor="$surfaceTertiary" onPress={() => setChosen('Tap')}>
          <Text>Hold me to react</Text>
        </YStack>
      </HoldItem>
      <HoldItem items={items.slice(0, 1)} containerStyles={right}>
        <YStack {...bubble} backgroundColor="$chatBubbleBackground">
          <Text>{words.repeat(3)}</Text>
        </YStack>
      </HoldItem>
      <HoldItem items={items} onReaction={setChosen} containerStyles={left}>
        <YStack {...bubble} backgroundColor="$surfaceTertiary">
          <Text>{words.repeat(40)}</Text>
        </YStack>
      </HoldItem>
      <XStack gap="$16" flexWrap="wrap">
        {[...REACTION_LIST, ...DEPRECATED_REACTION_LIST, '🦊'].map(emoji => (
          <LottieReaction key={emoji} emoji={emoji} animationMode="none" size={64} />
        ))}
      </XStack>
    </Section>
  );
}

function Voice() {
  // Undefined until a recording is finished, and replaced by the next one. The second player
  // points at a missing file to show how a failure looks.
  const [sent, setSent] = useState<string>();
  return (
    <Section title="Voice memo">
      <AudioRecorder onFinishRecording={setSent} containerProps={{borderRadius: '$16'}} />
      {sent && <AudioPlayer source={{uri: sent}} backgroundColor="white" />}
      <AudioPlayer source={{uri: '/files/missing'}} backgroundColor="white" />
    </Section>
  );
}

function Attachments() {
  // The "Send it" button only toggles this flag to show the uploading look. Nothing is sent, and a
  // second press switches it off.
  const [isUploading, setIsUploading] = useState(false);
  // The recorder is mounted only while this is true. Finishing a recording replaces the whole
  // attachment list with that one video, and closing is left to the separate `onClose`.
  const [isRecorderOpen, setIsRecorderOpen] = useState(false);
  // Starts with one image and one video so that both kinds are visible. Removal compares object
  // identity, so entries with equal content are still told apart.
  const [sources, setSources] = useState<AttachmentSource[]>([
    {type: 'image', previewUrl: '/favicon.ico'},
    {type: 'video', previewUrl: '', videoCodec: 'avc1.4d400d'},
  ]);
  return (
    <Section title="Attachments">
      <AttachmentsPreview
        sources={sources}
        uploading={isUploading}
        onRemove={removed => setSources(sources.filter(source => source !== removed))}
      />
      <XStack gap="$12">
        <Button fill text="Send it" colorVariant="secondary" onPress={() => setIsUploading(!isUploading)} />
        <Button fill text="Video message" colorVariant="secondary" onPress={() => setIsRecorderOpen(true)} />
      </XStack>
      <FileChip title="Training plan for the summer, with a very long name.pdf" uri="https://vexia.example/plan.pdf" />
      {isRecorderOpen && (
        <VideoRecorder
          onFinishRecording={previewUrl => setSources([{type: 'video', previewUrl}])}
          onClose={() => setIsRecorderOpen(false)}
        />
      )}
    </Section>
  );
}

/**
 * The ids follow the position, so the first entry is `account-0`, which the starting text in
 * Mentions refers to. Reordering the names would break that link. One name contains square
 * brackets, which the mention markup also uses as delimiters.
 */
const people = ['Anna Berg', 'Tom [PT]', 'Benjamin', 'Bella', 'Bo', 'Britta', 'Bert'].map((name, index) => ({
  id: `account-${index}`,
  name,
}));

function Mentions() {
  // Holds the markup, in which a mention is written as `@[name](id)`, and not the text as a reader
  // sees it.
  const [value, onChange] = useState('Well done, @[Anna Berg](account-0)! See www.vexia.com');
  // An undefined keyword hides the suggestions. An empty one still shows them, with the full list
  // of people.
  const {keyword, selectMention, inputProps} = useMentionInput({value, onChange});
  // Matches anywhere in the name and ignores case: "ber" finds two people, one by surname and one
  // by first name, and "be" finds four.
  const matching = people.filter(({name}) => name.toLowerCase().includes(keyword?.toLowerCase() ?? ''));
  // Pressing a mention replaces the whole text with its id, which makes the press visible in the
  // markup line. The 1000 is only part of the displayed counter.
  return (
    <Section title="Mentions">
      <Input {...inputProps} label="Post" multiline />
      {keyword !== undefined && (
        <MentionSuggestions people={matching} onSelect={selectMention} renderPerson={({name}) => <Text>{name}</Text>} />
      )}
      <Text testID="MARKUP">{value}</Text>
      <Text>{`${getMarkupLength(value)} / 1000`}</Text>
      <MentionText value={value} onMentionPress={({id}) => onChange(id)} />
      <Text>
        <Linkify>Ask anna@vexia.com or see https://vexia.example/a-long-address.</Linkify>
      </Text>
    </Section>
  );
}
