import {max, min} from 'date-fns';
import {useRef, useState} from 'react';
import {View} from 'react-native';

import {useLocale, useMobileTranslation} from '@/i18n';
import {DateTimeWheel, openDateTimeDialog} from '@/platform/dateTimePicker';
import type {MinuteInterval} from '@/platform/dateTimePicker.types';
import {IS_IOS, IS_WEB} from '@/platform/target';

import {Button, type ButtonProps} from '../buttons/Button';
import {XStack} from '../layout/Stack';
import {BottomSheet} from '../overlays/BottomSheet';
import {DurationPickerIOS} from './DurationPickerIOS';

type CancelButtonProps = Omit<ButtonProps, 'onPress'> & {label?: string; onPress?: () => void};

export interface DateTimePickerOptions {
  /** A countdown is a duration: the local hours and minutes of its date. */
  mode: 'date' | 'time' | 'datetime' | 'countdown';
  minimumDate?: Date;
  maximumDate?: Date;
  /** Of a duration: between the minutes that can be picked. */
  minuteInterval?: MinuteInterval;
  /** Called when the user confirms the picker, and only then. */
  onConfirm: (date: Date) => void;
  title?: string;
  /** A button in place of the picker's own cancel button, on iOS alone. It closes the picker too. */
  customCancelButtonIOSProps?: CancelButtonProps;
}

/** The picker for dates and times: the system's dialog, or a sheet where it has none. Draw `sheet` beside what opens it. */
export function useDateTimePicker({
  mode,
  minimumDate,
  maximumDate,
  minuteInterval,
  onConfirm,
  title,
  customCancelButtonIOSProps,
}: DateTimePickerOptions) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  // While the sheet is open: the date that it shows.
  const [pending, setPending] = useState<Date | null>(null);
  const wheel = useRef<View>(null);

  const isDuration = mode === 'countdown';
  const picker = {
    mode: isDuration ? 'time' : mode,
    minimumDate: isDuration ? undefined : minimumDate,
    maximumDate,
  } as const;
  const report = (date: Date) =>
    onConfirm(picker.mode === 'time' ? date : withinBounds(date, minimumDate, maximumDate));

  const open = (start: Date) => {
    if (openDateTimeDialog)
      openDateTimeDialog({
        ...picker,
        value: start,
        is24Hour: isDuration || undefined,
        minuteInterval,
        onConfirm: report,
      });
    else setPending(start);
  };
  if (openDateTimeDialog) return {open, sheet: null};

  const close = () => setPending(null);
  const {label, onPress, ...cancelCheck}: CancelButtonProps = {
    label: t('common.cancel'),
    ...(IS_IOS ? customCancelButtonIOSProps : {}),
  };
  const cancel = () => {
    close();
    onPress?.();
  };
  const confirm = () => {
    if (!holdsDate(wheel.current)) return;
    close();
    if (pending) report(pending);
  };
  const prompt = title ?? t(`date_picker.select_${mode}`);
  const sheet = (
    <BottomSheet
      open={pending !== null}
      onClose={close}
      title={title && <BottomSheet.Title title={title} />}
      accessibilityLabel={prompt}
      button={
        <XStack gap="$12">
          <Button fill colorVariant="secondary" text={label} {...cancelCheck} onPress={cancel} />
          <Button fill text={t('common.confirm')} onPress={confirm} />
        </XStack>
      }
    >
      {pending && isDuration && (
        <DurationPickerIOS value={pending} minuteInterval={minuteInterval} onChange={(_, date) => setPending(date)} />
      )}
      {pending && !isDuration && (
        <View ref={wheel}>
          <DateTimeWheel
            {...picker}
            value={pending}
            locale={locale}
            accessibilityLabel={prompt}
            onChange={setPending}
          />
        </View>
      )}
    </BottomSheet>
  );
  return {open, sheet};
}

/** Not every picker keeps to the time of its bounds, or to bounds that are typed over. */
function withinBounds(date: Date, minimumDate?: Date, maximumDate?: Date) {
  const notTooEarly = minimumDate ? max([date, minimumDate]) : date;
  return maximumDate ? min([notTooEarly, maximumDate]) : notTooEarly;
}

/** A browser's field can be emptied, or hold half a date. Then the browser says at the field what is missing. */
function holdsDate(picker: View | null) {
  const field = IS_WEB && (picker as unknown as HTMLElement | null)?.querySelector('input');
  if (!field) return true;
  field.required = true;
  return field.reportValidity();
}
