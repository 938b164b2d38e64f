import { useEffect, useSyncExternalStore } from 'react'
import { AnimatePresence } from '../animation/AnimatePresence'
import { WindowLayer } from '../overlay/WindowLayer'
import { YStack } from '../primitives/stacks'
import { belowHeaders } from './belowHeaders'
import type { Notice } from './createToastPresenter'
import { toastPresenter } from './showMessage'
import { ToastBox } from './ToastBox'

const width = 'calc(min(100vw - 64px, 640px))'

function NoticeBox({ notice }: { notice: Notice }) {
  useEffect(() => {
    if (!Number.isFinite(notice.duration)) return undefined
    const timer = setTimeout(notice.close, notice.duration)
    return () => clearTimeout(timer)
  }, [notice])

  return <ToastBox onSwipe={notice.close}>{notice.renderContent({ width })}</ToastBox>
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
