import { useSyncExternalStore } from 'react'
import { createSignal } from '../portal/createSignal'

export type EdgeInsets = { top: number; right: number; bottom: number; left: number }

const sides = ['top', 'right', 'bottom', 'left']

/** A page learns of notches and system bars through its styles only: an unseen box has them as its padding. */
function watchInsets() {
  const probe = document.createElement('div')
  const padding = sides.map((side) => `env(safe-area-inset-${side}, 0px)`).join(' ')
  probe.style.cssText = `position:fixed;visibility:hidden;pointer-events:none;padding:${padding}`
  document.body.append(probe)

  const read = (): EdgeInsets => {
    const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe)
    const toPoints = (length: string) => Number.parseFloat(length) || 0
    return {
      top: toPoints(paddingTop),
      right: toPoints(paddingRight),
      bottom: toPoints(paddingBottom),
      left: toPoints(paddingLeft),
    }
  }
  const insets = createSignal(read())
  window.addEventListener('resize', () => {
    const next = read()
    if (Object.values(next).join() !== Object.values(insets.get()).join()) insets.set(next)
  })
  return insets
}

let watched: ReturnType<typeof watchInsets> | undefined
const safeAreaInsets = () => (watched ??= watchInsets())

/** What notches and the phone's own bars take of the window's edges. A style can say `env(safe-area-inset-top)`. */
export function useSafeAreaInsets(): EdgeInsets {
  const insets = safeAreaInsets()
  return useSyncExternalStore(insets.subscribe, insets.get)
}
