/*
 * Shows the contract behind an approval: its icon and name on top, then its address, its network
 * and the time of the latest approval. Everything comes from the one `approval` passed in, and the
 * network id goes to each part that shows the contract, as an address alone doesn't say which
 * chain it is on. The component keeps no state and changes nothing.
 */
import { useIntl } from 'react-intl'
import { Stack, XStack, YStack } from '@components/index'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { ContractIconView } from '@kit/components/ApprovalListView/ContractIconView'
import { ContractNameView } from '@kit/components/ApprovalListView/ContractNameView'
import { writeApprovalTime } from '@kit/components/ApprovalListView/writeApprovalTime'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ContractApproval } from '@shared/types/contractApproval'

/** Who may move the tokens. */
export function ContractFacts({ approval }: { approval: ContractApproval }) {
  // The contract address is renamed because the parts below all take it as `address`. The two
  // flags for risk and inactivity go only to the name view, while the time becomes an item of its
  // own.
  const {
    contractAddress: address,
    networkId,
    latestApprovalTime,
    isRiskContract,
    isInactiveApproval,
  } = approval
  const { formatMessage } = useIntl()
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
        <AddressInfoItem
          label={formatMessage({ id: ETranslations.global_contract_address })}
          address={address}
          networkId={networkId}
          description={<AddressInfo address={address} networkId={networkId} />}
          openInExternal
        />
        <NetworkInfoItem compactAll networkId={networkId} />
        <InfoItem
          compactAll
          label={formatMessage({ id: ETranslations.wallet_approval_last_time })}
          renderContent={writeApprovalTime(latestApprovalTime)}
        />
      </XStack>
    </YStack>
  )
}
