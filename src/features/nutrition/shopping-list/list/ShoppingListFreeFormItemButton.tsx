/*
 * Shows a button that turns into a text field, and puts the entered name on the shopping list as
 * the client's own item. The keyboard's done key and the add button both run `add`, which does
 * nothing for a blank name and otherwise closes the form again. The form's state is local, and the
 * item itself goes to the provider through the context.
 */
import {useContext, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Button, ignoreDoublePress, Input, Stack, Toast, XStack} from '@/ui';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/useSoftKeyboardAvoidInputs';

import {ShoppingListContext} from '../ShoppingListContext';

/**
 * The width the field starts from before it grows. Its grow factor of 1000 against the button's 1
 * gives it nearly all the spare space on a shared line, while a button that has wrapped fills its
 * own line.
 */
const MIN_FIELD_WIDTH = 150;
const eventContext = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen', source: 'custom'};

/** Adds an item that isn't an ingredient of a meal. */
export function ShoppingListFreeFormItemButton() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {createFreeFormItem} = useContext(ShoppingListContext);
  const [isOpen, setIsOpen] = useState(false);
  const [name, setName] = useState('');
  useSoftKeyboardAvoidInputs();

  const open = () => {
    setIsOpen(true);
    // The form takes the place of the pressed button, so a second tap could land on it.
    ignoreDoublePress();
    trackEvent({...eventContext, action: 'ShoppingListItemFormOpened'});
  };
  const add = () => {
    if (!name.trim()) return;
    trackEvent({...eventContext, action: 'ShoppingListItemAdded'});
    setIsOpen(false);
    ignoreDoublePress();
    createFreeFormItem(name);
    Toast.show({status: 'success', title: t('shopping.freeform_item_added_to_list')});
    // The component stays mounted when the form closes, so without this the next opening would
    // show the old name.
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
    // Side by side, or below each other on narrow phones.
    <XStack gap="$8" ai="center" flexWrap="wrap">
      <Stack flexGrow={1000} flexBasis={MIN_FIELD_WIDTH}>
        <Input
          autoFocus
          accessibilityLabel={t('shopping.freeform_add_your_own_item')}
          placeholder={t('shopping.freeform_add_your_own_item_placeholder')}
          value={name}
          onChangeText={setName}
          returnKeyType="done"
          // Keep the keyboard open if the field is empty.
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
