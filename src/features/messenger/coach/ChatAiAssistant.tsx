/*
 * Shows the coach an AI suggestion for a client in a collapsible panel, where it can be copied,
 * rated, regenerated or dismissed. The query delivers the suggestion, the action hook changes it,
 * and the parent receives a copied text for its message field. An option with a digest is only for
 * reading, so it has no message card and no copy button. Each step the coach takes in the panel
 * itself is tracked along with the suggestion.
 */
import {useQuery} from '@apollo/client/react';
import {useEffect, useState} from 'react';
import {useWindowDimensions} from 'react-native';
import Animated, {FadeInDown} from 'react-native-reanimated';

import {ChatAiAssistant_SuggestionsDocument} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {ChatAiSuggestionCategory, ChatAiSuggestionRating} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {ActionSheet, Card, Icon, IconButton, ignoreDoublePress, ScrollView, Skeleton, Text, XStack, YStack} from '@/ui';

import type {ChatAISuggestion} from '../model/draft';
import {Expandable} from './Expandable';
import {useSuggestionActions, useTrackSuggestion} from './useSuggestionActions';

export interface ChatAiAssistantProps {
  profileId: string;
  /** Called when the coach copies a suggestion into the message field. */
  onUserMessage: (copied: {message: string; suggestion: ChatAISuggestion}) => void;
}

export function ChatAiAssistant({profileId, onUserMessage}: ChatAiAssistantProps) {
  const {data} = useQuery(ChatAiAssistant_SuggestionsDocument, {variables: {profileId}});
  const suggestion = data?.profile?.chatAISuggestions?.[0];
  // The panel is mounted only if there is a first option. The components below rely on this when
  // they read `options![0]!` without a check.
  if (!suggestion?.options?.[0]) return null;
  return <SuggestionPanel profileId={profileId} suggestion={suggestion} onUserMessage={onUserMessage} />;
}

interface SuggestionPanelProps extends ChatAiAssistantProps {
  suggestion: ChatAISuggestion;
}

function SuggestionPanel({profileId, suggestion, onUserMessage}: SuggestionPanelProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'ai_assistant'});
  const track = useTrackSuggestion();
  const {rate, regenerate, regenerating, dismiss} = useSuggestionActions(profileId);
  const [isExpanded, setIsExpanded] = useState(false);
  // A single running regeneration blocks the thumbs and the copy button and hides the old text.
  const isRegenerating = regenerating.length > 0;
  const {digest, message} = suggestion.options![0]!;

  // The suggestion is compared by identity. Apollo returns the same object while the cached data
  // is unchanged, so expanding the panel does not track it again.
  useEffect(() => {
    track('SuggestionDisplayed', suggestion);
    // oxlint-disable-next-line react/exhaustive-deps -- once per suggestion and per change of it
  }, [suggestion]);

  const toggle = () => {
    setIsExpanded(!isExpanded);
    // `isExpanded` still holds the value from before the press, so true means that the panel is
    // now closing.
    track(isExpanded ? 'SuggestionMinimised' : 'SuggestionExpanded', suggestion);
  };
  // Regenerating is offered here at any time; the button beside the thumbs appears only after a
  // thumbs down.
  const openMenu = () =>
    ActionSheet.show({
      actions: [
        {label: t('regenerate'), onPress: () => regenerate(suggestion)},
        {label: t('dismiss'), destructive: true, onPress: () => dismiss(suggestion)},
      ],
    });
  // Hands over the suggestion along with the text, so the parent knows where the message came
  // from. A missing or empty message leaves the panel as it is and tracks nothing.
  const copy = () => {
    if (!message) return;
    onUserMessage({message, suggestion});
    // Make room for the message field.
    setIsExpanded(false);
    // Closing the panel moves the layout, so a second tap could hit whatever has taken the
    // button's place.
    ignoreDoublePress();
    track('SuggestionCopied', suggestion);
  };
  return (
    <Animated.View entering={FadeInDown.duration(700)}>
      <YStack bg="$surfaceTertiary" overflow="hidden">
        <XStack ai="center" pr="$8">
          <XStack
            f={1}
            ai="center"
            gap="$8"
            py="$8"
            pl="$16"
            accessibilityRole="button"
            aria-expanded={isExpanded}
            onPress={toggle}
          >
            <Icon name="AIIcon" />
            <Text variant="subtitle1Bold" f={1} numberOfLines={2}>
              {t(getTitleKey(suggestion.category, digest !== null))}
            </Text>
            <Icon name={isExpanded ? 'ChevronDownIcon' : 'ChevronUpIcon'} size="$20" />
          </XStack>
          <IconButton icon="MoreIcon" size="sm" aria-label={t('more')} onPress={openMenu} />
        </XStack>
        <Expandable isExpanded={isExpanded}>
          <SuggestionText suggestion={suggestion} isRegenerating={isRegenerating} />
          <XStack ai="center" jc="space-between" px="$8" pb="$8">
            <XStack ai="center">
              <Thumbs suggestion={suggestion} isDisabled={isRegenerating} onRate={rate} />
              {suggestion.rating === ChatAiSuggestionRating.ThumbsDown && !isRegenerating && (
                <IconButton
                  icon="RotateIcon"
                  size="sm"
                  aria-label={t('regenerate')}
                  onPress={() => regenerate(suggestion)}
                />
              )}
            </XStack>
            {digest === null && (
              <IconButton icon="CopyIcon" size="sm" aria-label={t('copy')} disabled={isRegenerating} onPress={copy} />
            )}
          </XStack>
        </Expandable>
      </YStack>
    </Animated.View>
  );
}

