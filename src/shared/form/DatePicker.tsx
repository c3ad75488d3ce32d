import {clamp} from 'date-fns';
import {useState} from 'react';
import {View} from 'react-native';

import {useLocale, useMobileTranslation} from '@/i18n';
import {DateTimeWheel, openDateTimeDialog} from '@/platform/dateTimePicker';
import type {PickerMode} from '@/platform/dateTimePicker.types';
import {useFormatDate} from '@/shared/formatting';
import {Button, Stack, XStack} from '@/ui';
import {LegacyInput, MaterialCommunityIcon} from '@/ui/legacy';
import type {LegacyInputProps} from '@/ui/legacy/LegacyInput';
import {BottomSheet} from '@/ui/overlays/BottomSheet';

import {useFormElement} from './FormElementControl';

export interface DatePickerProps {
  date?: Date | null;
  mode?: PickerMode;
  /** Called when the user confirms a date. */
  onChangeDate?: (date: Date) => void;
  formatDate?: (date: Date) => string;
  isDisabled?: boolean;
  minimumDate?: Date;
  maximumDate?: Date;
  _input?: Partial<LegacyInputProps>;
}

/** A field that shows a date or a time and opens a picker for it. */
export function DatePicker({
  date,
  mode = 'date',
  onChangeDate,
  formatDate,
  isDisabled = false,
  _input,
  ...limits
}: DatePickerProps) {
  const format = useFormatDate({format: mode});
  const {isInvalid} = useFormElement();
  // While the sheet is open: the date that it shows.
  const [pending, setPending] = useState<Date | null>(null);
  const text = date ? (formatDate ?? format.formatDate)(date) : '';

  // Not every picker keeps to its limits: a browser's can be typed over.
  const confirm = (chosen: Date) =>
    onChangeDate?.(clamp(chosen, {start: limits.minimumDate ?? chosen, end: limits.maximumDate ?? chosen}));
  const open = () => {
    const value = date ?? new Date();
    if (openDateTimeDialog) openDateTimeDialog({...limits, mode, value, onConfirm: confirm});
    else setPending(value);
  };
  return (
    <>
      <Stack
        accessible
        accessibilityRole="button"
        accessibilityLabel="Press to change date"
        accessibilityValue={{text}}
        accessibilityState={{disabled: isDisabled}}
        disabled={isDisabled}
        onPress={open}
      >
        <View pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
          <LegacyInput
            value={text}
            editable={false}
            tabIndex={-1}
            isDisabled={isDisabled}
            isInvalid={isInvalid}
            endElement={<MaterialCommunityIcon name="calendar-blank" size="lg" mr="$8" />}
            {..._input}
          />
        </View>
      </Stack>
      {!openDateTimeDialog && (
        <PickerSheet {...limits} mode={mode} value={pending} onChange={setPending} onConfirm={confirm} />
      )}
    </>
  );
}

interface PickerSheetProps {
  mode: PickerMode;
  value: Date | null;
  minimumDate?: Date;
  maximumDate?: Date;
  onChange: (date: Date | null) => void;
  onConfirm: (date: Date) => void;
}

/** The picker where the system has no dialog of its own. */
function PickerSheet({value, onChange, onConfirm, ...picker}: PickerSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const locale = useLocale();
  const close = () => onChange(null);
  const confirm = () => {
    if (value) onConfirm(value);
    close();
  };
  return (
    <BottomSheet
      open={value !== null}
      onClose={close}
      button={
        <XStack gap="$12">
          <Button fill colorVariant="secondary" text={t('cancel')} onPress={close} />
          <Button fill text={t('confirm')} onPress={confirm} />
        </XStack>
      }
    >
      {value && <DateTimeWheel {...picker} value={value} locale={locale} onChange={onChange} />}
    </BottomSheet>
  );
}
