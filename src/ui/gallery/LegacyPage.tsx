/*
 * Shows the legacy kit's buttons, inputs, texts and glyphs inside the two contexts set up around
 * them: a user and the kit's own theme. The coach colours pass from the current theme through the
 * kit's provider, so that old and new components can be compared under the same brand. Text
 * variants and glyphs are listed from the kit's own objects, so additions appear by themselves.
 */
import {UserContext} from '@/core/login/UserContext';

import {XStack, YStack} from '../layout/Stack';
import {
  LegacyButton,
  LegacyIconButton,
  LegacyInput,
  LegacyText,
  MaterialCommunityIcon,
  VexiaLegacyKitProvider,
  vexiaLegacyKitTheme,
} from '../legacy';
import {type GlyphName, glyphs} from '../legacy/glyphs';
import {useColors} from '../theme/VexiaThemeProvider';
import {noop, WithState} from './samples';

/**
 * Needed for the cast below, as Object.keys returns plain strings, which would not fit the
 * `variant` prop.
 */
type Variant = keyof typeof vexiaLegacyKitTheme.textVariants;

/**
 * A fixed user, so that the page needs no login; setUser does nothing. `as const` keeps 'Client'
 * and 'UnAuthenticated' as literal types. As the object is created once, the context value keeps
 * its identity, and a render of the page does not by itself update the context's consumers.
 */
const asClient = {client: 'UnAuthenticated', role: 'Client', setUser: noop} as const;

export default function LegacyPage() {
  // Has to be read here, above the legacy provider, which receives these values as its coachTheme.
  const {coachPrimary, coachTextOnPrimary} = useColors();
  return (
    <UserContext value={asClient}>
      <VexiaLegacyKitProvider coachTheme={{primary: coachPrimary, fontOnPrimary: coachTextOnPrimary}}>
        <XStack gap="$8" flexWrap="wrap" alignItems="center">
          {(['solid', 'outline', 'ghost', 'unstyled'] as const).map(variant => (
            <LegacyButton key={variant} variant={variant} onPress={noop}>
              {variant}
            </LegacyButton>
          ))}
          <LegacyButton isLoading>Loading</LegacyButton>
          <LegacyButton isDisabled>Disabled</LegacyButton>
          <LegacyButton colorScheme="error" size="sm" onPress={noop}>
            Delete
          </LegacyButton>
          <LegacyIconButton icon="arrow-left" aria-label="Back" onPress={noop} />
          <LegacyIconButton icon="plus" aria-label="Add" variant="solid" borderRadius={99} onPress={noop} />
        </XStack>
        <WithState start="">
          {(text, setText) => <LegacyInput placeholder="Email" value={text} onChangeText={setText} />}
        </WithState>
        <LegacyInput
          placeholder="Password"
          secureTextEntry
          isInvalid
          endElement={<LegacyIconButton icon="eye" aria-label="Show" onPress={noop} />}
        />
        <LegacyInput placeholder="Off" isDisabled />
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
