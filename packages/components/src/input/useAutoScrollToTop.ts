import { useEffect, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'

/** When it is left, a field shows the beginning of its text again. Without a delay given it stays as it is. */
export function useAutoScrollToTop(field: RefObject<unknown>, delayMs?: number): void {
  useEffect(() => {
    const element = hostElementOf(field)
    if (!element || delayMs === undefined) return undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const onBlur = () => {
      timer = setTimeout(() => element.scrollTo({ top: 0, left: 0 }), delayMs)
    }
    const onFocus = () => clearTimeout(timer)
    element.addEventListener('blur', onBlur)
    element.addEventListener('focus', onFocus)
    return () => {
      clearTimeout(timer)
      element.removeEventListener('blur', onBlur)
      element.removeEventListener('focus', onFocus)
    }
  }, [field, delayMs])
}
