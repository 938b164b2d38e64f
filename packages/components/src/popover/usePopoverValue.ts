import { useState } from 'react'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { dismissKeyboardWithDelay } from '../keyboard/dismissKeyboard'

const keyboardMs = 50

/** A popover's open state, held by its owner when `open` is given. */
export function usePopoverValue(
  open: boolean | undefined,
  onOpenChange: ((isOpen: boolean) => void) | undefined,
  trackID: string | undefined,
) {
  const [isOwnOpen, setIsOwnOpen] = useState(false)
  const isControlled = open !== undefined

  const change = (isOpen: boolean) => {
    if (!isControlled) setIsOwnOpen(isOpen)
    onOpenChange?.(isOpen)
    const { popoverOpen, popoverClose } = defaultLogger.ui.popover
    if (trackID) (isOpen ? popoverOpen : popoverClose)({ trackId: trackID })
    void dismissKeyboardWithDelay(keyboardMs)
  }

  return {
    isOpen: isControlled ? open : isOwnOpen,
    /** For the body's own ways to close, of which only a holding owner is told. */
    onOpenChange: isControlled ? onOpenChange : setIsOwnOpen,
    openPopover: () => change(true),
    closePopover: async () => change(false),
  }
}
