/*
 * Renders a question page: the coach's avatar, the title, an optional description and the input
 * that fits the block's type. The inputs keep no answers of their own. They read the value with
 * `findAnswer` and write it with `changeAnswer` through the parent's `setFormData`, so the parent
 * can save and submit it. Types other than rating and multi-line text get no input.
 */
import type {Dispatch, SetStateAction} from 'react';
import {StyleSheet} from 'react-native';

import {FormBlockType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Avatar, FieldLock, Input, Rating, Text, YStack} from '@/ui';
import {lightImpact} from '@/ui/controls/lightImpact';

import {changeAnswer, type FeedbackAnswers, type FeedbackBlock, findAnswer, getTextLimit} from './feedbackForm';

/**
 * Shared by both inputs, so the page can pass its remaining props on to either.
 */
interface AnswerProps {
  block: FeedbackBlock;
  formData: FeedbackAnswers;
  setFormData: Dispatch<SetStateAction<FeedbackAnswers>>;
}

interface FeedbackScreenBlockRequestBodyProps extends AnswerProps {
  coachName: string;
  coachAvatar?: string | null;
  /**
   * Set from the moment of submitting, so the answers on screen stay those that are sent.
   */
  isLocked: boolean;
}

export function FeedbackScreenBlockRequestBody({
  coachName,
  coachAvatar,
  isLocked,
  ...answer
}: FeedbackScreenBlockRequestBodyProps) {
  const {title, description, type} = answer.block;
  return (
    <KeyboardAvoidingScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
      <Avatar size="xl" src={coachAvatar} initials={coachName} />
      <YStack gap="$8">
        <Text variant="title1" accessibilityRole="header">
          {title}
        </Text>
        {Boolean(description) && <Text color="$textSecondary">{description}</Text>}
      </YStack>
      <FieldLock isLocked={isLocked}>
        {type === FormBlockType.Rating && <FeedbackScreenBlockStarRating {...answer} />}
        {type === FormBlockType.MultiLineText && <FeedbackScreenBlockMultiLineText {...answer} />}
      </FieldLock>
    </KeyboardAvoidingScrollView>
  );
}

function FeedbackScreenBlockStarRating({block, formData, setFormData}: AnswerProps) {
  const question = block.questions?.[0];
  // Stars are stored as text, as the answers hold only strings: 4 becomes '4', and `Number` turns
  // it back for the rating. The updater function works on the latest answers rather than those of
  // this render.
  const rate = (stars: number) => {
    if (!question) return;
    lightImpact();
    setFormData(answers => changeAnswer(answers, question.id, String(stars)));
  };
  return (
    <Rating
      type="star"
      value={Number(findAnswer(formData, question?.id))}
      onChange={rate}
      accessibilityLabel={block.title ?? undefined}
    />
  );
}

function FeedbackScreenBlockMultiLineText({block, formData, setFormData}: AnswerProps) {
  const {t} = useMobileTranslation({keyPrefix: 'feedback'});
  const question = block.questions?.[0];
  // Without a question, typing changes nothing and no limit is passed.
  return (
    <Input
      multiline
      value={findAnswer(formData, question?.id)}
      onChangeText={text => question && setFormData(answers => changeAnswer(answers, question.id, text))}
      placeholder={t('type_your_answer')}
      accessibilityLabel={block.title ?? undefined}
      maxInputLength={question && getTextLimit(question)}
    />
  );
}

const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 120, gap: 24},
});
