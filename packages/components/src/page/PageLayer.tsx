import { useId, useMemo, type ReactNode } from 'react'
import { Portal } from '../portal/Portal'
import { PageContext } from './PageContext'

/** The place of one page, with a layer for the dialogs that belong to it: what covers the page covers them too. */
export function PageLayer({ children }: { children: ReactNode }) {
  const pagePortalId = useId()
  const context = useMemo(() => ({ pagePortalId }), [pagePortalId])
  return (
    <PageContext value={context}>
      {children}
      <Portal.Container name={pagePortalId} />
    </PageContext>
  )
}
