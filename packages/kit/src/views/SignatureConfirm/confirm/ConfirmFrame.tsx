import type { ReactNode } from 'react'
import { Page } from '@components/index'
import { DAppRequestLayout } from '@kit/components/DappRequest/DAppRequestLayout'
import type { RiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'

/** What is to be confirmed, under the name of the site that asks for it, if one does. */
export const ConfirmFrame = ({
  title,
  sourceInfo,
  risk: { urlSecurityInfo },
  children,
}: {
  title: string
  sourceInfo?: DappSourceInfo
  risk: RiskDetection
  children: ReactNode
}) => (
  <>
    <Page.Header headerShown={!sourceInfo} title={title} />
    {sourceInfo ? (
      <DAppRequestLayout title={title} origin={sourceInfo.origin} urlSecurityInfo={urlSecurityInfo}>
        {children}
      </DAppRequestLayout>
    ) : (
      <Page.Body px="$5" py="$4">
        {children}
      </Page.Body>
    )}
  </>
)
