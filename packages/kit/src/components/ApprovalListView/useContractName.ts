/*
 * Looks a contract up in the store's contract map by a key built from its network and address, and
 * gives its label cleaned, or undefined when there is no entry.
 */
import { useContractMapAtom } from '@kit/states/jotai/contexts/approvalList'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { buildContractMapKey } from './approvalKeys'

/** As the wallet server knows it. */
export function useContractName(contract: {
  networkId: string
  contractAddress: string
}): string | undefined {
  const [{ contractMap }] = useContractMapAtom()
  const { label } = contractMap[buildContractMapKey(contract)] ?? {}
  return label && cleanTokenName(label)
}
