/*
 * Finishes a login that stopped because the account belongs to several coaches. The earlier login
 * step leaves its token, role and memberships in `pendingLogin.coachChoice`; this screen takes
 * them over on mounting, shows a button per membership and passes the chosen coach to `setUser`. A
 * failure offers a retry with the same coach.
 */
import {useEffect, useState} from 'react';

import {AppEnv} from '@/core/env';
import type {SelectCoachParams} from '@/core/login/setUserFromActiveMembership';
import {useSetUser} from '@/core/login/useSetUser';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useConfirmationDialog} from '@/shared/confirmation';
import {Button, YStack} from '@/ui';
import {PoweredByVexiaIcon} from '@/ui/illustrations/PoweredByVexiaIcon';

import {pendingLogin} from './login/pendingLogin';
import {BrandHeading} from './main-brand/BrandHeading';
import {BrandScreen} from './main-brand/BrandScreen';

type Coach = SelectCoachParams['memberships'][number]['coach'];

/** Completes the login of an account that has several coaches. */
export function SelectCoachScreen() {
  const {t} = useMobileTranslation();
  const {setUser} = useSetUser();
  const {showConfirmationDialog} = useConfirmationDialog();
  // Kept in state so that later changes to the shared `pendingLogin` object don't alter the list
  // on screen.
  const [coachChoice] = useState(pendingLogin.coachChoice);
  const [selectedId, setSelectedId] = useState<string | null>(null);

  useEffect(
    () => () => {
      // The choice holds a login token, so it is dropped once the screen unmounts.
      pendingLogin.coachChoice = null;
    },
    [],
  );
  // Nothing can be chosen if the screen opens without a pending login.
  if (!coachChoice) return null;

  const {memberships, client, role, newLogin} = coachChoice;
  const selectCoach = async ({id}: Coach) => {
    setSelectedId(id);
    try {
      await setUser(client.token, id, role, client.impersonatorAccountId, newLogin);
    } catch (error) {
      console.error(error);
      crashReports.captureException(error);
      showConfirmationDialog({
        headerText: t('common.error_occured'),
        bodyText: t('error.submit_no_internet'),
        confirmButtonText: t('common.try_again'),
        // Only the id is used by `selectCoach`, so the name can be null here.
        onConfirm: () => void selectCoach({id, name: null}),
        cancelButtonText: t('common.cancel'),
      });
    }
    // Also runs after a failure, because the catch block doesn't rethrow. It enables the buttons
    // again.
    setSelectedId(null);
  };

  return (
    <BrandScreen testID="SelectCoachScreen" footer={AppEnv.slug === 'vexia' && <PoweredByVexiaIcon />}>
      <BrandHeading>{t('common.select_coach')}</BrandHeading>
      <YStack gap="$12">
        {memberships.map(({coach}, index) => (
          <Button
            key={coach.id}
            text={coach.name?.trim() || `${t('chat_screen.coach')} ${index + 1}`}
            borderRadius={999}
            loading={coach.id === selectedId}
            disabled={selectedId !== null}
            onPress={() => void selectCoach(coach)}
          />
        ))}
      </YStack>
    </BrandScreen>
  );
}
