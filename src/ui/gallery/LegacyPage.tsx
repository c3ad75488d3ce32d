import {useMemo, useState} from 'react';

import {UserContext} from '@/core/login/UserContext';

import {XStack, YStack} from '../layout/Stack';
import {
  LegacyButton,
  LegacyIconButton,
  LegacyInput,
  LegacyText,
  MaterialCommunityIcon,
  themeColors,
  vexiaLegacyKitTheme,
  VexiaLegacyKitProvider,
} from '../legacy';
import {type GlyphName, glyphs} from '../legacy/glyphs';
import {useColors} from '../theme/VexiaThemeProvider';

type Variant = keyof typeof vexiaLegacyKitTheme.textVariants;

const asClient = {client: 'UnAuthenticated', role: 'Client', setUser: () => undefined} as const;

export default function LegacyPage() {
  const {coachPrimary, coachTextOnPrimary} = useColors();
  const brand = useMemo(
    () => ({primary: coachPrimary, fontOnPrimary: coachTextOnPrimary}),
    [coachPrimary, coachTextOnPrimary],
  );
  return (
    <UserContext value={asClient}>
      <VexiaLegacyKitProvider coachTheme={brand}>
        <Buttons />
        <Inputs />
        <YStack>
          {(Object.keys(vexiaLegacyKitTheme.textVariants) as Variant[]).map(variant => (
            <LegacyText key={variant} variant={variant}>
              {variant}
            </LegacyText>
          ))}
        </YStack>
        <XStack flexWrap="wrap" gap="$12">
          {(Object.keys(glyphs) as GlyphName[]).map(name => (
            <MaterialCommunityIcon key={name} name={name} size="6" color="text.secondaryText" />
          ))}
        </XStack>
      </VexiaLegacyKitProvider>
    </UserContext>
  );
}

function Buttons() {
  const press = () => undefined;
  return (
    <>
      <LegacyButton onPress={press}>Log in</LegacyButton>
      <XStack gap="$8" flexWrap="wrap" alignItems="center">
        <LegacyButton isLoading onPress={press}>
          Log in
        </LegacyButton>
        <LegacyButton isDisabled onPress={press}>
          Disabled
        </LegacyButton>
        <LegacyButton colorScheme="error" size="sm" onPress={press}>
          Delete
        </LegacyButton>
        <LegacyButton variant="outline" onPress={press}>
          Outline
        </LegacyButton>
        <LegacyButton variant="ghost" onPress={press}>
          Ghost
        </LegacyButton>
        <LegacyButton variant="unstyled" size="lg" onPress={press}>
          Unstyled
        </LegacyButton>
        <LegacyIconButton icon="arrow-left" aria-label="Back" onPress={press} />
        <LegacyIconButton icon="plus" aria-label="Add" variant="solid" borderRadius={99} onPress={press} />
      </XStack>
    </>
  );
}

function Inputs() {
  const [text, setText] = useState('');
  return (
    <>
      <LegacyInput placeholder="Email" value={text} onChangeText={setText} />
      <LegacyInput
        placeholder="Password"
        secureTextEntry
        isInvalid
        endElement={<LegacyIconButton icon="eye" aria-label="Show" onPress={() => undefined} />}
      />
      <LegacyInput placeholder="Off" isDisabled _box={{borderColor: themeColors.vexiaCvi.inputBorder}} />
    </>
  );
}
