/*
 * Draws options as a radio group whose checked row follows the value prop alone. A press only
 * reports the row's value, and the caller has to pass it back to move the check mark.
 */
import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'

/**
 * The title is also the React key, so titles must differ within a list. Values are compared with
 * ===, so objects must be the same reference.
 */
export type SelectOption<Value> = { title: string; subtitle?: string; value: Value; disabled?: boolean }

type ListItemSelectProps<Value> = {
  value: Value
  options: readonly SelectOption<Value>[]
  onChange: (value: Value) => void
}

/** Rows of which one is chosen. */
export const ListItemSelect = <Value,>({ value, options, onChange }: ListItemSelectProps<Value>) => (
  <YStack role="radiogroup">
    {options.map((option) => (
      <ListItem
        key={option.title}
        role="radio"
        aria-checked={option.value === value}
        title={option.title}
        subtitle={option.subtitle}
        disabled={option.disabled}
        checkMark={option.value === value}
        onPress={() => onChange(option.value)}
      />
    ))}
  </YStack>
)
