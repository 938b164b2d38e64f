import { vaultFactory } from '@chains/vaultFactory'
import type { ESwapTabSwitchType } from '@shared/enums/swap'
import { KelvraInternalError } from '@shared/errors'
import { IMPL_SOL } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'

/** The transaction that the server built, in the form that the chain signs. Nothing for a deposit, which is a payment. */
export async function buildSwapEncodedTx({
  accountId,
  networkId,
  buildResult: { tx, OKXTxObject },
  type,
}: {
  accountId: string
  networkId: string
  buildResult: SwapBuildResult
  type?: ESwapTabSwitchType
}): Promise<unknown> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  // Solana's exchanges give a whole transaction, also where that names its route.
  if (!OKXTxObject || networkHelpers.getNetworkImpl({ networkId }) === IMPL_SOL) {
    if (typeof tx !== 'object') return tx
    // Several chains sign one part of a transaction and show another, so that nothing else of it may come from a server.
    const { to, data, value } = tx
    return { to, data, value, from: await vault.getAccountAddress() }
  }
  const { from, to, value, data, signatureData } = OKXTxObject
  const call = { from: String(from), to: String(to), value: String(value), data: String(data) }
  if (signatureData !== undefined && !Array.isArray(signatureData)) throw new KelvraInternalError()
  return vault.buildOkxSwapEncodedTx({ okxTx: { ...call, signatureData: signatureData?.map(String) }, type })
}
