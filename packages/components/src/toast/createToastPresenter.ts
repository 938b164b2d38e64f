import type { ReactNode } from 'react'
import { createSignal } from '../portal/createSignal'
import type { SizeValue } from '../style/settings'

export type Notice = {
  id: number
  /** A notice takes the place of the one that says the same, so that they never cover the page. */
  saying?: string
  /** It says only that something went well, and goes when a page needs its room. */
  isPraise?: boolean
  /** It tells of what went wrong or of money: its time runs only while somebody can read it. */
  mustBeSeen?: boolean
  duration: number
  renderContent: (room: { width: SizeValue }) => ReactNode
  close: () => void
}

type Message = Pick<Notice, 'renderContent' | 'duration' | 'saying' | 'isPraise' | 'mustBeSeen'> & {
  /** Runs once, when the notice leaves. */
  onClose?: () => void
}

/** What its host shows now, the newest last. A notice waits for the host, which also counts its time. */
export function createToastPresenter() {
  const notices = createSignal<readonly Notice[]>([])
  let ids = 0
  return {
    notices,
    show({ onClose, ...message }: Message): { close: () => void } {
      const { saying } = message
      const earlier = notices.get().find((notice) => saying !== undefined && notice.saying === saying)
      earlier?.close()
      const notice: Notice = {
        ...message,
        id: earlier?.id ?? ids++,
        close: () => {
          if (!notices.get().includes(notice)) return
          notices.set(notices.get().filter((other) => other !== notice))
          onClose?.()
        },
      }
      notices.set([...notices.get(), notice])
      return { close: notice.close }
    },
    /** For a page whose first lines must be read. What went wrong stays. */
    makeRoom(): void {
      for (const notice of notices.get()) if (notice.isPraise) notice.close()
    },
  }
}
