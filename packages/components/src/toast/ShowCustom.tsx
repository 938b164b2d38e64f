/*
 * Shows a toast with the caller's own content and lets it be closed by a swipe or through the ref.
 * The promise from onClose is kept as state, and its presence removes the box, while
 * AnimatePresence lets it play its exit.
 */
import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react'
import { AnimatePresence } from '../animation/AnimatePresence'
import type { Closable } from '../overlay/closeWhenMounted'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { belowHeaders } from './belowHeaders'
import { ToastBox } from './ToastBox'

export type ShowCustomProps = Omit<StackProps, 'ref' | 'children'> & {
  ref?: Ref<Closable>
  /** Gets what the toast was closed with, and answers when it is gone. */
  onClose: (extra?: unknown) => Promise<void>
  children: ReactNode
}

export function ShowCustom({ ref, onClose, children, ...props }: ShowCustomProps) {
  const [closing, setClosing] = useState<Promise<void>>()
  const close = (extra?: unknown) => {
    // Once a close has been rendered, further calls get the same promise and onClose is not called
    // again; their extra is dropped.
    if (closing) return closing
    const closed = onClose(extra)
    setClosing(closed)
    return closed
  }
  useImperativeHandle(ref, () => ({ close }))

  return (
    <Stack alignSelf="center" {...belowHeaders}>
      <AnimatePresence>
        {!closing && (
          <ToastBox key="toast" maxWidth="calc(100vw - 32px)" onSwipe={() => void close()} {...props}>
            {children}
          </ToastBox>
        )}
      </AnimatePresence>
    </Stack>
  )
}
