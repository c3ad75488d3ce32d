/*
 * Renders `Trans` inside a `Text`, using texts that the tests add to the American English `mobile`
 * resources, and checks the words on screen and a press on a tagged part. The tests share one
 * `i18n` instance and one `onPress` mock, so an added text stays available to later tests.
 */
import {render, screen, userEvent} from '@testing-library/react-native';
// oxlint-disable-next-line no-restricted-imports -- needs a `Text`, which is allowed in tests
import {Text} from 'react-native';

import {i18n, Trans, useMobileTranslation} from '@/i18n';

const onPress = jest.fn();
const components = {
  Link: <Text accessibilityRole="link" onPress={onPress} />,
  Bold: <Text style={{fontWeight: '700'}} />,
  Icon: <Text>✓</Text>,
};

function Sentence({values}: {values?: Record<string, unknown>}) {
  const {t} = useMobileTranslation({keyPrefix: 'sentences'});
  return (
    <Text testID="sentence">
      <Trans t={t} i18nKey="invitation" components={components} values={values} />
    </Text>
  );
}

// In the third case, the name contains "<3" and a `Bold` tag. Both must appear literally, because
// values are inserted after the tags are parsed. `Unknown` has no element, so its inner text is
// rendered without one.
test.each([
  ['Ask <Link>{{name}}</Link>.', {name: 'Mia'}, 'Ask Mia.'],
  ['<Icon/> Sent to <Bold>all <Link>members</Link></Bold>', {}, '✓ Sent to all members'],
  ['{{name}} <Bold>and</Bold> you', {name: 'Fit <3 & <Bold>strong</Bold>'}, 'Fit <3 & <Bold>strong</Bold> and you'],
  ['Write to <Unknown>us</Unknown>', {}, 'Write to us'],
])('renders "%s"', (text, values, expected) => {
  i18n.addResource('en-US', 'mobile', 'sentences.invitation', text);
  render(<Sentence values={values} />);
  expect(screen.getByTestId('sentence')).toHaveTextContent(expected);
});

test('uses the plural form, and text inside a tag can be pressed', async () => {
  // With a count of 2, i18next picks the `_other` key. The number is inserted inside the tag, so
  // the link's name is "2 clients".
  i18n.addResource('en-US', 'mobile', 'sentences.invitation_one', '<Link>{{count}} client</Link> waits');
  i18n.addResource('en-US', 'mobile', 'sentences.invitation_other', '<Link>{{count}} clients</Link> wait');
  render(<Sentence values={{count: 2}} />);
  await userEvent.press(screen.getByRole('link', {name: '2 clients'}));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('without `t`, the key includes the namespace', () => {
  i18n.addResource('en-US', 'mobile', 'sentences.plain', 'Try again');
  render(
    <Text>
      <Trans i18nKey="mobile:sentences.plain" components={{}} />
    </Text>,
  );
  expect(screen.getByText('Try again')).toBeOnTheScreen();
});
