import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import type { Transaction } from '@mysten/sui/transactions'
import { fetchCoins } from '../client/fetchCoins'
import { describeRef } from '../payments/listUsedRefs'
import { MOST_GAS_COINS } from './buildTransfer'
import { refuseTakenCoins } from './checkCoinsAreFree'
import { setEnd } from './setEnd'

type Params = {
  tx: Transaction
  client: SuiJsonRpcClient
  address: string
  /** Of the coin that pays the fee. */
  coinType: string
  /** By payments on their way. */
  taken: ReadonlySet<string>
}

/**
 * Adds what a site has left to the wallet and the network. A transaction that has all of it stays the one that the site
 * knows.
 */
export async function completeTx({ tx, client, taken, ...query }: Params): Promise<void> {
  if (tx.isFullyResolved()) return
  await addGasCoins({ tx, client, taken, ...query })
  await setEnd({ tx, client })
  await tx.build({ client })
}

/** All that are free, since the transaction may pay out of them, too. */
async function addGasCoins({ tx, client, address, coinType, taken }: Params): Promise<void> {
  const { gasData, inputs } = tx.getData()
  // Somebody else may pay.
  if (gasData.payment || (gasData.owner ?? address) !== address) return
  const named = inputs.map(
    ({ Object: object, UnresolvedObject }) => (object?.ImmOrOwnedObject ?? UnresolvedObject)?.objectId,
  )
  const coins = await fetchCoins({ client, address, coinType })
  const others = coins.filter(({ objectId }) => !named.includes(objectId))
  const free = others.filter((coin) => !taken.has(describeRef(coin)))
  if (free.length > 0) tx.setGasPayment(free.slice(0, MOST_GAS_COINS))
  else if (others.length > 0) refuseTakenCoins()
}
