import type { TokenRecord } from '@shared/types/serverToken'
import type { ServedChain } from '../../chains/gatherChains'
import type { ReferralBook } from './openReferralBook'

/** The token that rewards are paid in. It is kept, as no answer should wait for the chain. */
export const readDollar = async (
  book: ReferralBook,
  served: ServedChain | undefined,
): Promise<TokenRecord | undefined> => {
  const { marks } = await book.read()
  const known = marks.get('dollar')
  if (known !== undefined) return JSON.parse(known)
  if (!served) return undefined
  const { openExchange, dollarPayer, readTokens } = await served.open()
  await openExchange?.()
  if (!dollarPayer) return undefined
  const [token] = await readTokens({ contracts: [dollarPayer.dollar] })
  if (token) await marks.put('dollar', JSON.stringify(token.info))
  return token?.info
}
