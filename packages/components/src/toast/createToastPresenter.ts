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
  /** A notice takes the place of the one that says the same, so that they never cover the page. */
  saying?: string
  /** Runs once, when the notice leaves. */
  onClose?: () => void
}

/** What its host shows now, the newest last. A notice waits for the host, which also counts its time. */
export function createToastPresenter() {
  const notices = createSignal<readonly Notice[]>([])
  const sayings = new Map<string, Notice>()
  let ids = 0
  return {
    notices,
    show({ renderContent, duration, saying, onClose }: Message): { close: () => void } {
      const earlier = saying === undefined ? undefined : sayings.get(saying)
      earlier?.close()
      const notice: Notice = {
        id: earlier?.id ?? ids++,
        duration,
        renderContent,
        close: () => {
          if (!notices.get().includes(notice)) return
          notices.set(notices.get().filter((other) => other !== notice))
          if (saying !== undefined) sayings.delete(saying)
          onClose?.()
        },
      }
      if (saying !== undefined) sayings.set(saying, notice)
      notices.set([...notices.get(), notice])
      return { close: notice.close }
    },
  }
}
