/*
 * Draws one address of the record with what helps to judge it: an explorer link, a contract mark,
 * tags, scam and look-alike warnings, and further facts about it. A wallet account's name takes
 * the place of the address only if the record asks for names and one is found; in other cases the
 * address itself is drawn. The contract mark and the risk look up their answers on their own, so
 * they can appear after the first render.
 */
import { useIntl } from 'react-intl'
import { Badge, IconButton, XStack } from '@components/index'
import { Address as WholeAddress } from '@kit/components/Address/Address'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { toBadgeType } from '@kit/utils/toBadgeType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { AddressRisk } from './AddressRisk'
import { ContractMark } from './ContractMark'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** An address is always shown whole: names can be chosen to deceive. */
export function Address({
  component,
  networkId,
  accountId,
}: {
  component: TxDisplayAddress
  /**
   * The fallback for a record that names no network of its own.
   */
  networkId: string
  accountId?: string
}) {
  // Records may come without tags; the empty default keeps the length check and the map below
  // working.
  const { label, address, tags = [], isNavigable, showAccountName } = component
  const { formatMessage } = useIntl()
  // Everything below has to ask about this network. The same address may be a contract or a known
  // account on one chain and nothing on another.
  const ownNetworkId = component.networkId ?? networkId
  // A link needs both this and isNavigable.
  const hasExplorer = useHasExplorer({ networkId: ownNetworkId })
  const { walletAccountName } = useAddressNames({ address, networkId: ownNetworkId, accountId })
  return (
    <SignatureConfirmItem>
      <XStack alignItems="center" gap="$1">
        <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>
        {isNavigable && hasExplorer && (
          <IconButton
            icon="OpenOutline"
            title={formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
            variant="tertiary"
            size="small"
            my="$-1.5"
            onPress={() => openExplorerAddressUrl({ networkId: ownNetworkId, address })}
          />
        )}
        <ContractMark ml="$1" address={address} networkId={ownNetworkId} />
      </XStack>
      {showAccountName && walletAccountName ? (
        <SignatureConfirmItem.Value>{walletAccountName}</SignatureConfirmItem.Value>
      ) : (
        <WholeAddress address={address} networkId={ownNetworkId} />
      )}
      {tags.length > 0 && (
        <XStack gap="$1.5" flexWrap="wrap">
          {tags.map(({ name, type }) => (
            <Badge key={name} badgeType={toBadgeType(type)}>
              {name}
            </Badge>
          ))}
        </XStack>
      )}
      <AddressRisk address={address} networkId={ownNetworkId} accountId={accountId} />
      {!showAccountName && <AddressInfo address={address} networkId={ownNetworkId} accountId={accountId} />}
    </SignatureConfirmItem>
  )
}
