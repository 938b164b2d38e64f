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
        defaultValue?: string
        onValueChange?: (value: string) => void
      }
    | { type: 'multiple'; defaultValue?: readonly string[]; onValueChange?: (value: string[]) => void }
  )

const listOpen = ({ defaultValue = [] }: AccordionProps): readonly string[] =>
  typeof defaultValue === 'string' ? [defaultValue].filter(Boolean) : defaultValue

function AccordionFrame(props: AccordionProps) {
  const [open, setOpen] = useState(() => listOpen(props))
  const { defaultValue: _value, onValueChange: _change, ...settings } = props

  const toggle = (value: string) => {
    const others = open.filter((other) => other !== value)
    const isOpen = others.length < open.length
    if (props.type === 'multiple') {
      const next = isOpen ? others : [...open, value]
      setOpen(next)
      props.onValueChange?.(next)
    } else if (!isOpen || props.collapsible) {
      setOpen(isOpen ? [] : [value])
      props.onValueChange?.(isOpen ? '' : value)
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
