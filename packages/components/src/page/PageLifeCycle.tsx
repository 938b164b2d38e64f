/*
 * Runs a page's callbacks from an effect, drawing nothing. On unmounting, onUnmounted comes before
 * onClose, and the ref is read only then, so an extra written just before closing still arrives.
 */
import { useEffect, useEffectEvent, type RefObject } from 'react'
import type { PageCloseExtra } from './PageContext'

type PageLifeCycleProps = {
  onMounted?: () => void
  onUnmounted?: () => void
  /** Called whatever closed the page. */
  onClose?: (extra?: PageCloseExtra) => void
  closeExtraRef?: RefObject<PageCloseExtra | undefined>
}

export function PageLifeCycle({ onMounted, onUnmounted, onClose, closeExtraRef }: PageLifeCycleProps) {
  const begin = useEffectEvent(() => onMounted?.())
  const end = useEffectEvent(() => {
    onUnmounted?.()
    onClose?.(closeExtraRef?.current)
  })
  useEffect(() => {
    begin()
    return () => end()
  }, [])
  return null
}
