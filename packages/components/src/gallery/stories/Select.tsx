/*
 * Exercises the select with flat and sectioned options, a very long list, a custom trigger and a
 * disabled state. Most demos go through Demo, which owns a plain string value. LabelInValue
 * bypasses it, because there the state is a label and value pair instead of a string.
 */
import { useState } from 'react'
import { Icon } from '../../icons/Icon'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { Select } from '../../select/Select'
import type { LabelledValue, SelectProps } from '../../select/selectTypes'
import { Layout } from '../Layout'

/**
 * Labels differ from values on purpose of display: choosing Pear stores Pear while the label reads
 * Pear2. The repeated Apricot5 makes a label of 64 characters, which tests how long text is laid
 * out.
 */
const items = [
  { label: 'Banana0', value: 'Banana' },
  { label: 'Apple1', value: 'Apple' },
  { label: 'Pear2', value: 'Pear' },
  { label: 'Blackberry3', value: 'Blackberry' },
  { label: 'Peach4', value: 'Peach' },
  { label: 'Apricot5'.repeat(8), value: 'Apricot' },
  { label: 'Melon6', value: 'Melon' },
  { label: 'Honeydew7', value: 'Honeydew' },
  { label: 'Starfruit8', value: 'Starfruit' },
  { label: 'Blueberry9', value: 'Blueberry' },
]

/**
 * The first section keeps label and value apart and adds leading content; the second uses one
 * string for both. Apple exists here and in items, so Demo's default value matches an option in
 * either source.
 */
const sections = [
  {
    title: 'emoji Section',
    data: [
      {
        label: 'Apple🍎',
        value: 'Apple',
        leading: <SizableText>😀</SizableText>,
        description: 'Apple description',
      },
      {
        label: 'Pear🌰',
        value: 'Pear',
        leading: <SizableText>🚅</SizableText>,
        description: 'Pear description',
      },
      { label: 'Blackberry🫐', value: 'Blackberry', leading: <SizableText>🚆</SizableText> },
      { label: 'Peach🍑', value: 'Peach', leading: <Icon name="AccessibilityEyeOutline" size="$5" /> },
    ],
  },
  {
    title: 'plain Section',
    data: ['Apricot1', 'Melon2', 'Honeydew3', 'Starfruit4', 'Blueberry5'].map((name) => ({
      label: name,
      value: name,
    })),
  },
]

const onOpenChange = () => undefined

/**
 * Demo supplies value and onChange itself and works with plain strings, so those props and
 * labelInValue are removed from what callers may pass.
 */
type DemoProps = Omit<SelectProps<string>, 'labelInValue' | 'value' | 'onChange'> & { initial?: string }

/**
 * Props are spread after the title, so a caller can replace it, but before value and onChange, so
 * the local state stays in control. The default for initial applies when it is undefined.
 */
function Demo({ initial = 'Apple', ...props }: DemoProps) {
  const [value, setValue] = useState(initial)
  return (
    <Select title="Demo Title" {...props} value={value} onChange={setValue} onOpenChange={onOpenChange} />
  )
}

const SelectDefaultItem = () => <Demo items={items} />

function LabelInValue() {
  const [fruit, setFruit] = useState<LabelledValue<string>>({ label: 'Blackberry3', value: 'Blackberry' })
  // The value must be Honeydew3 here, since the plain section uses the full name as its value; in
  // items the matching value is Honeydew.
  const [other, setOther] = useState<LabelledValue<string>>({ label: 'Honeydew3', value: 'Honeydew3' })
  // The const assertion keeps labelInValue as the literal true. Without it the type would widen to
  // boolean and no longer say which value shape is in use.
  const shared = { labelInValue: true, title: 'Label In Value', onOpenChange } as const
  return (
    <YStack gap="$3">
      <Select<string> {...shared} items={items} value={fruit} onChange={setFruit} />
      <Select<string> {...shared} sections={sections} value={other} onChange={setOther} />
    </YStack>
  )
}

function LongList(props: DemoProps) {
  // The thousand options, 0 to 999, are built once per mount, so choosing a value does not hand
  // the select a new array.
  const [numbers] = useState(() =>
    Array.from({ length: 1000 }, (_, at) => ({ label: String(at), value: String(at) })),
  )
  return <Demo {...props} items={numbers} />
}

const SelectLongListItem = () => (
  <LongList initial="1" sheetProps={{ snapPointsMode: 'percent', snapPoints: [80] }} />
)

/**
 * The label and value equal the index, so 500 is the option with 500 others before it.
 */
const FarDown = () => <LongList title="Number" initial="500" />

const SelectDisabledItem = () => <Demo items={items} disabled />

/**
 * The trigger is drawn from what the select passes in: value Pear with label Pear2 prints "label:
 * Pear2, value: Pear", and a falsy value shows the placeholder.
 */
const SelectCustomItem = () => (
  <Demo
    initial=""
    items={items}
    placeholder="please select one"
    renderTrigger={({ value, label, placeholder }) => (
      <SizableText role="button" py="$3">
        {value ? `label: ${label}, value: ${value}` : placeholder}
      </SizableText>
    )}
  />
)

const SelectSectionsItemDemo = () => <Demo sections={sections} />

const SelectDefaultValue = () => <Demo sections={sections} />

export default function SelectGallery() {
  return (
    <Layout
      componentName="Select"
      getFilePath={() => 'packages/components/src/gallery/stories/Select.tsx'}
      elements={[
        { title: '默认状态', element: SelectDefaultItem },
        { title: 'labelInValue', element: LabelInValue },
        { title: 'Long List', element: SelectLongListItem },
        { title: 'Chosen far down', element: FarDown },
        { title: 'Disabled', element: SelectDisabledItem },
        { title: 'Custom Trigger', element: SelectCustomItem },
        { title: 'Select Sections', element: SelectSectionsItemDemo },
        { title: 'default value with Label', element: SelectDefaultValue },
      ]}
    />
  )
}
