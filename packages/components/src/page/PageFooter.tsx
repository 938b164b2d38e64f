import type { ReactNode } from 'react'
import { createPortal } from 'react-dom'
import { usePageContext } from './PageContext'
import { PageFooterActions, type PageFooterActionsProps } from './PageFooterActions'

type PageFooterProps = PageFooterActionsProps & {
  /** Takes the place of the buttons. */
  children?: ReactNode
}

/** May stand anywhere in the page: it is drawn beneath the content, which doesn't scroll it away. */
export function PageFooter({ children, ...actions }: PageFooterProps) {
  const slot = usePageContext().footerRef?.current
  return slot instanceof Element && createPortal(children ?? <PageFooterActions {...actions} />, slot)
}
