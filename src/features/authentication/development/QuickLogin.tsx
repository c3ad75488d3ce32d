/*
 * Shows two buttons that pass a ready-made client or coach account to the caller's login function.
 */
import {XStack} from '@/ui';
import {LegacyButton, LegacyText} from '@/ui/legacy';

import type {Credentials} from '../login/loginInBothRegions';
import type {developmentAccounts} from './developmentAccounts';

interface QuickLoginProps {
  /**
   * `developmentAccounts` is null where `__DEV__` is false, so the caller has to rule that out
   * before it renders this component.
   */
  accounts: NonNullable<typeof developmentAccounts>;
  logInAs: (credentials: Credentials) => void;
}

export const QuickLogin = ({accounts, logInAs}: QuickLoginProps) => (
  <XStack alignItems="center" gap="$8" flexWrap="wrap">
    <LegacyText>[DEV] Log in as:</LegacyText>
    <LegacyButton size="sm" variant="outline" colorScheme="gray" onPress={() => logInAs(accounts.client)}>
      👼 Client
    </LegacyButton>
    <LegacyButton size="sm" variant="outline" colorScheme="gray" onPress={() => logInAs(accounts.coach)}>
      🏋️ Coach
    </LegacyButton>
  </XStack>
);
