import type { ReactNode } from 'react'
import { Page, type PageCloseExtra } from '@components/index'
import type { DappApproveAction } from './useDappApproveAction'
import { useDappCloseHandler } from './useDappCloseHandler'

/** The page of a site's request. However it is closed, the site gets an answer. */
export function DappOpenModalPage({
  dappApprove,
  onClose,
  children,
}: {
  dappApprove: DappApproveAction
  onClose?: (extra?: PageCloseExtra) => void
  children: ReactNode
}) {
  return (
    <Page scrollEnabled onClose={useDappCloseHandler(dappApprove, onClose)}>
      <Page.Header headerShown={false} />
      {children}
    </Page>
  )
}
