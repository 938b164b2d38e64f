/*
 * Searches the traded tokens of one or more networks by keyword and adds what the account holds of
 * them. Each network is searched by itself, and the results are then joined, filtered, sorted by
 * value and cut to the limit.
 */
import BigNumber from 'bignumber.js'
import type { SwapToken } from '@shared/types/swapToken'
import type { ServedChain } from '../../chains/gatherChains'
import type { Call, CallContext } from '../Service'
import { readAccount, readAddress } from '../wallet/readInput'
import { describeTokens } from './describeTokens'
import { findSwapNetworks, listTradedTokens } from './networks'

/**
 * Names and symbols match in part, a contract address only as a whole. Without keywords everything
 * matches, since any text includes an empty one.
 */
const isFound = ({ token, wanted }: { token: SwapToken; wanted: string }) =>
  [token.name, token.symbol].some((text) => text.toLowerCase().includes(wanted)) ||
  token.contractAddress.toLowerCase() === wanted

const findTokens = async ({
  served,
  context: { input, chains, currency },
}: {
  served: ServedChain
  context: CallContext
}): Promise<SwapToken[]> => {
  // The request calls it accountXpub, while the account reader looks for xpub.
  const account = await readAccount({ chain: served, input: { ...input, xpub: input.accountXpub } })
  const contracts = [...(await listTradedTokens(served))]
  const tokens = await describeTokens({ served, chains, contracts, account, currency })
  const wanted = String(input.keywords ?? '')
    .trim()
    .toLowerCase()
  const found = tokens.filter((token) => isFound({ token, wanted }))
  // Uses the keyword as typed, not in lower case, because upper and lower case can matter in an
  // address, as on Solana.
  const address = wanted && (await readAddress({ chain: served, value: String(input.keywords).trim() }))
  // Whoever names a contract gets to see it, also if nobody trades it.
  if (found.length > 0 || !address) return found
  return describeTokens({ served, chains, contracts: [address], account, currency })
}

const hasBalance = ({ balanceParsed = '0' }: SwapToken) => balanceParsed !== '0'

/** What the account has comes first, by its value. */
const byValue = (a: SwapToken, b: SwapToken) =>
  new BigNumber(b.fiatValue ?? 0).comparedTo(a.fiatValue ?? 0) ?? 0

export const fetchSwapTokens: Call<'fetchSwapTokens'> = async (context) => {
  const { chains, input } = context
  const asked = findSwapNetworks({ chains, networkId: input.networkId })
  const tokens = (await Promise.all(asked.map((served) => findTokens({ served, context })))).flat()
  const wanted = String(input.onlyAccountTokens) === 'true' ? tokens.filter(hasBalance) : tokens
  // Sorting comes before cutting, so a limit drops the least valuable. A limit that is missing,
  // zero or no number keeps them all.
  return wanted.toSorted(byValue).slice(0, Number(input.limit) || wanted.length)
}
