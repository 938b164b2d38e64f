import { useIntl } from 'react-intl'
import { SizableText, Stack, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { ContractIconView } from '@kit/components/ApprovalListView/ContractIconView'
import { ContractNameView } from '@kit/components/ApprovalListView/ContractNameView'
import { writeApprovalTime } from '@kit/components/ApprovalListView/writeApprovalTime'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { useNetwork } from '@kit/hooks/useNetwork'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ContractApproval } from '@shared/types/contractApproval'

/** Who may move the tokens. */
export function ContractFacts({ approval }: { approval: ContractApproval }) {
  const {
    contractAddress: address,
    networkId,
    latestApprovalTime,
    isRiskContract,
    isInactiveApproval,
  } = approval
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  const shownAddress = useDisplayAddress({ networkId, address })
  return (
    <YStack px="$5" gap="$3">
      <XStack alignItems="center" gap="$3">
        <ContractIconView address={address} networkId={networkId} />
        <Stack flex={1} minWidth={0}>
          <ContractNameView
            address={address}
            networkId={networkId}
            isRiskContract={isRiskContract}
            isInactiveApproval={isInactiveApproval}
            nameStyleProps={{ size: '$headingLg', numberOfLines: 3 }}
          />
        </Stack>
      </XStack>
      <XStack flexWrap="wrap">
        <InfoItem
          label={formatMessage({ id: ETranslations.global_contract_address })}
          renderContent={<Address address={address} networkId={networkId} />}
          description={<AddressInfo address={address} networkId={networkId} />}
          showCopy
          copyValue={shownAddress}
          openWithUrl={
            network?.explorerURL ? () => openExplorerAddressUrl({ networkId, address }) : undefined
          }
        />
        <InfoItem
          compactAll
          label={formatMessage({ id: ETranslations.network__network })}
          renderContent={
            <XStack alignItems="center" gap="$2" minWidth={0}>
              <NetworkAvatar networkId={networkId} size="$5" />
              <SizableText size="$bodyMdMedium" flexShrink={1}>
                {network?.name}
              </SizableText>
            </XStack>
          }
        />
        <InfoItem
          compactAll
          label={formatMessage({ id: ETranslations.wallet_approval_last_time })}
          renderContent={writeApprovalTime(latestApprovalTime)}
        />
      </XStack>
    </YStack>
  )
}
