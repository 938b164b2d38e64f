import type { ImportedCredential } from '@shared/types/importedCredential'
import type { RevealableSeed } from '@shared/types/revealableSeed'
import type { TransferAccount, TransferHDWallet } from '@shared/types/transferData'

/** "ALL", or by id what the user ticked. */
export type TransferSelection = 'ALL' | Record<TransferSelectionKind, TransferSelectionMap>
export type TransferSelectionKind = 'wallet' | 'importedAccount' | 'watchingAccount'
export type TransferSelectionMap = Record<string, { checked: boolean }>

/** Watch-only items have no secrets. */
export type SelectedTransferItem<Item> = {
  id: string
  item: Item
  /** Encrypted, as the phone that it comes from keeps it. */
  credential?: string
  credentialDecrypted?: RevealableSeed | ImportedCredential
  /** The phrase that an imported TON account was made from. */
  tonMnemonicCredential?: string
  tonMnemonicCredentialDecrypted?: RevealableSeed | ImportedCredential
}

export type SelectedTransferData = {
  wallets: SelectedTransferItem<TransferHDWallet>[]
  importedAccounts: SelectedTransferItem<TransferAccount>[]
  watchingAccounts: SelectedTransferItem<TransferAccount>[]
}
