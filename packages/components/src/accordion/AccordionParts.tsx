/*
 * Draws the parts of an accordion. An item looks for its value among the open ones and passes the
 * answer down by context; the trigger toggles that value, and the content shows or hides by the
 * same flag. Trigger and content must therefore stand inside an item, and two items with the same
 * value would open together.
 */
import { use, useId, useState, type ReactNode } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { Stack, XStack } from '../primitives/stacks'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'
import { AccordionContext, AccordionItemContext } from './AccordionContext'

export function AccordionItem({ value, disabled = false, ...props }: StackProps & { value: string }) {
  const isOpen = use(AccordionContext).open.includes(value)
  // Ties the trigger's `aria-controls` to the content's `id`.
  const contentId = useId()
  return (
    <AccordionItemContext value={{ value, isOpen, disabled, contentId }}>
      <Stack {...props} />
    </AccordionItemContext>
  )
}

type AccordionTriggerProps = Omit<StackProps, 'children'> & {
  children?: ReactNode | ((state: { open: boolean }) => ReactNode)
}

export function AccordionTrigger({ children, onPress, ...props }: AccordionTriggerProps) {
  const { toggle } = use(AccordionContext)
  const { value, isOpen, disabled, contentId } = use(AccordionItemContext)
  return (
    <XStack
      role="button"
      aria-expanded={isOpen}
      aria-controls={contentId}
      alignItems="center"
      justifyContent="space-between"
      minHeight="$11"
      borderRadius="$2"
      focusVisibleStyle={focusRing}
      disabled={disabled}
      {...props}
      onPress={(event) => {
        // The toggle runs before the caller's `onPress`, which therefore can't hold it back.
        toggle(value)
        return onPress?.(event)
      }}
    >
      {typeof children === 'function' ? children({ open: isOpen }) : children}
    </XStack>
  )
}

/**
 * A grid row can move between `0fr` and `1fr` without a measured height. The box inside needs its
 * zero minimum height and hidden overflow to shrink to nothing.
 */
const styleOf = createStyler('display:grid;')
const growing: BoxSettings = { animation: 'medium' }

/** Drawn when it is first opened, and kept from then on. */
export function AccordionContent({ children, ...props }: StackProps) {
  const { isOpen, contentId } = use(AccordionItemContext)
  const [wasOpen, setWasOpen] = useState(isOpen)
  // Set while rendering, so React renders again at once, with the children in place. The check of
  // `wasOpen` stops it after one repeat.
  if (isOpen && !wasOpen) setWasOpen(true)
  return (
    <div
      id={contentId}
      className={styleOf(growing).box}
      style={{ gridTemplateRows: isOpen ? '1fr' : '0fr' }}
      inert={!isOpen}
    >
      <Stack minHeight={0} overflow="hidden">
        {wasOpen && <Stack {...props}>{children}</Stack>}
      </Stack>
    </div>
  )
}
