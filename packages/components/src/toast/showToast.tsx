/*
 * Renders a toast into a portal and returns a handle that closes it through its ref. When the
 * toast reports its closing, the portal's element is destroyed after a wait, and the caller's
 * onClose runs last.
 */
import { createRef } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { dismissKeyboard } from '../keyboard/dismissKeyboard'
import { closeWhenMounted, type Closable } from '../overlay/closeWhenMounted'
import { closingMs } from '../overlay/closingMs'
import { Portal } from '../portal/Portal'
import { ShowCustom, type ShowCustomProps } from './ShowCustom'

type ShowToastProps = Omit<ShowCustomProps, 'ref' | 'onClose'> & { onClose?: (extra?: unknown) => void }

/** Shows a toast with contents of its own until it is closed. */
export function showToast({ onClose, ...props }: ShowToastProps): Closable {
  dismissKeyboard()
  const view = createRef<Closable>()
  const element = Portal.Render(
    Portal.Constant.TOASTER_OVERLAY_PORTAL,
    <ShowCustom
      {...props}
      ref={view}
      onClose={async (extra) => {
        await wait(closingMs)
        element.destroy()
        onClose?.(extra)
      }}
    />,
  )
  // Gets the ref itself, as its current value may still be null when the caller closes early.
  return { close: (extra) => closeWhenMounted(view, extra) }
}
