/*
 * Keeps which items of an accordion are open and shares that, with a way to toggle one, through
 * `AccordionContext`. Both types work on a list of open values inside; only the callbacks differ,
 * a string for `single` and an array for `multiple`.
 */
import { useState } from 'react'
import type { StackProps } from '../primitives/createStack'
import { YStack } from '../primitives/stacks'
import { withStaticProperties } from '../utils/withStaticProperties'
import { AccordionContext } from './AccordionContext'
import { AccordionContent, AccordionItem, AccordionTrigger } from './AccordionParts'

export type AccordionProps = StackProps &
  (
    | {
        type: 'single'
        /** The open item can be closed without opening another. */
        collapsible?: boolean
        /** The open item. Without it the accordion keeps that by itself. */
        value?: string
        defaultValue?: string
        onValueChange?: (value: string) => void
      }
    | {
        type: 'multiple'
        value?: readonly string[]
        defaultValue?: readonly string[]
        onValueChange?: (value: string[]) => void
      }
  )

/**
 * The empty string stands for nothing open: `''` gives `[]`, and `'a'` gives `['a']`.
 */
const listOpen = (value: string | readonly string[] = []): readonly string[] =>
  typeof value === 'string' ? [value].filter(Boolean) : value

function AccordionFrame(props: AccordionProps) {
  const { value, defaultValue, onValueChange: _change, ...settings } = props
  const [own, setOwn] = useState(() => listOpen(defaultValue))
  // A given `value` wins. `toggle` still writes the own state then, but it isn't read.
  const open = value === undefined ? own : listOpen(value)

  const toggle = (item: string) => {
    const others = open.filter((other) => other !== item)
    // With `a` and `b` open, toggling `b` leaves one of two, so it was open; toggling `c` leaves
    // both, so it was closed.
    const isOpen = others.length < open.length
    if (props.type === 'multiple') {
      const next = isOpen ? others : [...open, item]
      setOwn(next)
      props.onValueChange?.(next)
    } else if (!isOpen || props.collapsible) {
      // The open item of a `single` accordion gets here only if it is `collapsible`. Its closing
      // is told as `''`, which `listOpen` reads as nothing open.
      setOwn(isOpen ? [] : [item])
      props.onValueChange?.(isOpen ? '' : item)
    }
  }
  return (
    <AccordionContext value={{ open, toggle }}>
      <YStack {...settings} />
    </AccordionContext>
  )
}

/** Items that open and close under their triggers. */
export const Accordion = withStaticProperties(AccordionFrame, {
  Item: AccordionItem,
  Trigger: AccordionTrigger,
  Content: AccordionContent,
})
