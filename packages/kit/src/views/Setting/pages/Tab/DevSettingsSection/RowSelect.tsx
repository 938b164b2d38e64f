/*
 * Wraps Select so that its trigger is the current label with a chevron. The trigger is set after
 * the spread props, so it stays in force.
 */
import { Icon, Select, SizableText, XStack, type SelectProps } from '@components/index'

type RowSelectProps<Value> = Pick<SelectProps<Value>, 'items' | 'title'> & {
  /**
   * Optional because ControlItem adds `value` and `onChange` by cloning; callers write only
   * `items` and `title`.
   */
  value?: Value
  onChange?: (value: Value) => void
}

/** A choice at the end of a row. */
export const RowSelect = <Value,>(props: RowSelectProps<Value>) => (
  <Select
    placement="bottom-end"
    {...props}
    renderTrigger={({ label, onPress }) => (
      <XStack
        role="button"
        aria-label={`${props.title} ${label}`}
        minHeight={44}
        alignItems="center"
        onPress={onPress}
      >
        <SizableText color="$textSubdued">{label}</SizableText>
        <Icon name="ChevronGrabberVerOutline" size="$5" color="$iconSubdued" mr="$-0.5" />
      </XStack>
    )}
  />
)
