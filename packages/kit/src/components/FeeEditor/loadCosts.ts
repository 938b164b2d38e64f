/*
 * Gathers a fee estimate for each transaction and the balances that have to pay for them. The
 * address and the network's settings are loaded first, as each estimate needs them, and then
 * estimates and balances run side by side. The estimates keep the order of the transactions, and
 * one failed request fails the whole.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { isCoinTx, listFeeLevels } from '@chains/display'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { loadBalances, type Balances } from './loadBalances'
import type { TxFeeEstimate } from './selectFees'

export type Costs = Balances & { estimates: TxFeeEstimate[] }

/** What the transactions may cost, and what there is to pay it. */
export async function loadCosts({
  unsignedTxs,
  replacedId,
  ...account
}: Parameters<typeof loadBalances>[0]): Promise<Costs> {
  const { serviceAccount, serviceGas, serviceNetwork } = backgroundApiProxy
  const [accountAddress, vaultSettings] = await Promise.all([
    serviceAccount.getAccountAddressForApi(account),
    serviceNetwork.getVaultSettings(account),
  ])
  const estimate = async (
    { encodedTx, txSize, spendable, leftBehind }: UnsignedTx,
    index: number,
  ): Promise<TxFeeEstimate> => {
    const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx })
    // What follows an approval fails without it.
    const approvals = unsignedTxs.slice(0, index).filter(({ approveInfo }) => approveInfo)
    // For an approval followed by a swap, the approval gets undefined and the swap gets a list
    // with the approval. Other earlier transactions are left out.
    const precedingTxs = approvals.length > 0 ? approvals.map((tx) => tx.encodedTx) : undefined
    const fees = await serviceGas.estimateFee({ ...account, ...request, accountAddress, precedingTxs })
    return {
      levels: listFeeLevels(fees, vaultSettings),
      txSize,
      spendable,
      leftBehind,
      estimateFeeParams: request.estimateFeeParams,
      coinTx: isCoinTx(encodedTx) ? encodedTx : undefined,
    }
  }
  const [estimates, balances] = await Promise.all([
    Promise.all(unsignedTxs.map(estimate)),
    loadBalances({ ...account, unsignedTxs, replacedId }),
  ])
  return { ...balances, estimates }
}
