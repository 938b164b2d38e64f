import { useEffect, useState, useSyncExternalStore } from 'react'
import { AnimatePresence } from '../animation/AnimatePresence'
import { WindowLayer } from '../overlay/WindowLayer'
import { YStack } from '../primitives/stacks'
import type { Notice } from './createToastPresenter'
import { toastPresenter } from './showMessage'
import { ToastBox } from './ToastBox'

const width = 'calc(min(100vw - 64px, 640px))'

function NoticeBox({ notice }: { notice: Notice }) {
  const [isHeld, setIsHeld] = useState(false)
  useEffect(() => {
    if (isHeld || !Number.isFinite(notice.duration)) return undefined
    const timer = setTimeout(notice.close, notice.duration)
    return () => clearTimeout(timer)
  }, [notice, isHeld])

  return (
    <ToastBox
      onSwipe={notice.close}
      onMouseEnter={() => setIsHeld(true)}
      onMouseLeave={() => setIsHeld(false)}
    >
      {notice.renderContent({ width })}
    </ToastBox>
  )
}

/** The place of the notices, above everything else in the window. */
export function Toaster() {
  const { notices } = toastPresenter
  const shown = useSyncExternalStore(notices.subscribe, notices.get)
  return (
    <WindowLayer name="toasts" pt="calc(env(safe-area-inset-top) + 12px)">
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
