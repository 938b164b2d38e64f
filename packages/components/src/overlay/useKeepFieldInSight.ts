import { useEffect } from 'react'
import { useWindowDimensions, type View } from 'react-native'
import { showFocusedField } from '../keyboard/showFocusedField'
import { hostElementOf } from './hostElementOf'

/** Also one that takes the focus at once, and when the soft keyboard comes and the panel gets lower. */
export function useKeepFieldInSight(panel: { current: View | null }, isOpen: boolean): void {
  // Where the keyboard covers the window, only this tells of it. By the effect, the panel has its new height.
  const { height } = useWindowDimensions()
  useEffect(() => {
    if (isOpen) showFocusedField(hostElementOf(panel))
  }, [panel, isOpen, height])
  useEffect(() => {
    if (!isOpen) return undefined
    const element = hostElementOf(panel)
    // Not beneath a finger that is just pressing.
    const showSoon = () => requestAnimationFrame(() => showFocusedField(element))
    element?.addEventListener('focusin', showSoon)
    return () => element?.removeEventListener('focusin', showSoon)
  }, [panel, isOpen])
}
