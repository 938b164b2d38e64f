import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import type { View } from 'react-native'
import { hostElementOf } from './hostElementOf'
import { overlayStack } from './overlayStack'
import { useWindowLevel } from './WindowLayer'

export type OverlayState = {
  isOpen: boolean
  isModal?: boolean
  isTransient?: boolean
  onBack: () => void
}

/** Puts what it returns the references for on the stack for as long as it is open. */
export function useOverlay({ isOpen, isModal = true, isTransient = false, onBack }: OverlayState) {
  const rootRef = useRef<View>(null)
  const panelRef = useRef<View>(null)
  const level = useWindowLevel()
  const pressBack = useEffectEvent(onBack)

  useLayoutEffect(() => {
    const root = hostElementOf(rootRef)
    const panel = hostElementOf(panelRef)
    if (!isOpen || !root || !panel) return undefined
    return overlayStack.open({ root, panel, level, isModal, isTransient, onBack: () => pressBack() })
  }, [isOpen, level, isModal, isTransient])

  return { rootRef, panelRef }
}
