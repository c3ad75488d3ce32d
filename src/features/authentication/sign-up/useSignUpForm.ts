import {zodResolver} from '@hookform/resolvers/zod';
import {useMemo} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {useMobileTranslation} from '@/i18n';

export function useSignUpForm() {
  const {t} = useMobileTranslation();
  const schema = useMemo(() => {
    const required = z.string().min(1, t('error.required'));
    return z.object({
      firstName: required,
      lastName: required,
      email: required.pipe(z.email(t('common.email_invalid'))),
    });
  }, [t]);
  const formMethods = useForm({
    resolver: zodResolver(schema),
    defaultValues: {firstName: '', lastName: '', email: ''},
    // "Join" is off until all is right, so that a field has to say by itself what is wrong with it.
    mode: 'onTouched',
  });
  return {formMethods};
}
