/*
 * Carries the open values from an accordion to its items, and the state of an item to its trigger
 * and content.
 */
import { createContext } from 'react'

type AccordionState = { open: readonly string[]; toggle: (value: string) => void }
type ItemState = { value: string; isOpen: boolean; disabled: boolean; contentId: string }

export const AccordionContext = createContext<AccordionState>({ open: [], toggle: () => undefined })
export const AccordionItemContext = createContext<ItemState>({
  value: '',
  isOpen: false,
  disabled: false,
  contentId: '',
})
