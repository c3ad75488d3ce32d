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
  /** `countdown` picks a duration, stored as the date's local hours and minutes. */
  mode: 'date' | 'time' | 'datetime' | 'countdown';
  minimumDate?: Date;
  maximumDate?: Date;
  /** Only for durations. */
  minuteInterval?: MinuteInterval;
  /** Called only when the user confirms the picker. */
  onConfirm: (date: Date) => void;
  title?: string;
  /** Replaces the cancel button on iOS. It also closes the picker. */
  customCancelButtonIOSProps?: CancelButtonProps;
}

/** Opens the native dialog, or a bottom sheet on platforms without one. Always render `sheet`. */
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
  // The date selected in the open sheet.
  const [sheetDate, setSheetDate] = useState<Date | null>(null);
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
    else setSheetDate(start);
  };
  if (openDateTimeDialog) return {open, sheet: null};

  const close = () => setSheetDate(null);
  const {label, onPress, ...cancelButtonProps}: CancelButtonProps = {
    label: t('common.cancel'),
    ...(IS_IOS ? customCancelButtonIOSProps : {}),
  };
  const cancel = () => {
    close();
    onPress?.();
  };
  const confirm = () => {
    if (!hasValidDate(wheel.current)) return;
    close();
    if (sheetDate) report(sheetDate);
  };
  const prompt = title ?? t(`date_picker.select_${mode}`);
  const sheet = (
    <BottomSheet
      open={sheetDate !== null}
      onClose={close}
      title={title && <BottomSheet.Title title={title} />}
      accessibilityLabel={prompt}
      button={
        <XStack gap="$12">
          <Button fill colorVariant="secondary" text={label} {...cancelButtonProps} onPress={cancel} />
          <Button fill text={t('common.confirm')} onPress={confirm} />
        </XStack>
      }
    >
      {sheetDate && isDuration && (
        <DurationPickerIOS
          value={sheetDate}
          minuteInterval={minuteInterval}
          onChange={(_, date) => setSheetDate(date)}
        />
      )}
      {sheetDate && !isDuration && (
        <View ref={wheel}>
          <DateTimeWheel
            {...picker}
            value={sheetDate}
            locale={locale}
            accessibilityLabel={prompt}
            onChange={setSheetDate}
          />
        </View>
      )}
    </BottomSheet>
  );
  return {open, sheet};
}

/** Some pickers ignore the time of the bounds, and browsers let the user type past them. */
function withinBounds(date: Date, minimumDate?: Date, maximumDate?: Date) {
  const notTooEarly = minimumDate ? max([date, minimumDate]) : date;
  return maximumDate ? min([notTooEarly, maximumDate]) : notTooEarly;
}

/** In browsers, the field may be empty or incomplete. `reportValidity` then shows what is missing. */
function hasValidDate(picker: View | null) {
  const field = IS_WEB && (picker as unknown as HTMLElement | null)?.querySelector('input');
  if (!field) return true;
  field.required = true;
  return field.reportValidity();
}
