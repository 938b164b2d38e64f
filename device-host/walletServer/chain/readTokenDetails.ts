/*
 * Asks the node for the balance of each token at once and returns the details in the order of the
 * tokens. Without an address the balance fields are missing.
 */
import type { TokenDetail, TokenRecord } from '@shared/types/serverToken'
import type { ServedNetwork } from '../createServedNetwork'
import { formatAmount } from './formatAmount'
import { readContractValue } from './readContractValue'

/** The tokens with what the address has of them. Nobody here knows prices, so all are 0. */
export const readTokenDetails = ({
  network: { node },
  tokens,
  address,
}: {
  network: ServedNetwork
  tokens: TokenRecord[]
  address?: string
}): Promise<TokenDetail[]> =>
  Promise.all(
    tokens.map(async (info) => {
      const detail = { info, price: '0', price24h: 0 }
      if (!address) return detail
      const balance = info.isNative
        ? await node.getBalance(address)
        : await readContractValue({ node, contract: info.address, name: 'balanceOf', args: [address] })
      // A contract that gives no number counts as 0, while a failing node rejects the whole list.
      // With 18 decimals, 1500000000000000000n is shown as "1.5".
      const amount = typeof balance === 'bigint' ? balance : 0n
      return {
        ...detail,
        balance: amount.toString(),
        balanceParsed: formatAmount({ amount, decimals: info.decimals }),
        fiatValue: '0',
      }
    }),
  )
