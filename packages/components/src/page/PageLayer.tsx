import { useId, useLayoutEffect, useMemo, useRef, type ReactNode } from 'react'
import type { View } from 'react-native'
import { hostElementOf } from '../overlay/hostElementOf'
import { overlayStack } from '../overlay/overlayStack'
import { Portal } from '../portal/Portal'
import { Stack } from '../primitives/stacks'
import { PageContext } from './PageContext'

/** The place of one page, with a layer for the dialogs that belong to it: what covers the page covers them too. */
export function PageLayer({ children }: { children: ReactNode }) {
  const pagePortalId = useId()
  const context = useMemo(() => ({ pagePortalId }), [pagePortalId])
  const contentRef = useRef<View>(null)
  const dialogsRef = useRef<View>(null)
  useLayoutEffect(() => {
    const content = hostElementOf(contentRef)
    const dialogs = hostElementOf(dialogsRef)
    return content && dialogs && overlayStack.addPage({ content, dialogs })
  }, [])

  return (
    <PageContext value={context}>
      <Stack ref={contentRef} flex={1}>
        {children}
      </Stack>
      {/* Also above the page's header. */}
      <Stack ref={dialogsRef} position="absolute" inset={0} zIndex={1} pointerEvents="box-none">
        <Portal.Container name={pagePortalId} />
      </Stack>
    </PageContext>
  )
}