/**
 * The Record type demands an entry for each category, so a category added to the schema fails the
 * type check until it has a title.
 */
const titles: Record<ChatAiSuggestionCategory, string> = {
  [ChatAiSuggestionCategory.CheckIn]: 'titles.check_in',
  [ChatAiSuggestionCategory.Inactive]: 'titles.inactive',
  [ChatAiSuggestionCategory.SmartSuggestion]: 'titles.smart',
  [ChatAiSuggestionCategory.ChatQuestion]: 'titles.question',
};

/** Returns a key below `ai_assistant`. */
function getTitleKey(category: ChatAiSuggestionCategory | null, isDigest: boolean) {
  if (isDigest) return 'titles.digest';
  // Covers both a null category and a value that this build doesn't know yet, for which the lookup
  // gives undefined.
  return (category && titles[category]) ?? 'titles.other';
}

/** Scrolls if long, so that the message field stays visible. */
function SuggestionText({suggestion, isRegenerating}: {suggestion: ChatAISuggestion; isRegenerating: boolean}) {
  // The limit follows the window, also after a rotation: a height of 900 allows 300 for the text,
  // the rest scrolls.
  const {height} = useWindowDimensions();
  const {digest, summary, message} = suggestion.options![0]!;
  // The placeholder replaces the old text, so that the coach doesn't read or select something that
  // is about to change.
  if (isRegenerating) return <Skeleton height={180} mx="$16" borderRadius="$12" />;
  return (
    <ScrollView maxHeight={height / 3} flexGrow={0} contentContainerStyle={{px: '$16', pb: '$4', gap: '$8'}}>
      <Text>{digest ?? summary}</Text>
      {digest === null && (
        <Card p="$12">
          <Text selectable>{message}</Text>
        </Card>
      )}
    </ScrollView>
  );
}

interface ThumbsProps {
  suggestion: ChatAISuggestion;
  isDisabled: boolean;
  onRate: (suggestion: ChatAISuggestion, rating: ChatAiSuggestionRating) => void;
}

/**
 * `as const` keeps the icon names and labels as literal types. The order here is the order on
 * screen.
 */
const thumbs = [
  {rating: ChatAiSuggestionRating.ThumbsUp, icon: 'ThumbsUpIcon', label: 'thumbs_up'},
  {rating: ChatAiSuggestionRating.ThumbsDown, icon: 'ThumbsDownIcon', label: 'thumbs_down'},
] as const;

function Thumbs({suggestion, isDisabled, onRate}: ThumbsProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'ai_assistant'});
  return thumbs.map(({rating, icon, label}) => {
    // While a new text is being generated neither thumb is filled, because the stored rating
    // belongs to the old one.
    const isSelected = suggestion.rating === rating && !isDisabled;
    return (
      <XStack
        key={rating}
        p="$8"
        accessibilityRole="button"
        aria-label={t(label)}
        aria-selected={isSelected}
        disabled={isDisabled}
        pressStyle={{transform: [{scale: 1.1}]}}
        onPress={() => onRate(suggestion, rating)}
      >
        <Icon name={icon} variant={isSelected ? 'filled' : 'outlined'} />
      </XStack>
    );
  });
}
