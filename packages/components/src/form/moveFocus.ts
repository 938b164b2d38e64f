import type { KeyboardEvent } from 'react'

const steps: Record<string, number | undefined> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }

/** Lets the arrow keys move among the members of a group, and answers which one they have reached. */
export function moveFocus(event: KeyboardEvent, selector: string): HTMLElement | undefined {
  const step = steps[event.key]
  if (step === undefined) return undefined
  event.preventDefault()
  const members = [
    ...event.currentTarget.querySelectorAll<HTMLElement>(`${selector}:not([aria-disabled="true"])`),
  ]
  const at = members.findIndex((member) => member === document.activeElement)
  const next = members.at((at < 0 ? Math.min(step, 0) : at + step) % members.length)
  next?.focus()
  return next
}

/** Where one thing is always chosen, moving chooses. */
export const moveChoice = (event: KeyboardEvent): void => moveFocus(event, '[role="radio"]')?.click()
