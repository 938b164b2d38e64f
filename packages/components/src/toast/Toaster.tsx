/*
 * Draws the notices held by the shared presenter and counts down the time of each. The list
 * arrives through a subscription to the presenter's signal. A box starts its countdown in an
 * effect and ends it by calling the notice's own close, which takes the notice out of the signal
 * and so redraws the list.
 */
import { useEffect, useRef, useSyncExternalStore } from 'react'
import type { View } from 'react-native'
import { AnimatePresence } from '../animation/AnimatePresence'
import { hostElementOf } from '../overlay/hostElementOf'
import { WindowLayer } from '../overlay/WindowLayer'
import { YStack } from '../primitives/stacks'
import { belowHeaders } from './belowHeaders'
import type { Notice } from './createToastPresenter'
import { runOnceSeen } from './runOnceSeen'
import { toastPresenter } from './showMessage'
import { ToastBox } from './ToastBox'

const width = 'calc(min(100vw - 64px, 640px))'

function NoticeBox({ notice }: { notice: Notice }) {
  const box = useRef<View>(null)
  useEffect(() => {
    const { duration, mustBeSeen, close } = notice
    // setTimeout turns Infinity into almost no delay, which would close a lasting notice at once.
    if (!Number.isFinite(duration)) return undefined
    const element = hostElementOf(box)
    if (mustBeSeen && element) return runOnceSeen({ element, seenMs: duration, run: close })
    const timer = setTimeout(close, duration)
    // A replacement keeps its predecessor's id, so its box stays mounted; the new notice object
    // reruns the effect and restarts the time.
    return () => clearTimeout(timer)
  }, [notice])

  return (
    <ToastBox ref={box} onSwipe={notice.close}>
      {notice.renderContent({ width })}
    </ToastBox>
  )
}

/** The place of the notices, above everything else in the window. */
export function Toaster() {
  const { notices } = toastPresenter
  const shown = useSyncExternalStore(notices.subscribe, notices.get)
  return (
    <WindowLayer name="toasts" {...belowHeaders}>
      <YStack alignSelf="center" gap="$2" aria-live="polite">
        <AnimatePresence>
          {shown.map((notice) => (
            <NoticeBox key={notice.id} notice={notice} />
          ))}
        </AnimatePresence>
      </YStack>
    </WindowLayer>
  )
}
