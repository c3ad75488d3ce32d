import {useState} from 'react';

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

const LONG = 'Something else that takes more than one line of text, like Wassersportveranstaltungskalender';

export default function ControlsPage() {
  return (
    <>
      <Text variant="title2">Checkbox and Switch</Text>
      <Checkboxes />
      <Switches />
      <Text variant="title2">CheckGroup</Text>
      <Sports />
      <Text variant="title2">RadioGroup</Text>
      <Reasons />
      <Text variant="title2">Select</Text>
      <Units />
      <Text variant="title2">SegmentedControls, Tag and Chip</Text>
      <Periods />
      <Filters />
      <XStack gap="$8">
        <Chip text="Barbell" />
        <Chip text="Bench" colorVariant="dark" />
      </XStack>
      <Text variant="title2">Slider</Text>
      <Scores />
      <Text variant="title2">SliderTrack</Text>
      <Seeking />
      <Text variant="title2">Rating</Text>
      <Ratings />
    </>
  );
}

function Checkboxes() {
  const [isTicked, setIsTicked] = useState(true);
  return (
    <XStack gap="$16">
      <Checkbox accessibilityLabel="Done" checkState={isTicked} onChange={() => setIsTicked(!isTicked)} />
      <Checkbox
        accessibilityLabel="Dark"
        colorVariant="black"
        checkState={isTicked}
        onChange={() => setIsTicked(!isTicked)}
      />
      <Checkbox
        accessibilityLabel="All"
        checkState={isTicked ? 'indeterminate' : false}
        onChange={() => setIsTicked(!isTicked)}
      />
      <Checkbox accessibilityLabel="Disabled, done" isDisabled checkState />
      <Checkbox accessibilityLabel="Disabled" isDisabled checkState={false} />
    </XStack>
  );
}

function Switches() {
  const [isOn, setIsOn] = useState(true);
  return (
    <>
      <XStack gap="$16">
        <Switch aria-label="Reminders" checked={isOn} onCheckedChange={setIsOn} />
        <Switch aria-label="Off" checked={!isOn} onCheckedChange={on => setIsOn(!on)} />
        <Switch aria-label="Disabled, on" disabled checked />
        <Switch aria-label="Disabled" disabled />
      </XStack>
      <ControlLabel label="Show only video messages" onPress={() => setIsOn(!isOn)}>
        <Switch checked={isOn} onCheckedChange={setIsOn} />
      </ControlLabel>
    </>
  );
}

function Sports() {
  const [sports, setSports] = useState(['running']);
  const [other, setOther] = useState('');
  return (
    <CheckGroup selected={sports} onChange={setSports}>
      <CheckGroup.Item label="Running" value="running" />
      <CheckGroup.Item label="Swimming" value="swimming" />
      <CheckGroup.FreeTextItem label="Other" value={other} onChangeText={setOther} placeholder="Which one?" />
    </CheckGroup>
  );
}

function Reasons() {
  const [reason, setReason] = useState('time');
  const [other, setOther] = useState('');
  return (
    <RadioGroup accessibilityLabel="Reason" value={reason} onChange={setReason}>
      <RadioGroup.Item label="I have no time" value="time" />
      <RadioGroup.Item label="It is too expensive" value="price" />
      <RadioGroup.FreeTextItem label={LONG} value={other} onChangeText={setOther} placeholder="Tell us more" />
    </RadioGroup>
  );
}

function Periods() {
  const [period, setPeriod] = useState('week');
  return (
    <SegmentedControls value={period} onChange={setPeriod}>
      <SegmentedControls.Button text="Week" value="week" />
      <SegmentedControls.Button text="Month" value="month" />
      <SegmentedControls.Button text="The whole year" value="year" />
    </SegmentedControls>
  );
}

function Filters() {
  const [isVegan, setIsVegan] = useState(true);
  return (
    <XStack gap="$8">
      <Tag text="Vegan" selected={isVegan} onPress={() => setIsVegan(!isVegan)} />
      <Tag text="Quick" selected={!isVegan} onPress={() => setIsVegan(!isVegan)} />
    </XStack>
  );
}

function Scores() {
  const [score, setScore] = useState<number>();
  const legend = {startLabel: 'Not at all likely', endLabel: 'Extremely likely'};
  return (
    <>
      <Slider value={score} onChange={setScore} legend={legend} />
      <Slider value={3} scale={5} disabled accessibilityLabel="Disabled" />
    </>
  );
}

/** How a player seeks: it shows the dragged place, and jumps there when the finger lets go. */
function Seeking() {
  const {borderSecondary, coachPrimary} = useColors();
  const [position, setPosition] = useState(42);
  const [dragged, setDragged] = useState<number | null>(null);
  const seek = (seconds: number) => {
    setDragged(null);
    setPosition(seconds);
  };
  return (
    <>
      <Text variant="caption1">
        {`At ${position} of 180 seconds${dragged === null ? '' : `, going to ${dragged}`}`}
      </Text>
      <SliderTrack
        accessibilityLabel="Position"
        value={dragged ?? position}
        maximumValue={180}
        step={1}
        thumbSize={16}
        trackColor={borderSecondary}
        fillColor={coachPrimary}
        onChange={setDragged}
        onSlideEnd={seek}
      />
    </>
  );
}

function Units() {
  const [unit, setUnit] = useState<string>();
  const [units, setUnits] = useState(['Piece']);
  const [place, setPlace] = useState('home');
  const options = ['Gram', 'Piece', 'Tablespoon'].map(label => ({label, value: label}));
  return (
    <>
      <Select
        label="Unit"
        listHeader="Choose a unit"
        placeholder="None"
        options={options}
        value={unit}
        onChange={setUnit}
      />
      <Select label="Unit" errorMessage="Choose a unit" options={options} value={null} onChange={setUnit} required />
      <Select label="Disabled" isDisabled options={options} value="Gram" onChange={setUnit} />
      <MultiSelect
        label="Several units"
        options={options.map(option => ({...option, isDisabled: option.value === 'Piece'}))}
        value={units}
        onChange={setUnits}
      />
      <Select
        variant="inline"
        label="Where do you train?"
        required
        options={[
          {label: 'At home', value: 'home'},
          {label: 'In a gym', value: 'gym'},
        ]}
        value={place}
        onChange={setPlace}
      />
    </>
  );
}

function Ratings() {
  const [value, setValue] = useState(3);
  return (
    <>
      <Rating accessibilityLabel="Stars" value={value} onChange={setValue} />
      <Rating accessibilityLabel="Enjoyment" type="emoji" value={value} onChange={setValue} />
      <Rating accessibilityLabel="Effort" type="flame" value={value} onChange={setValue} />
      <Rating accessibilityLabel="None yet" type="emoji" value={0} />
    </>
  );
}
