/*
 * Shows the form controls in working, disabled and erroneous states. The controls are controlled
 * ones: each WithState holds a value from its `start` and passes it with a setter to its child
 * function, which wires both into one or more controls. Where several controls share one
 * WithState, operating one of them must move the others too, which makes a control that ignores
 * its value easy to spot. The samples with fixed values stand outside that flow.
 */
import {Checkbox} from '../controls/Checkbox';
import {CheckGroup} from '../controls/CheckGroup';
import {Chip} from '../controls/Chip';
import {ControlLabel} from '../controls/ControlLabel';
import {MultiSelect} from '../controls/MultiSelect';
import {RadioGroup} from '../controls/RadioGroup';
import {Rating} from '../controls/Rating';
import {SegmentedControls} from '../controls/SegmentedControls';
import {Select} from '../controls/Select';
import {Slider} from '../controls/Slider';
import {SliderTrack} from '../controls/SliderTrack';
import {Switch} from '../controls/Switch';
import {Tag} from '../controls/Tag';
import {XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';
import {noop, WithState} from './samples';

/**
 * Holds both many short words and one very long one, so that it tests wrapping between words as
 * well as a word that may be wider than its column.
 */
const LONG = 'Something else that takes more than one line of text, like Wassersportveranstaltungskalender';
/**
 * Uses each label as its value too, so 'Gram' becomes {label: 'Gram', value: 'Gram'}. Labels
 * within one list therefore have to differ, and a start value must be spelled exactly like a label
 * to select it.
 */
const toOptions = (labels: string[]) => labels.map(label => ({label, value: label}));
/**
 * Built once outside the component, so the selects that use it get the same array on every render.
 */
const units = toOptions(['Gram', 'Piece', 'Tablespoon']);

export default function ControlsPage() {
  // SliderTrack is given its colours as plain values instead of `$` tokens, so they are read from
  // the theme here, and the track follows when the theme changes.
  const {borderSecondary, coachPrimary} = useColors();
  // The first group hangs on a single boolean. The switch named Off shows its inverse: with isOn
  // true it is unchecked, and turning it on reports true, which sets isOn to false and clears both
  // coloured checkboxes. The selects and the slider that start with null name their type argument,
  // because null alone would not let the setter accept a string or number later. The free text of
  // CheckGroup has a WithState of its own, apart from the selected values. Tags follow the
  // segmented control: 'Week' selects the first tag, while 'The whole year' matches neither and
  // leaves both unselected.
  return (
    <>
      <Text variant="title2">Checkbox and Switch</Text>
      <WithState start={true}>
        {(isOn, setIsOn) => (
          <>
            <XStack gap="$16">
              {(['positive', 'black'] as const).map(color => (
                <Checkbox
                  key={color}
                  accessibilityLabel={color}
                  colorVariant={color}
                  checkState={isOn}
                  onChange={() => setIsOn(!isOn)}
                />
              ))}
              <Checkbox accessibilityLabel="All" checkState="indeterminate" onChange={noop} />
              <Checkbox accessibilityLabel="Disabled, done" isDisabled checkState />
              <Checkbox accessibilityLabel="Disabled" isDisabled checkState={false} />
            </XStack>
            <XStack gap="$16">
              <Switch aria-label="Off" checked={!isOn} onCheckedChange={isOff => setIsOn(!isOff)} />
              <Switch aria-label="Disabled, on" disabled checked />
              <Switch aria-label="Disabled" disabled />
            </XStack>
            <ControlLabel label="Show only video messages" onPress={() => setIsOn(!isOn)}>
              <Switch checked={isOn} onCheckedChange={setIsOn} />
            </ControlLabel>
          </>
        )}
      </WithState>

      <Text variant="title2">CheckGroup</Text>
      <WithState start={['running']}>
        {(sports, setSports) => (
          <CheckGroup selected={sports} onChange={setSports}>
            <CheckGroup.Item label="Running" value="running" />
            <CheckGroup.Item label="Swimming" value="swimming" />
            <WithState start="">
              {(other, setOther) => <CheckGroup.FreeTextItem label="Other" value={other} onChangeText={setOther} />}
            </WithState>
          </CheckGroup>
        )}
      </WithState>

      <Text variant="title2">RadioGroup</Text>
      <WithState start="time">
        {(reason, setReason) => (
          <RadioGroup accessibilityLabel="Reason" value={reason} onChange={setReason}>
            <RadioGroup.Item label="I have no time" value="time" />
            <RadioGroup.Item label="It is too expensive" value="price" />
            <RadioGroup.Item label={LONG} value="other" />
          </RadioGroup>
        )}
      </WithState>

      <Text variant="title2">Select</Text>
      <WithState<string | null> start={null}>
        {(unit, setUnit) => (
          <>
            <Select label="Unit" placeholder="None" options={units} value={unit} onChange={setUnit} />
            <Select
              label="Required"
              required
              errorMessage="Choose a unit"
              options={units}
              value={unit}
              onChange={setUnit}
            />
          </>
        )}
      </WithState>
      <WithState start="At home">
        {(place, setPlace) => (
          <Select
            variant="inline"
            label="Where do you train?"
            required
            options={toOptions(['At home', 'In a gym'])}
            value={place}
            onChange={setPlace}
          />
        )}
      </WithState>
      <Select label="Disabled" isDisabled options={units} value="Gram" onChange={noop} />
      <WithState start={['Piece']}>
        {(chosen, setChosen) => (
          <MultiSelect label="Several units" options={units} value={chosen} onChange={setChosen} />
        )}
      </WithState>

      <Text variant="title2">SegmentedControls, Tag and Chip</Text>
      <WithState start="Week">
        {(period, setPeriod) => (
          <>
            <SegmentedControls value={period} onChange={setPeriod}>
              {['Week', 'Month', 'The whole year'].map(text => (
                <SegmentedControls.Button key={text} text={text} value={text} />
              ))}
            </SegmentedControls>
            <XStack gap="$8" alignItems="center">
              {['Week', 'Month'].map(text => (
                <Tag key={text} text={text} selected={text === period} onPress={() => setPeriod(text)} />
              ))}
              <Chip text="Barbell" />
              <Chip text="Bench" colorVariant="dark" />
            </XStack>
          </>
        )}
      </WithState>

      <Text variant="title2">Slider</Text>
      <WithState<number | null> start={null}>
        {(score, setScore) => (
          <Slider
            value={score}
            onChange={setScore}
            legend={{startLabel: 'Not at all likely', endLabel: 'Extremely likely'}}
          />
        )}
      </WithState>
      <Slider value={3} scale={5} disabled accessibilityLabel="Disabled" />
      <WithState start={42}>
        {(position, setPosition) => (
          <SliderTrack
            accessibilityLabel="Position"
            value={position}
            maximumValue={180}
            step={1}
            thumbSize={16}
            trackColor={borderSecondary}
            fillColor={coachPrimary}
            onChange={setPosition}
          />
        )}
      </WithState>

      <Text variant="title2">Rating</Text>
      {(['star', 'emoji', 'flame'] as const).map(type => (
        <WithState key={type} start={3}>
          {(value, setValue) => <Rating accessibilityLabel={type} type={type} value={value} onChange={setValue} />}
        </WithState>
      ))}
    </>
  );
}
