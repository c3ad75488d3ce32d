import {YStack} from '@/ui';

export const GroupInvitationScreen = () => <YStack f={1} />;
