/*
 * Cuts a TransferData object down to the chosen wallets and accounts and puts the credentials of
 * each beside it. The same extraction runs on all three maps, with either 'ALL' or the ticks for
 * that kind, and each result is sorted afterwards. Imported TON accounts take one more step, since
 * their phrase lies under a credential id of its own. The data passed in stays unchanged.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { accountSortFn, walletSortFn } from '@shared/accounts/transferOrder'
import { IMPL_TON } from '@shared/networks/chainImpls'
import type {
  SelectedTransferData,
  SelectedTransferItem,
  TransferSelection,
  TransferSelectionMap,
} from '@shared/types/selectedTransferData'
import type { TransferData, TransferPrivateData } from '@shared/types/transferData'

/** What the user ticked, with its secrets, in the order of the screens. */
export function getSelectedTransferData({
  data: { privateData },
  selectedItemMap: selection,
}: {
  data: TransferData
  selectedItemMap: TransferSelection
}): SelectedTransferData {
  const { wallets, importedAccounts, watchingAccounts, credentials, decryptedCredentials } = privateData
  const secrets = { credentials, decryptedCredentials }
  const isAll = selection === 'ALL'
  // Watching accounts are extracted without the secrets, so their credential fields come out
  // undefined.
  return {
    wallets: extractSelectedItems({
      ...secrets,
      selectedItemMapInfo: isAll ? selection : selection.wallet,
      dataSource: wallets,
    }).toSorted((a, b) => walletSortFn(a.item, b.item)),
    importedAccounts: extractSelectedItems({
      ...secrets,
      selectedItemMapInfo: isAll ? selection : selection.importedAccount,
      dataSource: importedAccounts,
    })
      .map((item) => addTonPhrase({ ...secrets, item }))
      .toSorted((a, b) => accountSortFn(a.item, b.item)),
    watchingAccounts: extractSelectedItems({
      selectedItemMapInfo: isAll ? selection : selection.watchingAccount,
      dataSource: watchingAccounts,
    }).toSorted((a, b) => accountSortFn(a.item, b.item)),
  }
}

type Secrets = Partial<Pick<TransferPrivateData, 'credentials' | 'decryptedCredentials'>>

export function extractSelectedItems<Item>({
  selectedItemMapInfo: selection,
  dataSource,
  credentials = {},
  decryptedCredentials = {},
}: Secrets & {
  selectedItemMapInfo: 'ALL' | TransferSelectionMap
  dataSource: Record<string, Item>
}): SelectedTransferItem<Item>[] {
  // A listed id is not enough: it must have checked set to true. With a ticked, b unticked and c
  // ticked but absent from dataSource, only a is returned.
  const ids =
    selection === 'ALL'
      ? Object.keys(dataSource)
      : Object.keys(selection).filter((id) => selection[id]?.checked === true)
  return ids.flatMap((id) => {
    // The own-property test keeps an id such as "constructor" from finding something on the
    // prototype.
    const item = Object.hasOwn(dataSource, id) ? dataSource[id] : undefined
    return item
      ? [{ id, item, credential: credentials[id], credentialDecrypted: decryptedCredentials[id] }]
      : []
  })
}

function addTonPhrase<Item extends { impl: string }>({
  item,
  credentials = {},
  decryptedCredentials = {},
}: Secrets & { item: SelectedTransferItem<Item> }): SelectedTransferItem<Item> {
  if (item.item.impl !== IMPL_TON) return item
  // An account without a stored phrase just gets undefined in both fields.
  const id = accountHelpers.buildTonMnemonicCredentialId({ accountId: item.id })
  return {
    ...item,
    tonMnemonicCredential: credentials[id],
    tonMnemonicCredentialDecrypted: decryptedCredentials[id],
  }
}
