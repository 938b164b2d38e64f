import type BigNumber from 'bignumber.js'
import { findProducts, type ListedProduct } from '../earn/findProducts'
import type { Home } from '../Service'
import type { ReferralBook } from './openReferralBook'

type Growth = { address: string; listed: ListedProduct; earned: BigNumber }

const describeProduct = ({ network, product, token }: ListedProduct) => ({
  networkId: network.networkId,
  provider: product.provider,
  symbol: token.info.symbol,
  ...(product.vault && { vault: product.vault }),
})

/** Shares what bound accounts have earned since the last look. The first look at an account only notes where it begins. */
export const collectInterest = async ({
  book,
  chains,
  now,
}: Pick<Home, 'chains'> & { book: ReferralBook; now: number }): Promise<void> => {
  const { accounts, wallets } = await book.read()
  const addresses = Array.from(accounts.getRange())
    .filter(({ key, value }) => key.startsWith('evm ') && wallets.doesExist(value.wallet))
    .map(({ key }) => key.slice('evm '.length))
  if (addresses.length === 0) return
  const products = await findProducts({ chains: chains.filter(({ hasEarn }) => hasEarn), input: {} })
  const growths: Growth[] = []
  for (const address of addresses) {
    for (const listed of products) {
      const { earned } = await listed.earn.readPosition({ product: listed.product, owner: address })
      growths.push({ address, listed, earned })
    }
  }
  await book.change(({ marks, share }) => {
    for (const { address, listed, earned } of growths) {
      const product = describeProduct(listed)
      const mark = `earned ${address} ${Object.values(product).join(' ')}`
      const before = marks.get(mark)
      if (before === undefined) {
        marks.putSync(mark, earned.toFixed())
        continue
      }
      const base = listed.valueOf(earned.minus(before), listed.product.token).decimalPlaces(12)
      // After a kill the chain may be a little older than what was counted; and without a price, it waits.
      if (base.lte(0)) continue
      marks.putSync(mark, earned.toFixed())
      share({ networkId: product.networkId, address }, { time: now, product, base })
    }
  })
}
