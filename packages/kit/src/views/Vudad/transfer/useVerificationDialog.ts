import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInPageDialog, type DialogInstance, type DialogShowProps } from '@components/index'

/** A dialog of the one step between the start and the sending. Whoever closes it cancels the transfer. */
export function useVerificationDialog() {
  const { show } = useInPageDialog()
  const opened = useRef<DialogInstance>(undefined)
  useEffect(() => () => void opened.current?.close({ isDone: true }), [])
  return {
    open: (props: DialogShowProps) => {
      opened.current = show({
        ...props,
        showFooter: false,
        disableDrag: true,
        dismissOnOverlayPress: false,
        onClose: (extra) => {
          if (!extra) void backgroundApiProxy.serviceVudadTransfer.cancelTransfer()
        },
      })
    },
    finish: () => opened.current?.close({ isDone: true }),
  }
}
