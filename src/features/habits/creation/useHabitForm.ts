/*
 * Keeps the answers of the habit form in a validated form plus separate state for custom texts.
 * Callers should read `behaviour` and `trigger` from the result instead of from `methods`, whose
 * values may be the marker of the custom row.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useMemo, useState} from 'react';
import {useForm, useWatch} from 'react-hook-form';
import {z} from 'zod';

import {TinyHabitCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Select} from '@/ui';

import {getHabitTextsSchema} from '../habitTexts';

export type HabitText = 'behaviour' | 'trigger';

const noTexts: Record<HabitText, string> = {behaviour: '', trigger: ''};

/** Custom texts are stored outside the form, whose values are only the selected options. */
export function useHabitForm() {
  const {t} = useMobileTranslation();
  // Lets the category be missing, so code that submits the form has to check it.
  const schema = useMemo(() => getHabitTextsSchema(t).extend({category: z.enum(TinyHabitCategory).optional()}), [t]);
  const methods = useForm({
    resolver: zodResolver(schema),
    mode: 'onChange',
    defaultValues: {...noTexts, category: undefined},
  });
  const [customTexts, setCustomTexts] = useState(noTexts);

  const [category, behaviour, trigger] = useWatch({
    control: methods.control,
    name: ['category', 'behaviour', 'trigger'],
  });
  // With the custom row selected and "After lunch" typed, this gives "After lunch". A suggested
  // text comes back unchanged.
  const resolveText = (field: HabitText, value: string) =>
    value === Select.FreeTextItem.FreeTextValue ? customTexts[field] : value;

  return {
    methods,
    category,
    /** The actual texts, custom or suggested. */
    behaviour: resolveText('behaviour', behaviour),
    trigger: resolveText('trigger', trigger),
    customTexts,
    // Copies the latest state, so the other field's text is kept.
    setCustomText: (field: HabitText, text: string) => setCustomTexts(texts => ({...texts, [field]: text})),
  };
}
