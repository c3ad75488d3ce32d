/*
 * Asks for a duration with a countdown picker, in an older and a redesigned form. The picker works
 * with dates and the answer is a number of minutes, so a shared hook converts between them. Both
 * forms render nothing if the block has no number question.
 */
import {useMobileTranslation} from '@/i18n';
import {DatePicker} from '@/ui';
import {dateToDuration, durationToDate} from '@/ui/inputs/durations';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';

/**
 * Given to the picker as its default, separately from the value, so eight hours isn't taken for an
 * answer.
 */
const DEFAULT_SLEEP_DURATION = durationToDate(8, 'h');

/** The answer is stored in whole minutes. */
function useDuration({findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const question = findQuestionByType('number');
  // Without an answer this is NaN, which becomes null for the picker.
  const minutes = parseInt(getQuestionFirstValue(question && formData[question.id]) ?? '', 10);
  return {
    question,
    minutes,
    picker: {
      mode: 'countdown',
      value: Number.isNaN(minutes) ? null : durationToDate(minutes, 'min'),
      defaultValue: DEFAULT_SLEEP_DURATION,
      onChange: (time: Date) => {
        // Rounds down, so 7 hours, 30 minutes and some seconds are stored as 450.
        const wholeMinutes = Math.floor(dateToDuration(time, 'min'));
        if (question) onQuestionFormDataChanged(question.id, [String(wholeMinutes)]);
      },
    } as const,
  };
}

export function TimeBlock(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.time'});
  const {question, minutes, picker} = useDuration(props);
  if (!question) return null;
  // 450 minutes give 7 hours and 30 minutes. Both NaN and 0 give an empty text.
  const text = minutes ? t('time', {hours: Math.floor(minutes / 60), minutes: minutes % 60}) : '';
  return (
    <DatePicker
      {...picker}
      minuteInterval={15}
      formatValue={() => text}
      _input={{placeholder: t('placeholder'), width: '100%'}}
    />
  );
}

export function TimeBlock_Redesigned(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.time'});
  const {question, picker} = useDuration(props);
  return question ? <DatePicker {...picker} label={question.label ?? t('sleep_duration')} /> : null;
}
