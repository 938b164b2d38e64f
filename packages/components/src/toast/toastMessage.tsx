import type { ReactNode } from 'react'
import { Icon } from '../icons/Icon'
import { Spinner } from '../primitives/Spinner'
import { createRecentToasts } from './createRecentToasts'
import { showMessage } from './showMessage'
import { ToastContent } from './ToastContent'

export type ToastKind = 'success' | 'error' | 'message' | 'loading'

export type ToastOptions = {
  /** Several lines are shown as such. */
  title: string
  message?: string
  /** Milliseconds; Infinity keeps it until its handle closes it. */
  duration?: number
  /** Counts only the time in which it can be read. Missing: so does all but praise. */
  mustBeSeen?: boolean
  /** While one with this id shows, further ones don't. */
  toastId?: string
  actions?: ReactNode
  actionsAlign?: 'left' | 'right'
  onClose?: () => void
}

type ToastHandle = { close: () => void }

const icons: Partial<Record<ToastKind, ReactNode>> = {
  success: <Icon name="CheckRadioSolid" size="$5" color="$iconSuccess" />,
  error: <Icon name="ErrorSolid" size="$5" color="$iconCritical" />,
  loading: <Spinner color="$iconSubdued" />,
}

const recentToasts = createRecentToasts({ now: () => performance.now() })

/** Answers nothing when a toast with the same id shows already. */
export function toastMessage({
  kind,
  ...options
}: ToastOptions & { kind: ToastKind }): ToastHandle | undefined {
  const { title, message, duration = 5000, toastId, actions, actionsAlign, onClose } = options
  const isPraise = kind === 'success'
  if (toastId && !recentToasts.take({ id: toastId, duration })) return undefined
  return showMessage({
    duration,
    // What lasts belongs to its caller, who closes it.
    saying: Number.isFinite(duration) ? [kind, title, message].join('\n') : undefined,
    isPraise,
    mustBeSeen: options.mustBeSeen ?? !isPraise,
    renderContent: ({ width }) => (
      <ToastContent
        title={title}
        message={message}
        icon={icons[kind]}
        maxWidth={width}
        actions={actions}
        actionsAlign={actionsAlign}
      />
    ),
    onClose: () => {
      if (toastId) recentToasts.release(toastId)
      onClose?.()
    },
  })
}
