import { useIntl } from 'react-intl'
import { Badge, IconButton, XStack } from '@components/index'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { toBadgeType } from '@kit/utils/toBadgeType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayAddress } from '@shared/types/txDisplay'
import { AddressRisk } from './AddressRisk'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** An address is always shown whole: names can be chosen to deceive. */
export function Address({ component, networkId }: { component: TxDisplayAddress; networkId: string }) {
  const { label, address, tags = [], isNavigable, showAccountName } = component
  const { formatMessage } = useIntl()
  const ownNetworkId = component.networkId ?? networkId
  const shownAddress = useDisplayAddress({ address, networkId: ownNetworkId })
  const { walletAccountName } = useAddressNames({ address, networkId: ownNetworkId })
  return (
    <SignatureConfirmItem>
      <XStack alignItems="center" gap="$1">
        <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>
        {isNavigable && (
          <IconButton
            icon="OpenOutline"
            title={formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
            variant="tertiary"
            size="small"
            my="$-1.5"
            onPress={() => openExplorerAddressUrl({ networkId: ownNetworkId, address })}
          />
        )}
      </XStack>
      <SignatureConfirmItem.Value wordBreak="break-all" fontFamily="$monoRegular" fontSize={13}>
        {(showAccountName && walletAccountName) || shownAddress}
      </SignatureConfirmItem.Value>
      {tags.length > 0 && (
        <XStack gap="$1.5" flexWrap="wrap">
          {tags.map(({ name, type }) => (
            <Badge key={name} badgeType={toBadgeType(type)}>
              {name}
            </Badge>
          ))}
        </XStack>
      )}
      <AddressRisk address={address} networkId={ownNetworkId} />
      {!showAccountName && <AddressInfo address={address} networkId={ownNetworkId} />}
    </SignatureConfirmItem>
  )
}
