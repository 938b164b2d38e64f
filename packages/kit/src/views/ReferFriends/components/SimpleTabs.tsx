/*
 * Wraps a segmented control in a row that the caller can style; the type parameter limits `value`,
 * `onChange` and the tabs to the same set of strings.
 */
import { SegmentControl, XStack, type StackProps } from '@components/index'

type SimpleTabsProps<Value extends string> = {
  value: Value
  onChange: (value: Value) => void
  tabs: readonly { value: Value; label: string }[]
  containerStyle?: StackProps
}

/** A choice between a few words. */
export const SimpleTabs = <Value extends string>({
  value,
  onChange,
  tabs,
  containerStyle,
}: SimpleTabsProps<Value>) => (
  <XStack {...containerStyle}>
    <SegmentControl value={value} onChange={onChange} options={tabs} />
  </XStack>
)
