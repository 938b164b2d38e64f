import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { DAppSignMessageAlert } from '@kit/components/DappRequest/DAppSignMessageAlert'
import { isForAnotherChain } from '@kit/components/DappRequest/riskySignatures'
import type { RiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MessageConfirmParams } from '@shared/routes'
import type { TxDisplay } from '@shared/types/txDisplay'
import { AdvancedSettings } from '../advancedSettings/AdvancedSettings'
import { DataViewerTab } from '../advancedSettings/DataViewerTab'
import { DisplayAlerts } from '../details/DisplayAlerts'
import { SignatureConfirmDetails } from '../details/SignatureConfirmDetails'
import { SignatureConfirmItem } from '../details/SignatureConfirmItem'
import { readMessage } from './readMessage'

/** What a message means, where the server can tell, and else the message itself. */
export function MessageConfirmContent({
  request: { networkId, unsignedMessage },
  risk: { isRiskSignMethod },
  address,
  display,
}: {
  request: MessageConfirmParams
  risk: RiskDetection
  /** Of the account that signs. */
  address: string
  display?: TxDisplay
}) {
  const { formatMessage } = useIntl()
  const text = readMessage({ ...unsignedMessage, networkId })
  const warning = isForAnotherChain({ unsignedMessage, networkId })
    ? ETranslations.dapp_request_other_chain
    : ETranslations.dapp_connect_risk_sign
  return (
    <YStack gap="$5">
      {isRiskSignMethod && (
        <DAppSignMessageAlert
          signMessageAlertProps={{ fullBleed: false, title: formatMessage({ id: warning }) }}
        />
      )}
      <DisplayAlerts alerts={display?.alerts ?? []} />
      <SignatureConfirmDetails
        networkId={networkId}
        displayComponents={
          display?.components ?? [
            { type: EParseTxComponentType.Network, networkId },
            {
              type: EParseTxComponentType.Address,
              label: formatMessage({ id: ETranslations.global_account }),
              address,
              tags: [],
            },
          ]
        }
      />
      {display ? (
        <AdvancedSettings>
          <DataViewerTab dataGroup={[{ title: 'DATA', data: text }]} showCopy />
        </AdvancedSettings>
      ) : (
        <SignatureConfirmItem>
          <SignatureConfirmItem.Label>
            {formatMessage({ id: ETranslations.message_signing_message })}
          </SignatureConfirmItem.Label>
          <SignatureConfirmItem.Block p="$3">
            <SignatureConfirmItem.Value whiteSpace="pre-wrap">{text}</SignatureConfirmItem.Value>
          </SignatureConfirmItem.Block>
        </SignatureConfirmItem>
      )}
    </YStack>
  )
}
