/*
 * Shows at most one remark on a checked recipient. A scam comes first, then a look-alike, both as
 * critical alerts, and only without these a quiet note that the address may not be watched on the
 * selected network. Before there is a query result the default leaves the fields unset, and
 * nothing appears.
 */
import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { Alert, SizableText } from '@components/index'
import { InSight } from '@kit/components/InSight/InSight'
import { useNetwork } from '@kit/hooks/useNetwork'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { LookAlikeAlert } from './LookAlikeAlert'

type AddressInputWarningsProps = { queryResult?: AddressQueryResult; networkId: string }

/** What speaks against a recipient that could be used. */
export function AddressInputWarnings({ queryResult = {}, networkId }: AddressInputWarningsProps) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  // An address without a saved network takes `networkId` here, so it doesn't count as saved
  // elsewhere.
  const { input, isScam, isCex, lookAlike, savedNetworkId = networkId } = queryResult
  const { walletAccountId, addressInteractionStatus } = queryResult
  const scamTitle = formatMessage({ id: ETranslations.send_address_scam })
  const warning = isScam ? (
    <Alert type="critical" icon="ErrorSolid" title={scamTitle} />
  ) : (
    lookAlike && <LookAlikeAlert {...lookAlike} />
  )
  // With the input as key, an alert for another recipient is mounted anew instead of taking over
  // the state of the last one.
  if (warning) return <InSight key={input}>{warning}</InSight>
  const isPaidBefore = addressInteractionStatus === EAddressInteractionStatus.INTERACTED
  // The same address exists on all EVM networks, but its owner may look at one only. Exchanges all look at Ethereum.
  const isElsewhere = (isCex && networkId !== presetNetworksMap.eth.id) || savedNetworkId !== networkId
  // For an exchange's address this holds on any EVM network but Ethereum. Another address must be
  // saved for a different network than the selected one. The wallet's own accounts are left out in
  // both cases.
  const mayBeUnseen = networkHelpers.isEvmNetwork({ networkId }) && isElsewhere && !walletAccountId
  // It is known only where something is sent.
  if (network && mayBeUnseen && addressInteractionStatus && !isPaidBefore) {
    return (
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.send_address_new_network }, { network: network.name })}
      </SizableText>
    )
  }
  return null
}
