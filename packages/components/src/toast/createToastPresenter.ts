import type { ReactNode } from 'react'
import { createSignal } from '../portal/createSignal'
import type { SizeValue } from '../style/settings'

export type Notice = {
  id: number
  duration: number
  renderContent: (room: { width: SizeValue }) => ReactNode
  close: () => void
}

type Message = Pick<Notice, 'renderContent' | 'duration'> & {
  /** Runs once, when the notice leaves. */
  onClose?: () => void
}

/** What its host shows now, the newest last. A notice waits for the host, which also counts its time. */
export function createToastPresenter() {
  const notices = createSignal<readonly Notice[]>([])
  let ids = 0
  return {
    notices,
    show({ renderContent, duration, onClose }: Message): { close: () => void } {
      const notice: Notice = {
        id: ids++,
        duration,
        renderContent,
        close: () => {
          if (!notices.get().includes(notice)) return
          notices.set(notices.get().filter((other) => other !== notice))
          onClose?.()
        },
      }
      notices.set([...notices.get(), notice])
      return { close: notice.close }
    },
  }
}
