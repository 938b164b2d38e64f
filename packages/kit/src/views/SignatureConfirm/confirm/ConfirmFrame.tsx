/*
 * Puts its children into one of two frames: the layout for site requests, with the origin and what
 * is known of its URL, or a plain page body when there is no sourceInfo.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { DAppRequestLayout } from '@kit/components/DappRequest/DAppRequestLayout'
import type { RiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'

/** What is to be confirmed, under the name of the site that asks for it, if one does. */
export function ConfirmFrame({
  title,
  sourceInfo,
  risk: { urlSecurityInfo },
  children,
}: {
  title: string
  sourceInfo?: DappSourceInfo
  risk: RiskDetection
  children: ReactNode
}) {
  const { formatMessage } = useIntl()
  // Only a peer check of 'unknown' adds a subtitle; any other value, or no site at all, leaves it
  // undefined.
  const subtitle =
    sourceInfo?.peerCheck === 'unknown'
      ? formatMessage({ id: ETranslations.dapp_wc_request_unknown })
      : undefined
  // The page header is rendered in both cases but hidden for a site, whose layout shows the title
  // itself.
  return (
    <>
      <Page.Header headerShown={!sourceInfo} title={title} />
      {sourceInfo ? (
        <DAppRequestLayout
          title={title}
          subtitle={subtitle}
          origin={sourceInfo.origin}
          urlSecurityInfo={urlSecurityInfo}
        >
          {children}
        </DAppRequestLayout>
      ) : (
        <Page.Body px="$5" py="$4">
          {children}
        </Page.Body>
      )}
    </>
  )
}
