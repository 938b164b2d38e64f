/*
 * Carries the page and modal contexts of an opener over to content rendered elsewhere in the tree.
 * The hook has to run in the opener, where the contexts still have its values; its result is
 * passed to the provider, which sets them again around the children.
 */
import { use, type ReactNode } from 'react'
import { ModalNavigatorContext, type ModalNavigatorContextValue } from '../page/ModalNavigatorContext'
import { PageContext, type PageContextValue } from '../page/PageContext'
import { PageTypeContext, type EPageType } from '../page/PageTypeContext'

export type OpenerContexts = {
  modalNavigatorContext?: ModalNavigatorContextValue
  pageContextValue?: PageContextValue
  pageType?: EPageType
}

/** What content drawn in a layer would lose of the page that opened it. */
export const useOpenerContexts = (): OpenerContexts => ({
  modalNavigatorContext: use(ModalNavigatorContext),
  pageContextValue: use(PageContext),
  pageType: use(PageTypeContext).pageType,
})

/**
 * Kept outside the component so that the fallbacks are the same objects on every render and don't
 * make the contexts' readers render again.
 */
const noModal: ModalNavigatorContextValue = { portalId: '' }
const noPage: PageContextValue = { footerRef: { current: null } }

/** Hands them on to it. */
export function ModalPortalProvider({
  contexts,
  children,
}: {
  contexts: OpenerContexts
  children: ReactNode
}) {
  const { modalNavigatorContext = noModal, pageContextValue = noPage, pageType } = contexts
  return (
    <ModalNavigatorContext value={modalNavigatorContext}>
      <PageContext value={pageContextValue}>
        <PageTypeContext value={{ pageType }}>{children}</PageTypeContext>
      </PageContext>
    </ModalNavigatorContext>
  )
}
