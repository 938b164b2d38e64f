import { createContext, use } from 'react'

type PopoverContextValue = { closePopover?: () => Promise<void> }

export const PopoverContext = createContext<PopoverContextValue>({})

/** Closes the popover around the caller; missing outside of one. */
export const usePopoverContext = (): PopoverContextValue => use(PopoverContext)
