import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AddressQueryResult } from './AddressQueryResult'

type Query = { backgroundApi: BackgroundApi; networkId: string; address: string }

const { isWatchingAccount, getWalletIdFromAccountId } = accountHelpers

/** The user's own account, also when it only used the address for one payment. */
export async function findWalletAccount({
  backgroundApi: { serviceAccount, serviceFreshAddress },
  accountId: usedId = '',
  ...query
}: Query & {
  /** Who signs. Several wallets can have the address, and its own name is meant then. */
  accountId?: string
}): Promise<Pick<AddressQueryResult, 'walletAccountName' | 'walletAccountId'>> {
  const accounts = await serviceAccount.getAccountNameFromAddress(query)
  const usedWalletId = getWalletIdFromAccountId({ accountId: usedId })
  const isUsed = (owner: { accountId: string }) => getWalletIdFromAccountId(owner) === usedWalletId
  // The user may watch an address of their own, too.
  const isOwn = (owner: { accountId: string }) => !isWatchingAccount(owner)
  const known = accounts.find(isUsed) ?? accounts.find(isOwn) ?? accounts[0]
  const [owner] = known ? [known] : await serviceFreshAddress.getAccountNameFromFreshAddress(query)
  if (!owner) return {}
  const { walletName, accountName, accountId } = owner
  return { walletAccountName: `${walletName} / ${accountName}`, walletAccountId: accountId }
}

/** Asks for no password: a book that can't be trusted now has no entry. */
export async function findAddressBookEntry({
  backgroundApi: { serviceAddressBook, servicePassword },
  networkId,
  address,
}: Query): Promise<
  Pick<
    AddressQueryResult,
    'addressBookName' | 'addressBookId' | 'savedNetworkId' | 'isAllowListed' | 'savedTexts'
  >
> {
  // An entry for one EVM network holds for all of them.
  const network = networkHelpers.isEvmNetwork({ networkId })
    ? { networkImpl: networkHelpers.getNetworkImpl({ networkId }) }
    : { networkId }
  const password = servicePassword.getCachedPassword()
  const entry = await serviceAddressBook
    .findItem({ ...network, address, password, isUnasked: true })
    .catch(() => undefined)
  if (!entry) return {}
  const { name: addressBookName, id: addressBookId, networkId: savedNetworkId } = entry
  const { isAllowListed = false, memo, note, paymentId } = entry
  // Allowed without a memo is allowed without one only: another's at the same exchange would get the money.
  const hasTexts = isAllowListed || Boolean(memo || note || paymentId)
  const savedTexts = hasTexts ? { savedTexts: { memo, note, paymentId } } : {}
  return { addressBookName, addressBookId, savedNetworkId, isAllowListed, ...savedTexts }
}
