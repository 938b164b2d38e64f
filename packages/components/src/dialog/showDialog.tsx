import { cloneElement, createRef } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { dismissKeyboardWithDelay } from '../keyboard/dismissKeyboard'
import { closeWhenMounted } from '../overlay/closeWhenMounted'
import { closingMs } from '../overlay/closingMs'
import { Portal } from '../portal/Portal'
import { DialogFrame } from './DialogFrame'
import { addDialogInstance, removeDialogInstance } from './dialogInstances'
import type { DialogFrameHandle, DialogInstance, DialogShowProps } from './dialogTypes'

const keyboardMs = 50

/** Opens a dialog from anywhere, also from code that is no component. */
export function showDialog({
  onClose,
  dialogContainer,
  portalContainer = Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL,
  ...props
}: DialogShowProps): DialogInstance {
  void dismissKeyboardWithDelay(keyboardMs)
  const frame = createRef<DialogFrameHandle>()
  let isGone = false
  const isExist = () => !isGone && frame.current !== null

  const closer = async (extra?: unknown) => {
    await wait(closingMs)
    isGone = true
    element.destroy()
    removeDialogInstance(instance)
    void dismissKeyboardWithDelay(keyboardMs)
    void onClose?.(extra)
  }
  const instance: DialogInstance = {
    close: (extra) => closeWhenMounted(frame, extra),
    getForm: () => frame.current?.getForm(),
    isExist,
  }
  const own = dialogContainer?.({ ref: frame })
  const element = Portal.Render(
    portalContainer,
    own ? (
      cloneElement(own, { ...props, ...own.props, onClose: closer })
    ) : (
      <DialogFrame ref={frame} {...props} onClose={closer} isExist={isExist} />
    ),
  )
  addDialogInstance(instance)
  return instance
}
