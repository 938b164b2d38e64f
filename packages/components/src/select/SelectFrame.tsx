/*
 * Keeps the open state of a select and shares it, with the rows and the chosen label, through
 * context. A chosen row closes the list first and tells the owner afterwards. The value itself
 * stays with the owner: a choice shows only when new props bring it back.
 */
import { useLayoutEffect, useRef, useState, type ReactNode } from 'react'
import type { View } from 'react-native'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { Stack } from '../primitives/stacks'
import { SelectContext } from './SelectContext'
import type { SelectItem, SelectProps } from './selectTypes'

/** The list is on its way out when the choice is told. */
const tellChoiceMs = 150
const longestFitted = 10

export const plainValueOf = <Value,>(props: SelectProps<Value>): Value | undefined =>
  props.labelInValue ? props.value?.value : props.value

/** Holds what the trigger and the list of a select share. */
export function SelectFrame<Value>({ children, ...props }: SelectProps<Value> & { children: ReactNode }) {
  const { items = [], sections = [], onOpenChange, usingPercentSnapPoints = false } = props
  const { title, placement, offset, sheetProps, floatingPanelProps, placeholder, disabled } = props
  const [isOpen, setIsOpen] = useState(false)
  // The open state once more, as a ref: two calls in one event would both see the old `isOpen`,
  // while the ref has changed by the second one.
  const latest = useRef(false)
  const latestProps = useRef<SelectProps<Value>>(props)
  // Runs after each render, so a choice told late reaches the `onChange` of the newest props and
  // not the one from the time of the press.
  useLayoutEffect(() => {
    latestProps.current = props
  })
  const anchor = useRef<View>(null)
  const value = plainValueOf(props)

  const changeOpenStatus = (next: boolean) => {
    // A trigger's own handler and the box around it may both answer one press.
    if (next === latest.current) return
    latest.current = next
    setIsOpen(next)
    void setTimeoutPromised(() => onOpenChange?.(next))
  }
  const choose = ({ value: chosen, label }: SelectItem<Value>) => {
    changeOpenStatus(false)
    void setTimeoutPromised(() => {
      const owner = latestProps.current
      return owner.labelInValue ? owner.onChange?.({ value: chosen, label }) : owner.onChange?.(chosen)
    }, tellChoiceMs)
  }
  // The position tells apart rows of a group with equal value and label. Values are compared with
  // `===`, so an object counts as chosen only if it is the very object of the item.
  const toRow = (item: SelectItem<Value>, at: number) => ({
    ...item,
    key: `${String(item.value)}-${item.label}-${at}`,
    testID: `select-item-${String(item.value)}`,
    isChosen: item.value === value,
    choose: () => choose(item),
  })
  // Sections come first, so their label wins when a value also occurs in `items`.
  const all = [...sections.flatMap((section) => section.data), ...items]

  return (
    <SelectContext
      value={{
        isOpen,
        changeOpenStatus,
        label: (value && all.find((item) => item.value === value)?.label) || '',
        // Items without a section form the last group, which has no title.
        listGroups: () => [
          ...sections.map((section) => ({ title: section.title, rows: section.data.map(toRow) })),
          { rows: items.map(toRow) },
        ],
        isLong: usingPercentSnapPoints || items.length > longestFitted,
        anchor,
        title,
        placement,
        offset,
        sheetProps,
        floatingPanelProps,
        placeholder,
        disabled,
      }}
    >
      <Stack ref={anchor}>{children}</Stack>
    </SelectContext>
  )
}
