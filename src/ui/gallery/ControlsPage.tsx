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
import {Held, press} from './samples';

const LONG = 'Something else that takes more than one line of text, like Wassersportveranstaltungskalender';
const toOptions = (labels: string[]) => labels.map(label => ({label, value: label}));
const units = toOptions(['Gram', 'Piece', 'Tablespoon']);

export default function ControlsPage() {
  const {borderSecondary, coachPrimary} = useColors();
  return (
    <>
      <Text variant="title2">Checkbox and Switch</Text>
      <Held start={true}>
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
              <Checkbox accessibilityLabel="All" checkState="indeterminate" onChange={press} />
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
      </Held>

      <Text variant="title2">CheckGroup</Text>
      <Held start={['running']}>
        {(sports, setSports) => (
          <CheckGroup selected={sports} onChange={setSports}>
            <CheckGroup.Item label="Running" value="running" />
            <CheckGroup.Item label="Swimming" value="swimming" />
            <Held start="">
              {(other, setOther) => <CheckGroup.FreeTextItem label="Other" value={other} onChangeText={setOther} />}
            </Held>
          </CheckGroup>
        )}
      </Held>

      <Text variant="title2">RadioGroup</Text>
      <Held start="time">
        {(reason, setReason) => (
          <RadioGroup accessibilityLabel="Reason" value={reason} onChange={setReason}>
            <RadioGroup.Item label="I have no time" value="time" />
            <RadioGroup.Item label="It is too expensive" value="price" />
            <RadioGroup.Item label={LONG} value="other" />
          </RadioGroup>
        )}
      </Held>

      <Text variant="title2">Select</Text>
      <Held<string | null> start={null}>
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
      </Held>
      <Held start="At home">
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
      </Held>
      <Select label="Disabled" isDisabled options={units} value="Gram" onChange={press} />
      <Held start={['Piece']}>
        {(chosen, setChosen) => (
          <MultiSelect label="Several units" options={units} value={chosen} onChange={setChosen} />
        )}
      </Held>

      <Text variant="title2">SegmentedControls, Tag and Chip</Text>
      <Held start="Week">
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
      </Held>

      <Text variant="title2">Slider</Text>
      <Held<number | null> start={null}>
        {(score, setScore) => (
          <Slider
            value={score}
            onChange={setScore}
            legend={{startLabel: 'Not at all likely', endLabel: 'Extremely likely'}}
          />
        )}
      </Held>
      <Slider value={3} scale={5} disabled accessibilityLabel="Disabled" />
      <Held start={42}>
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
      </Held>

      <Text variant="title2">Rating</Text>
      {(['star', 'emoji', 'flame'] as const).map(type => (
        <Held key={type} start={3}>
          {(value, setValue) => <Rating accessibilityLabel={type} type={type} value={value} onChange={setValue} />}
        </Held>
      ))}
    </>
  );
}
