import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { Alert, SizableText } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { InSight } from '@kit/components/InSight/InSight'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { useNetwork } from '@kit/hooks/useNetwork'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { LookAlikeAlert } from './LookAlikeAlert'
import { useEditRecipient } from './useEditRecipient'

type AddressInputWarningsProps = { queryResult?: AddressQueryResult; networkId: string }

/** What speaks against a recipient that could be used, or for saving one that was. */
export function AddressInputWarnings({ queryResult = {}, networkId }: AddressInputWarningsProps) {
  const { formatMessage } = useIntl()
  const isAllowListOn = useIsEnableTransferAllowList()
  const editRecipient = useEditRecipient()
  const network = useNetwork({ networkId })
  const { input, resolveAddress, isScam, isCex, lookAlike, savedNetworkId = networkId } = queryResult
  const { addressBookId, walletAccountId, addressInteractionStatus } = queryResult
  const scamTitle = formatMessage({ id: ETranslations.send_address_scam })
  const warning = isScam ? (
    <Alert type="critical" icon="ErrorSolid" title={scamTitle} />
  ) : (
    lookAlike && <LookAlikeAlert {...lookAlike} />
  )
  if (warning) return <InSight key={input}>{warning}</InSight>
  const isPaidBefore = addressInteractionStatus === EAddressInteractionStatus.INTERACTED
  // The same address exists on all EVM networks, but its owner may look at one only. Exchanges all look at Ethereum.
  const isElsewhere = (isCex && networkId !== presetNetworksMap.eth.id) || savedNetworkId !== networkId
  const mayBeUnseen = networkHelpers.isEvmNetwork({ networkId }) && isElsewhere && !walletAccountId
  // It is known only where something is sent.
  if (network && mayBeUnseen && addressInteractionStatus && !isPaidBefore) {
    return (
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.send_address_new_network }, { network: network.name })}
      </SizableText>
    )
  }
  const isWorthSaving = !isAllowListOn && !addressBookId && !walletAccountId && isPaidBefore
  if (!input || !isWorthSaving) return null
  const address = resolveAddress ?? input
  return (
    <HyperlinkText
      size="$bodyMd"
      color="$textSubdued"
      translationId={ETranslations.send_transferred_address_add}
      onAction={() => editRecipient({ address, networkId, isAllowListed: false })}
    />
  )
}
