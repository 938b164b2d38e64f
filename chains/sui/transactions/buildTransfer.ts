import { Transaction } from '@mysten/sui/transactions'
import type { GasData, ObjectRef, TransactionArgument } from '@mysten/sui/transactions'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'

/** Of so many coins the network makes one to pay the fee with. */
export const MOST_GAS_COINS = 255

/** So many coins are joined at once. Strangers may have sent an account more of them. */
const mostJoined = 500

type Payment = { sender: string; to: string; units: bigint }

/**
 * Pays out of a token's coins or, without any, out of what pays the fee. `gas` are the coins for that; without them, the
 * network may still complete the transaction.
 */
export function buildTransfer({
  sender,
  to,
  units,
  coins: [coin, ...otherCoins] = [],
  coinType,
  gas,
  fee: { price, budget } = { price: null, budget: null },
}: Payment & {
  coins?: ObjectRef[]
  /** What `coins` are: the type of the token. */
  coinType?: string
  gas?: ObjectRef[]
  fee?: Pick<GasData, 'price' | 'budget'>
}): Transaction {
  const tx = new Transaction()
  tx.setSender(sender)
  if (price) tx.setGasPrice(price)
  if (budget) tx.setGasBudget(budget)
  if (gas) tx.setGasPayment(gas.slice(0, MOST_GAS_COINS))
  const join = (target: TransactionArgument, refs: ObjectRef[]) => {
    for (const some of splitIntoChunks({ items: refs, size: mostJoined })) {
      tx.mergeCoins(
        target,
        some.map((ref) => tx.objectRef(ref)),
      )
    }
  }
  join(tx.gas, gas?.slice(MOST_GAS_COINS) ?? [])
  const source = coin ? tx.objectRef(coin) : tx.gas
  // The network refuses it with coins of another token, which a node could have told.
  if (coin && coinType) {
    tx.moveCall({ target: '0x2::coin::value', typeArguments: [coinType], arguments: [source] })
  }
  join(source, otherCoins)
  const [part] = tx.splitCoins(source, [units])
  tx.transferObjects([part], to)
  return tx
}
