/*
 * Puts a frame, a trigger and the list together as a select, and offers the same parts as static
 * properties for other arrangements. The frame shares its state through context, so the trigger
 * and the content have to stand inside it. A custom trigger gets its value added here, since the
 * context carries only the label.
 */
import { withStaticProperties } from '../utils/withStaticProperties'
import { SelectContent } from './SelectContent'
import { plainValueOf, SelectFrame } from './SelectFrame'
import { SelectItemView } from './SelectItemView'
import { SelectTrigger } from './SelectTrigger'
import type { SelectProps } from './selectTypes'

function BasicSelect<Value>(props: SelectProps<Value>) {
  const { renderTrigger, defaultTriggerInputProps, testID } = props
  return (
    <SelectFrame {...props}>
      <SelectTrigger
        renderTrigger={
          renderTrigger && ((trigger) => renderTrigger({ ...trigger, value: plainValueOf(props) }))
        }
        defaultTriggerInputProps={defaultTriggerInputProps}
        testID={testID}
      />
      <SelectContent />
    </SelectFrame>
  )
}

/** Lets the user pick one thing of a list. */
export const Select = withStaticProperties(BasicSelect, {
  Frame: SelectFrame,
  Trigger: SelectTrigger,
  Content: SelectContent,
  Item: SelectItemView,
})
