/*
 * Answers questions about tokens from two sources: trades and prices come from one trade index
 * that lives as long as the market, holders and supply from the chain at the time of asking. Raw
 * amounts are scaled by the token's decimals before they are handed out, except in the trial
 * transfer, which needs them raw.
 */
import BigNumber from 'bignumber.js'
import type { TokenMarket } from '../../TokenMarket'
import { formatAmount } from '../../formatAmount'
import type { EvmNetwork } from '../createEvmNetwork'
import { findToken } from '../exchange/findToken'
import { markets } from '../exchange/markets'
import { readContractValue } from '../readContractValue'
import { buildTokenBook } from './buildTokenBook'
import { createTradeIndex } from './createTradeIndex'
import { listHolders } from './listHolders'
import type { Holder } from './listHolders'
import { isSimulatedTrader } from './simulatedTraders'
import { tryTransfer } from './tryTransfer'

/**
 * Compares addresses as plain text, so both sides must be spelled alike.
 */
const isPool = ({ address }: Holder) =>
  markets.some(({ pools }) => pools.some((pool) => pool.address === address))

/** What the test chain's exchange knows of tokens. */
export const createTokenMarket = ({ network }: { network: EvmNetwork }): TokenMarket => {
  const { node } = network
  const index = createTradeIndex({ node })

  const toTokens = async ({ token, amount }: { token: string; amount: bigint }) => {
    const { decimals } = await findToken({ network, contract: token })
    return new BigNumber(formatAmount({ amount, decimals }))
  }

  return {
    readBooks: async (tokens) => {
      // One read serves the whole list, so the books agree on the same newest block.
      const known = await index.read()
      return tokens.map((token) => buildTokenBook({ index: known, token }))
    },
    listHolders: async (token) => {
      if (!token) return []
      const holders = await listHolders({ node, token })
      return Promise.all(
        holders.map(async ({ address, amount }) => ({
          address,
          amount: await toTokens({ token, amount }),
          isSimulated: isSimulatedTrader(address),
        })),
      )
    },
    readSupply: async (token) => {
      // Without a token, or if the contract gives no number, the supply is undefined. A supply of
      // zero is still a number and is returned as such.
      const amount = token && (await readContractValue({ node, contract: token, name: 'totalSupply' }))
      return typeof amount === 'bigint' ? toTokens({ token, amount }) : undefined
    },
    tryTransfer: async (token) => {
      const holders = token ? await listHolders({ node, token }) : []
      // A purchase comes from a pool, where there is one.
      const payer = holders.find(isPool) ?? holders[0]
      // Without a holder there is nobody to send from, so nothing can be tried.
      if (!payer) return undefined
      // Some tokens allow only a small part of them to be moved at once.
      const amount = payer.amount / 1000n || payer.amount
      // The amount is a thousandth of the payer's balance, rounded down: 5000 gives 5. For 999 the
      // division gives 0, so the whole balance is taken instead.
      return tryTransfer({ node, contract: token, payer: payer.address, amount })
    },
  }
}
