/*
 * Lays out the reminder card from texts and a callback supplied by its parent; it has no state or
 * queries.
 */
import {WidgetBox} from '@/shared/screen';
import {Avatar, Button, Stack, Text, YStack} from '@/ui';

interface FeedbackWidgetReminderCardProps {
  title: string;
  description: string;
  buttonText: string;
  /** Initials, shown if there is no `coachAvatar`. */
  coachName: string;
  coachAvatar?: string | null;
  onPressButton: () => void;
}

/**
 * The negative margin pulls the box up behind the avatar, and `zIndex` keeps the avatar in front.
 * The title's top margin makes room for the overlap, so change these together.
 */
export const FeedbackWidgetReminderCard = ({
  title,
  description,
  buttonText,
  coachName,
  coachAvatar,
  onPressButton,
}: FeedbackWidgetReminderCardProps) => (
  <YStack mx="$16">
    <Stack ai="center" zIndex={1}>
      <Avatar size="lg" src={coachAvatar} initials={coachName} />
    </Stack>
    <WidgetBox mt={-24}>
      <Text variant="title2" ta="center" mt="$20" accessibilityRole="header">
        {title}
      </Text>
      <Text ta="center" mt="$8" mb="$12">
        {description}
      </Text>
      <Button colorVariant="secondary" size="md" text={buttonText} onPress={onPressButton} />
    </WidgetBox>
  </YStack>
);
