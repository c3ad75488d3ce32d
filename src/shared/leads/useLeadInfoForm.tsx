/*
 * Builds the lead form and hands its state and its rendered fields to the caller separately, so
 * the caller decides where the fields and the submit button go. The translated schema validates
 * the values through the resolver, and the same form methods connect the rendered inputs to that
 * state.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useMemo} from 'react';
import {type Resolver, useForm} from 'react-hook-form';

import {locales, useMobileTranslation} from '@/i18n';
import {Form, YStack} from '@/ui';

import {createLeadInfoSchema, type LeadInfo, type LeadInfoValues} from './leadInfo';

/**
 * The messages are baked into the schema, so it is rebuilt when `t` changes and reused otherwise.
 */
function useSchema() {
  const {t} = useMobileTranslation();
  return useMemo(() => createLeadInfoSchema(t), [t]);
}

/** `formToRender` contains the fields for a lead's name and contact details. Submit them with `formMethods.handleSubmit`. */
export function useLeadInfoForm(defaultValues: LeadInfoValues, supportedLocales: readonly string[] | null | undefined) {
  const {t} = useMobileTranslation();
  const schema = useSchema();
  // The cast bridges two types: the form may hold a null or unsupported locale, while the schema's
  // input accepts only supported ones. With `onTouched`, a field is first validated on blur and
  // then on each change.
  const formMethods = useForm({
    resolver: zodResolver(schema) as unknown as Resolver<LeadInfoValues, unknown, LeadInfo>,
    defaultValues,
    mode: 'onTouched',
  });
  // Keeps the order of `locales`. Without `supportedLocales`, only the lead's current language
  // remains, and a language outside `locales` gets no option at all.
  const languages = locales
    // Include the lead's current language even if the coach doesn't offer it, or the field would look empty.
    .filter(locale => supportedLocales?.includes(locale) || locale === defaultValues.profile.locale)
    .map(value => ({value, label: t(`languages.${value}`)}));

  const formToRender = (
    <Form methods={formMethods}>
      <YStack gap="$16">
        <Form.Input name="profile.firstName" label={t('leads.profile_info.first_name')} required {...noAutofill} />
        <Form.Input name="profile.lastName" label={t('leads.profile_info.last_name')} {...noAutofill} />
        <Form.Input name="profile.phone" label={t('leads.profile_info.phone')} inputMode="tel" autoComplete="off" />
        <Form.Input
          name="profile.email"
          label={t('leads.profile_info.email')}
          required
          inputMode="email"
          autoComplete="off"
          autoCapitalize="none"
          autoCorrect={false}
          spellCheck={false}
        />
        <Form.Select
          name="profile.locale"
          label={t('leads.profile_info.locale')}
          listHeader={t('leads.profile_info.locale')}
          required
          options={languages}
        />
      </YStack>
    </Form>
  );
  // Reading `isValid` during render subscribes the calling component to it, because
  // react-hook-form tracks which state is read.
  return {formMethods, isFormValid: formMethods.formState.isValid, formToRender};
}

/** Autofill would suggest the coach's own name. */
const noAutofill = {autoComplete: 'off', autoCapitalize: 'words', autoCorrect: false, spellCheck: false} as const;
