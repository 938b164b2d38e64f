/*
 * Sums up an account from the index: its balance and, if asked, its coins. The two differ while a
 * payment waits: the balance still counts the coin being spent, whereas the list leaves it out and
 * already holds the change with 0 confirmations. Nothing here refreshes the index, so the caller
 * does that first.
 */
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { formatAmount } from '../formatAmount'
import type { OwnAddress } from './createAccountBook'
import type { BlockIndex, Coin } from './createBlockIndex'
import { sumUp } from './describeTransaction'

/**
 * The owner goes along because a signer needs the path of the address that holds the coin.
 */
type OwnCoin = Coin & { owner: OwnAddress }

const listCoins = ({
  index,
  addresses,
}: {
  index: BlockIndex
  addresses: readonly OwnAddress[]
}): OwnCoin[] =>
  addresses.flatMap((owner) => index.listCoins(owner.script).map((coin) => ({ ...coin, owner })))

/** By the blocks alone: the wallet itself takes off what its payments on their way have spent. */
export const readBalance = ({
  index,
  addresses,
}: {
  index: BlockIndex
  addresses: readonly OwnAddress[]
}): bigint => sumUp(addresses.flatMap(({ script }) => index.listSettledCoins(script)))

export const readAccount = ({
  network: { decimals },
  index,
  addresses,
  withCoins,
}: {
  network: ServerNetwork
  index: BlockIndex
  addresses: readonly OwnAddress[]
  withCoins: boolean
}): Omit<AccountDetails, 'address'> => {
  const balance = readBalance({ index, addresses })
  const amounts = {
    balance: balance.toString(),
    balanceParsed: formatAmount({ amount: balance, decimals }),
  }
  // Without the list the field is missing, which differs from an account with an empty one.
  if (!withCoins) return amounts
  const utxoList = listCoins({ index, addresses }).map(({ txid, vout, value, tx, owner }) => ({
    txid,
    vout,
    value: value.toString(),
    address: owner.address,
    path: owner.path,
    confirmations: index.countConfirmations(tx),
  }))
  // Nobody writes inscriptions here.
  return { ...amounts, utxoList, frozenUtxoList: [] }
}
