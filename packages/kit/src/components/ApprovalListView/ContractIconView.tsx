import { memo } from 'react'
import { useContractMapAtom } from '@kit/states/jotai/contexts/approvalList'
import { Token } from '../Token/Token'
import { buildContractMapKey } from './approvalKeys'
import { useApprovalListViewContext } from './ApprovalListViewContext'

/** The logo of a contract that may move tokens. */
export const ContractIconView = memo(function ContractIconView({
  address: contractAddress,
  networkId,
}: {
  address: string
  networkId: string
}) {
  const { isAllNetworks } = useApprovalListViewContext()
  const [{ contractMap }] = useContractMapAtom()
  const { logoURI } = contractMap[buildContractMapKey({ networkId, contractAddress })] ?? {}
  return (
    <Token
      isNFT
      tokenImageUri={logoURI}
      fallbackIcon="Document2Outline"
      networkId={networkId}
      showNetworkIcon={isAllNetworks}
    />
  )
})
