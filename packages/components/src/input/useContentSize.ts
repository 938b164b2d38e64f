import { useEffect, useLayoutEffect, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'

/** Measured on a copy: were the field itself made small for it, the page beneath would scroll. */
function fitToText(field?: Element): void {
  const isArea = field instanceof HTMLTextAreaElement
  if (!isArea && !(field instanceof HTMLInputElement)) return
  // Not shown yet.
  if (field.offsetWidth === 0) return
  const { paddingLeft, paddingRight, lineHeight } = getComputedStyle(field)
  const padding = parseFloat(paddingLeft) + parseFloat(paddingRight)
  const copy = field.cloneNode() as typeof field
  copy.value = field.value || field.placeholder
  Object.assign(copy.style, {
    position: 'absolute',
    visibility: 'hidden',
    flex: 'none',
    overflow: 'hidden',
    padding: 0,
    minWidth: 0,
    minHeight: 0,
    height: 0,
    width: isArea ? `${field.clientWidth - padding}px` : 0,
  })
  field.after(copy)
  const { scrollWidth, scrollHeight } = copy
  copy.remove()
  if (isArea) field.rows = Math.max(1, Math.round(scrollHeight / parseFloat(lineHeight)))
  // With room for the caret.
  else field.style.width = `${scrollWidth + padding + 2}px`
}

/** Sizes a field by its text where the browser can't: Firefox, and Safari up to 26.1. */
export function useContentSize(field: RefObject<unknown>, isWanted: boolean): void {
  const isMissing = isWanted && !CSS.supports('field-sizing', 'content')
  useLayoutEffect(() => {
    if (isMissing) fitToText(hostElementOf(field))
  })
  useEffect(() => {
    const element = isMissing && hostElementOf(field)
    if (!element) return undefined
    // When it is shown, or the phone is turned. Within the observer's own turn, a new size would be an error.
    const resizes = new ResizeObserver(() => requestAnimationFrame(() => fitToText(element)))
    resizes.observe(element)
    return () => resizes.disconnect()
  }, [field, isMissing])
}
