import type { PayoutAddress } from '@shared/types/referral'
import type { CallContext } from '../Service'
import { keyOf, openReferralBook, type ReferralBook } from './openReferralBook'

/** From now on an account counts for a wallet, unless it has a code already. */
export const linkAccount = (
  book: ReferralBook,
  { account, wallet, isUnsigned }: { account: PayoutAddress; wallet: PayoutAddress; isUnsigned?: boolean },
): Promise<void> =>
  book.change(({ accounts, findWallet }) => {
    if (findWallet(account, { isUnsigned })) return
    accounts.putSync(keyOf(account), { wallet: keyOf(wallet), since: Date.now(), isUnsigned })
  })

/** A deposit may name the account that the wallet is bound by. */
export const linkDepositor = async ({ openStore, input }: CallContext): Promise<void> => {
  const { networkId, accountAddress, bindedNetworkId, bindedAccountAddress } = input
  const account = { networkId: String(networkId), address: String(accountAddress) }
  const wallet = { networkId: String(bindedNetworkId), address: String(bindedAccountAddress) }
  if (!bindedAccountAddress || keyOf(account) === keyOf(wallet)) return
  const book = openReferralBook({ openStore })
  if ((await book.read()).findWallet(wallet)) await linkAccount(book, { account, wallet, isUnsigned: true })
}
