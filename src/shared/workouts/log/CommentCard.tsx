/*
 * Renders a multiline comment field in a titled form card. The text lives with the caller: it
 * receives edits through `onChange` and must pass them back as `value` to keep them displayed.
 */
import {useMobileTranslation} from '@/i18n';
import {Input} from '@/ui';

import {FormCard} from './FormCard';

interface CommentCardProps {
  value: string;
  maxLength: number;
  onChange: (comment: string) => void;
}

export function CommentCard({value, maxLength, onChange}: CommentCardProps) {
  const {t} = useMobileTranslation();
  return (
    <FormCard title={t('workouts.ratings.enjoyment_title')}>
      <Input
        multiline
        value={value}
        onChangeText={onChange}
        placeholder={t('workouts.write_comment')}
        accessibilityLabel={t('common.comment')}
        maxInputLength={maxLength}
      />
    </FormCard>
  );
}
