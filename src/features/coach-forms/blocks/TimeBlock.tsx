import {useMobileTranslation} from '@/i18n';
import {DatePicker} from '@/ui';
import {dateToDuration, durationToDate} from '@/ui/inputs/durations';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';

/** Where the picker starts without an answer. */
const USUAL_SLEEP = durationToDate(8, 'h');

/** The duration that the block asks for, which is stored in whole minutes. */
function useDuration({findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const question = findQuestionByType('number');
  const minutes = parseInt(getQuestionFirstValue(question && formData[question.id]) ?? '', 10);
  return {
    question,
    minutes,
    picker: {
      mode: 'countdown',
      value: Number.isNaN(minutes) ? null : durationToDate(minutes, 'min'),
      defaultValue: USUAL_SLEEP,
      onChange: (time: Date) => {
        const whole = Math.floor(dateToDuration(time, 'min'));
        if (question) onQuestionFormDataChanged(question.id, [String(whole)]);
      },
    } as const,
  };
}

/** How long the client sleeps, in the onboarding questionnaire. */
export function TimeBlock(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.time'});
  const {question, minutes, picker} = useDuration(props);
  if (!question) return null;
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

/** How long the client sleeps. */
export function TimeBlock_Redesigned(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.time'});
  const {question, picker} = useDuration(props);
  return question ? <DatePicker {...picker} label={question.label ?? t('sleep_duration')} /> : null;
}
