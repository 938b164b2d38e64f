/*
 * Opens the revoke suggestion for an account, either when a caller asks or by itself once the
 * service says that one is due. The automatic path reads the approvals from the shared list, sorts
 * out the risky and the inactive ones, asks about each kind, notes that they were shown and then
 * opens the modal. Both paths go through the same function, so the modal gets the same kind of
 * params.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  useApprovalListAtom,
  useContractMapAtom,
  useTokenMapAtom,
} from '@kit/states/jotai/contexts/approvalList'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EModalApprovalManagementRoutes, EModalRoutes } from '@shared/routes'
import type { ContractApproval } from '@shared/types/contractApproval'

/**
 * The automatic offer below sets autoShow, so that the modal can tell it from one that was asked
 * for.
 */
type Suggestion = { approvals: ContractApproval[]; autoShow?: boolean }

const { serviceApproval } = backgroundApiProxy

/** Offers to take back what is risky or long unused: by itself now and then, to who looks at approvals anyway. */
export function useRevokeSuggestion({ account, isEnabled }: { account: HomeAccount; isEnabled: boolean }) {
  const { accountId, networkId, walletId, indexedAccountId } = account
  const navigation = useAppNavigation()
  const [{ approvals: all }] = useApprovalListAtom()
  const [{ tokenMap }] = useTokenMapAtom()
  const [{ contractMap }] = useContractMapAtom()

  const suggest = ({ approvals, autoShow }: Suggestion) =>
    navigation.pushModal(EModalRoutes.ApprovalManagementModal, {
      screen: EModalApprovalManagementRoutes.RevokeSuggestion,
      params: {
        accountId,
        networkId,
        walletId,
        indexedAccountId,
        approvals,
        tokenMap,
        contractMap,
        autoShow,
      },
    })

  usePromiseResult(async () => {
    // An account that is just watched has no key here to sign a revocation with.
    if (!isEnabled || accountHelpers.isWatchingAccount({ accountId })) return
    const owner = { accountId, indexedAccountId }
    const risky = all.filter(({ isRiskContract }) => isRiskContract)
    const inactive = all.filter(({ isInactiveApproval }) => isInactiveApproval)
    // With nothing risky the service isn't asked at all, and the same goes for the inactive ones
    // below.
    const isRiskDue =
      risky.length > 0 && (await serviceApproval.shouldShowRiskApprovalsRevokeSuggestion(owner))
    const isInactiveDue =
      inactive.length > 0 && (await serviceApproval.shouldShowInactiveApprovalsRevokeSuggestion(owner))
    // One kind being due is enough to go on.
    if (!isRiskDue && !isInactiveDue) return
    // Both kinds are noted if present, even when one alone was due, since the modal shows them
    // together. With 2 risky entries due and 3 inactive ones not due, it opens with 5 and both are
    // noted. This is awaited before opening, so a failure to note it opens nothing.
    if (risky.length > 0) await serviceApproval.updateRiskApprovalsRevokeSuggestionConfig(owner)
    if (inactive.length > 0) await serviceApproval.updateInactiveApprovalsRevokeSuggestionConfig(owner)
    suggest({ approvals: [...risky, ...inactive], autoShow: true })
  }, [all, isEnabled, accountId, indexedAccountId])
  return { suggest }
}
