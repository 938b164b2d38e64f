import { memo } from 'react'
import { XStack, YStack } from '@components/index'
import type { ContractApproval } from '@shared/types/contractApproval'
import { Address } from '../Address/Address'
import { ListItem } from '../ListItem/ListItem'
import { ApprovalCheckMark } from './ApprovalCheckMark'
import { ApprovalTimeView } from './ApprovalTimeView'
import { ApprovalTokenView } from './ApprovalTokenView'
import { ContractIconView } from './ContractIconView'
import { ContractNameView } from './ContractNameView'

type ApprovalRowProps = { approval: ContractApproval; onPress?: (approval: ContractApproval) => unknown }

/** One contract and what it may move. */
export const ApprovalRow = memo(function ApprovalRow({ approval, onPress }: ApprovalRowProps) {
  const { contractAddress, networkId, latestApprovalTime, isRiskContract, isInactiveApproval } = approval
  return (
    <XStack alignItems="center">
      <ApprovalCheckMark approval={approval} />
      <ListItem
        flex={1}
        minWidth={0}
        role={onPress && 'button'}
        $xs={{ flexWrap: 'wrap' }}
        onPress={onPress && (() => onPress(approval))}
      >
        <ContractIconView address={contractAddress} networkId={networkId} />
        <YStack flex={1} minWidth={0}>
          <ContractNameView
            address={contractAddress}
            networkId={networkId}
            isRiskContract={isRiskContract}
            isInactiveApproval={isInactiveApproval}
          />
          <Address isShort address={contractAddress} networkId={networkId} />
        </YStack>
        <YStack alignItems="flex-end" flexShrink={0} $xs={{ flexBasis: '100%' }}>
          <ApprovalTokenView approval={approval} />
          <ApprovalTimeView approvalTime={latestApprovalTime} />
        </YStack>
      </ListItem>
    </XStack>
  )
})
