/*
 * Describes the items, sections, triggers and props of a select. The props join one of two shapes
 * of choice with the settings common to both, and `labelInValue` tells the shapes apart, so
 * `value` and `onChange` change their form together.
 */
import type { ReactNode } from 'react'
import type { InputProps } from '../input/Input'
import type { PopoverProps } from '../popover/BasicPopover'

export type SelectItem<Value> = {
  label: string
  value: Value
  description?: string
  /** Before the texts. */
  leading?: ReactNode
  disabled?: boolean
}

export type SelectSection<Value> = { title: string; data: readonly SelectItem<Value>[] }

export type LabelledValue<Value> = Pick<SelectItem<Value>, 'value' | 'label'>

export type SelectTriggerProps<Value> = {
  onPress: () => void
  /**
   * Undefined as long as nothing is chosen.
   */
  value: Value | undefined
  label: string
  placeholder?: string
  disabled?: boolean
}

/** With `labelInValue` the value is known together with its label. */
type Choice<Value> =
  | { labelInValue?: false; value?: Value; onChange?: (value: Value) => void }
  | {
      /**
       * Required in this shape and optional in the other, so leaving it out means plain values.
       */
      labelInValue: true
      value?: LabelledValue<Value>
      onChange?: (value: LabelledValue<Value>) => void
    }

export type SelectProps<Value> = Choice<Value> &
  Pick<PopoverProps, 'title' | 'placement' | 'offset' | 'sheetProps' | 'floatingPanelProps'> & {
    items?: readonly SelectItem<Value>[]
    /**
     * Listed ahead of `items`, each under its own title; both may be given at once.
     */
    sections?: readonly SelectSection<Value>[]
    onOpenChange?: (isOpen: boolean) => void
    placeholder?: string
    disabled?: boolean
    /** Opens the list in a sheet of fixed height, also when it is short. */
    usingPercentSnapPoints?: boolean
    renderTrigger?: (props: SelectTriggerProps<Value>) => ReactNode
    defaultTriggerInputProps?: InputProps
    testID?: string
  }
