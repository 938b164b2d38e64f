/*
 * The common page for Lightning steps: a frame with the caller's content, and a footer to confirm.
 * With a site behind the request, the footer also reflects the result of the risk check; without
 * one, a plain footer does. Closing goes through the handler built from the caller's reject.
 */
import type { ReactNode } from 'react'
import { Page, type ClosePage } from '@components/index'
import { DAppRequestFooter } from '@kit/components/DappRequest/DAppRequestFooter'
import type { DappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { useDappCloseHandler } from '@kit/components/DappRequest/useDappCloseHandler'
import { useRiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { ConfirmFrame } from '../confirm/ConfirmFrame'

/** Asks what has to be known for a step over Lightning. For a site, it has the site's name above it. */
export function LightningPage({
  title,
  sourceInfo,
  dappApprove,
  confirmText,
  isReady = true,
  onConfirm,
  children,
}: {
  title: string
  sourceInfo: DappSourceInfo | undefined
  /** Refuses when the page is closed without an answer. */
  dappApprove: Pick<DappApproveAction, 'reject'>
  confirmText: string
  /**
   * Pages without input of their own can leave this out and be confirmed at once.
   */
  isReady?: boolean
  /**
   * Gets the means to close the page, so the caller decides when that happens.
   */
  onConfirm: (close: ClosePage) => unknown
  children: ReactNode
}) {
  // Hooks must run on every render, so this one is called without a site too, with an empty
  // origin.
  const risk = useRiskDetection({ origin: sourceInfo?.origin ?? '', peerCheck: sourceInfo?.peerCheck })
  // Both footers share this, so an unready page can't be confirmed through either.
  const confirmButtonProps = { disabled: !isReady }
  return (
    <Page scrollEnabled onClose={useDappCloseHandler(dappApprove)}>
      <ConfirmFrame title={title} sourceInfo={sourceInfo} risk={risk}>
        {children}
      </ConfirmFrame>
      {sourceInfo ? (
        <DAppRequestFooter
          {...risk.footer}
          confirmText={confirmText}
          confirmButtonProps={confirmButtonProps}
          onConfirm={onConfirm}
        />
      ) : (
        <Page.Footer
          onConfirmText={confirmText}
          confirmButtonProps={confirmButtonProps}
          onConfirm={onConfirm}
        />
      )}
    </Page>
  )
}
