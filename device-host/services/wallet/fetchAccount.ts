/*
 * Reads one account from its chain, once giveFirstCoins is through.
 */
import type { Call } from '../Service'
import { openAccount } from './readInput'

export const fetchAccount: Call<'fetchAccount'> = async (context) => {
  const { chain, account } = await openAccount(context)
  await chain.giveFirstCoins(account)
  // String lets both true and "true" switch this on.
  const withCoins = String(context.input.withUTXOList) === 'true'
  return { ...(await chain.readAccount({ account, withCoins })), netWorth: '0' }
}
