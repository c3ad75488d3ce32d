/*
 * Shows the title of the client list and a menu button, which opens an action sheet for logging
 * out. The header keeps no open state for the sheet: the button expands it through a ref.
 */
import {useRef} from 'react';

import {useLogout} from '@/core/login/useLogout';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {ActionSheetItem, UncontrolledActionSheet, type UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {XStack} from '@/ui';
import {MaterialCommunityIcons} from '@/ui/legacy';
import {Colors, H2, MessengerIconButton, Palette} from '@/ui/messenger';

export function ClientListHeader() {
  const {t} = useMessengerTranslation();
  // The label of the menu button comes from the mobile texts, while the title and the log-out
  // entry use the messenger texts.
  const {t: tMobile} = useMobileTranslation({keyPrefix: 'profile'});
  const {logout} = useLogout();
  // Null until the sheet has mounted, hence the optional call when the button is pressed.
  const menu = useRef<UncontrolledActionSheetHandle>(null);
  return (
    <XStack ai="center" jc="center" minHeight={48} px={48}>
      <H2 text={t('client_list.title')} accessibilityRole="header" numberOfLines={1} />
      <MessengerIconButton
        icon="dots-vertical"
        aria-label={tMobile('more')}
        color={Palette.greyText}
        iconSize={26}
        size="small"
        hitSlop={14}
        style={{position: 'absolute', right: 12}}
        onPress={() => menu.current?.expand()}
      />
      <UncontrolledActionSheet ref={menu}>
        <ActionSheetItem
          icon={<MaterialCommunityIcons name="logout" color={Colors.primary} />}
          label={t('log_out')}
          onPress={() => void logout()}
        />
      </UncontrolledActionSheet>
    </XStack>
  );
}
