import type { Transaction } from '@mysten/sui/transactions'
import { wait } from '@shared/helpers/timingHelpers'
import { describeRef } from '../payments/listUsedRefs'
import { buildTransfer } from './buildTransfer'
import { findCoins } from './findCoins'
import type { CoinQuery } from './findCoins'
import type { SuiCoin } from './pickCoins'
import { refuseTakenCoins } from './refuseTakenCoins'

type GetTaken = () => Promise<ReadonlySet<string>>

const mostTries = 15
const pauseMs = 1000

/**
 * Coins that no payment on its way has. Two over one version of a coin could lock it for a day, so one right behind
 * another waits for what that one leaves.
 */
async function takeFreeCoins({ getTaken, ...query }: CoinQuery & { getTaken: GetTaken }): Promise<SuiCoin[]> {
  for (let tries = 1; ; tries += 1) {
    const taken = await getTaken()
    const coins = await findCoins({ ...query, checkIsTaken: (coin) => taken.has(describeRef(coin)) })
    if (coins !== 'taken') return coins
    if (tries === mostTries) return refuseTakenCoins()
    await wait(pauseMs)
  }
}

/** The same payment, made of the coins that the account has now. */
export async function completeTransfer({
  tx,
  to,
  units,
  token,
  coin,
  ...owner
}: Pick<CoinQuery, 'client' | 'address'> & {
  /** With its fee. */
  tx: Transaction
  to: string
  units: bigint
  /** Missing where the coin is sent that pays the fee. */
  token?: Pick<CoinQuery, 'coinType' | 'symbol'>
  coin: Pick<CoinQuery, 'coinType' | 'symbol'>
  getTaken: GetTaken
}): Promise<Transaction> {
  const { price, budget } = tx.getData().gasData
  const fee = BigInt(budget ?? 0)
  const coins = token && (await takeFreeCoins({ ...owner, ...token, units }))
  const gas = await takeFreeCoins({ ...owner, ...coin, units: token ? fee : fee + units })
  const completed = buildTransfer({ sender: owner.address, to, units, coins, gas })
  if (price) completed.setGasPrice(price)
  if (budget) completed.setGasBudget(budget)
  return completed
}
