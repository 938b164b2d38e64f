import type { Transaction } from '@mysten/sui/transactions'
import { wait } from '@shared/helpers/timingHelpers'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SuiCoin } from '../client/fetchCoins'
import { describeRef } from '../payments/listUsedRefs'
import { buildTransfer } from './buildTransfer'
import { findCoins } from './findCoins'
import type { CoinQuery } from './findCoins'
import { refuseTakenCoins } from './checkCoinsAreFree'
import { setEnd } from './setEnd'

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
  const { gasData: fee } = tx.getData()
  const budget = BigInt(fee.budget ?? 0)
  const coins = token && (await takeFreeCoins({ ...owner, ...token, units }))
  const due = { ...owner, ...coin, units: token ? budget : budget + units }
  const gas = (await checkNeedsFunds(due)) ? undefined : await takeFreeCoins(due)
  const completed = buildTransfer({
    sender: owner.address,
    to,
    units,
    coins,
    coinType: token?.coinType,
    gas,
    fee,
  })
  const { client } = owner
  // The chain's library knows how to name what isn't there as coins.
  if (!completed.isFullyResolved()) await completed.build({ client })
  await setEnd({ tx: completed, client })
  return completed
}

/** An account may have funds beside its coins. They are used where the coins alone aren't enough. */
async function checkNeedsFunds({ client, address: owner, coinType, units }: CoinQuery): Promise<boolean> {
  const { totalBalance, fundsInAddressBalance = '0' } = await client.getBalance({ owner, coinType })
  const read = (value: string) => readQuantity({ name: 'balance', value })
  const [total, funds] = [read(totalBalance), read(fundsInAddressBalance)]
  return funds > 0n && total >= units && total - funds < units
}
