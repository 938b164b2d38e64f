/*
 * Finds out which account, if any, the wallet has on the selected network. The result carries the
 * network it was made for, so an answer for the network chosen before is not taken for the current
 * one.
 */
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { TokenManagerParams } from '@shared/routes'
import { findAccountInfoForNetwork } from '../findAccountInfoForNetwork'

/** The account that the token would be listed for. */
export function useCheckAccountExist({
  selectedNetworkId,
  ...params
}: TokenManagerParams & { selectedNetworkId: string }) {
  const { accountId, indexedAccountId, networkId } = params
  const { result, run: runCheckAccountExist } = usePromiseResult(
    async () => ({
      selectedNetworkId,
      accountId: await findAccountInfoForNetwork({ ...params, selectedNetworkId }),
    }),
    [selectedNetworkId, accountId, indexedAccountId, networkId],
  )
  // False while a newly selected network is being checked, so callers can tell "no account" from
  // "not known yet".
  const isChecked = result?.selectedNetworkId === selectedNetworkId
  return {
    isChecked,
    accountIdForNetwork: isChecked ? result.accountId : undefined,
    runCheckAccountExist,
  }
}
