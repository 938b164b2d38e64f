import type { BackgroundApi } from '@background/api/BackgroundApi'
import { nameWallet } from '@shared/accounts/nameWallet'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getItemsWithNetwork } from '../../addressBook/getItemsWithNetwork'
import type { AddressQueryResult } from './AddressQueryResult'

/**
 * Where the user finds whom a text names, in full or in part. It names nobody for certain: several may be called alike,
 * and who is paid has to be chosen. The address book may be locked, and proves itself when it is opened.
 */
export async function findNamed({
  backgroundApi,
  networkId,
  text,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  text: string
}): Promise<AddressQueryResult['namedIn']> {
  const { serviceAccount, serviceAddressBook } = backgroundApi
  const wanted = text.toLowerCase()
  const isNamed = ({ name }: { name: string }) => name.toLowerCase().includes(wanted)
  const items = (await serviceAddressBook.getItems()).filter(isNamed)
  const exact = !networkHelpers.isEvmNetwork({ networkId })
  if ((await getItemsWithNetwork({ backgroundApi, items, networkId, exact })).length > 0) return 'addressBook'
  const { wallets } = await serviceAccount.getWallets({ includingAccounts: true })
  const isAccount = wallets.some(({ dbAccounts = [], dbIndexedAccounts = [], ...wallet }) =>
    [{ name: nameWallet(wallet) }, ...dbIndexedAccounts, ...dbAccounts].some(isNamed),
  )
  return isAccount ? 'accounts' : undefined
}
