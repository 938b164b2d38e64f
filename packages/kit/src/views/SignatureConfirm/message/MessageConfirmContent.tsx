/*
 * Lays out a message request for the user to judge: first the risks, then the warnings of the
 * request and the alerts of the parsed message, then its details, the readable text and the raw
 * data. The risk result decides whether risk alerts appear at all, and the text and the network
 * decide which. Nothing is loaded here: the address and the parsed display come in as props, and
 * without a display the details fall back to the network and the account.
 */
import { useIntl } from 'react-intl'
import { Alert, YStack } from '@components/index'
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
import { findSignInSite } from './findOtherSite'
import { readMessage } from './readMessage'

/** A message, and what it means, where somebody can tell. */
export function MessageConfirmContent({
  request: { accountId, networkId, unsignedMessage, warnings },
  risk: { isRiskSignMethod, mayPay },
  address,
  display,
  isRead = false,
}: {
  request: MessageConfirmParams
  risk: RiskDetection
  /** Of the account that signs. */
  address: string
  /**
   * Absent where nobody could tell what the message means. Then there are no alerts of its own,
   * and two plain details are built from the network and the address.
   */
  display?: TxDisplay
  /** The wallet has read all that matters of it: the rest stands behind "Advanced". */
  isRead?: boolean
}) {
  const { formatMessage } = useIntl()
  // This is the readable form, for the user and for finding a sign-in. The data under the advanced
  // settings is taken from `unsignedMessage` directly, so changes made for reading don't show up
  // there.
  const text = readMessage({ ...unsignedMessage, networkId })
  const site = findSignInSite(text)
  // For another chain, a message that may pay gets two alerts, and one that can't gets just the
  // one about the chain. On its own chain, the general or sign-in alert stands alone.
  const isElsewhere = isForAnotherChain({ unsignedMessage, networkId })
  // A sign-in gets the text that names its site, which is filled in below as `site`; any other
  // message gets the general one.
  const risk = site ? ETranslations.dapp_wc_sign_in_unknown : ETranslations.dapp_connect_risk_sign
  // A site chooses the network: naming another one must not silence what the signature can cost.
  const risks = [
    ...(mayPay || !isElsewhere ? [risk] : []),
    ...(isElsewhere ? [ETranslations.dapp_request_other_chain] : []),
  ]
  // `isRead` takes away the block with the text and nothing else, so alerts and details stay in
  // view.
  return (
    <YStack gap="$5">
      {isRiskSignMethod &&
        risks.map((id) => (
          <DAppSignMessageAlert
            key={id}
            signMessageAlertProps={{ fullBleed: false, title: formatMessage({ id }, { site }) }}
          />
        ))}
      {warnings?.map((title) => (
        <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} />
      ))}
      <DisplayAlerts alerts={display?.alerts ?? []} />
      <SignatureConfirmDetails
        networkId={networkId}
        accountId={accountId}
        sender={address}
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
      {/* Also where the server says what it means: that may be wrong. */}
      {!isRead && (
        <SignatureConfirmItem>
          <SignatureConfirmItem.Label>
            {formatMessage({ id: ETranslations.message_signing_message })}
          </SignatureConfirmItem.Label>
          <SignatureConfirmItem.Block p="$3">
            <SignatureConfirmItem.Value whiteSpace="pre-wrap">{text}</SignatureConfirmItem.Value>
          </SignatureConfirmItem.Block>
        </SignatureConfirmItem>
      )}
      {/* As it is signed, letter by letter. */}
      <AdvancedSettings>
        <DataViewerTab dataGroup={[{ title: 'DATA', data: unsignedMessage.message }]} showCopy />
      </AdvancedSettings>
    </YStack>
  )
}
