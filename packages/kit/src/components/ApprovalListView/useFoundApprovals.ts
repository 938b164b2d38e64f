/*
 * Joins the approvals, both maps, the search key and the chosen network of the store in one call
 * of filterApprovals, so that a component needn't know what the list depends on.
 */
import { useMemo } from 'react'
import {
  useApprovalListAtom,
  useContractMapAtom,
  useSearchKeyAtom,
  useSearchNetworkAtom,
  useTokenMapAtom,
} from '@kit/states/jotai/contexts/approvalList'
import type { ContractApproval } from '@shared/types/contractApproval'
import { filterApprovals } from './filterApprovals'

/** Those of the surrounding store that fit what the user looks for. */
export function useFoundApprovals(): ContractApproval[] {
  const [{ approvals }] = useApprovalListAtom()
  const [{ tokenMap }] = useTokenMapAtom()
  const [{ contractMap }] = useContractMapAtom()
  const [searchKey] = useSearchKeyAtom()
  const [{ networkId }] = useSearchNetworkAtom()
  // The result is kept until one of the five inputs changes by reference; a map mutated in place
  // would go unnoticed here.
  return useMemo(
    () => filterApprovals({ approvals, tokenMap, contractMap, searchKey, networkId }),
    [approvals, tokenMap, contractMap, searchKey, networkId],
  )
}
