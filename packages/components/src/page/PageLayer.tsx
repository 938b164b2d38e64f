import { useId, useMemo, type ReactNode } from 'react'
import { Portal } from '../portal/Portal'
import { Stack } from '../primitives/stacks'
import { PageContext } from './PageContext'

/** The place of one page, with a layer for the dialogs that belong to it: what covers the page covers them too. */
export function PageLayer({ children }: { children: ReactNode }) {
  const pagePortalId = useId()
  const context = useMemo(() => ({ pagePortalId }), [pagePortalId])
  return (
    <PageContext value={context}>
      {children}
      {/* Also above the page's header. */}
      <Stack position="absolute" inset={0} zIndex={1} pointerEvents="box-none">
        <Portal.Container name={pagePortalId} />
      </Stack>
    </PageContext>
  )
}
