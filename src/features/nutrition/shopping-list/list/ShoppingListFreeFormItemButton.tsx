import {useContext, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Button, ignoreDoublePress, Input, Stack, Toast, XStack} from '@/ui';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/softInputAvoidance';

import {ShoppingListContext} from '../ShoppingListContext';

const MIN_FIELD_WIDTH = 150;
const custom = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen', source: 'custom'};

/** Lets the client put on the list what no meal brings. */
export function ShoppingListFreeFormItemButton() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {createFreeFormItem} = useContext(ShoppingListContext);
  const [isOpen, setIsOpen] = useState(false);
  const [name, setName] = useState('');
  useSoftKeyboardAvoidInputs();

  const open = () => {
    setIsOpen(true);
    ignoreDoublePress();
    trackEvent({...custom, action: 'ShoppingListItemFormOpened'});
  };
  const add = () => {
    if (!name.trim()) return;
    trackEvent({...custom, action: 'ShoppingListItemAdded'});
    setIsOpen(false);
    ignoreDoublePress();
    createFreeFormItem(name);
    Toast.show({status: 'success', title: t('shopping.freeform_item_added_to_list')});
    setName('');
  };

  if (!isOpen) {
    return (
      <Button
        colorVariant="secondary"
        startComponent={<Button.Icon name="PlusIcon" />}
        text={t('shopping.freeform_add_your_own_item')}
        onPress={open}
      />
    );
  }
  return (
    // Side by side; on a narrow phone with a long word each fills a row.
    <XStack gap="$8" ai="center" flexWrap="wrap">
      <Stack flexGrow={1000} flexBasis={MIN_FIELD_WIDTH}>
        <Input
          autoFocus
          accessibilityLabel={t('shopping.freeform_add_your_own_item')}
          placeholder={t('shopping.freeform_add_your_own_item_placeholder')}
          value={name}
          onChangeText={setName}
          returnKeyType="done"
          // An empty line leaves the keyboard where it is.
          submitBehavior={name.trim() ? 'blurAndSubmit' : 'submit'}
          onSubmitEditing={add}
        />
      </Stack>
      <Stack flexGrow={1}>
        <Button startComponent={<Button.Icon name="PlusIcon" />} text={t('common.add')} onPress={add} />
      </Stack>
    </XStack>
  );
}
