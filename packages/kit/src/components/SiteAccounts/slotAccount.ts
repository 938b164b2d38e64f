import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import type { ActiveAccountInfo, SelectedAccount } from '@kit/states/jotai/contexts/accountSelector'

/** What is chosen in a slot, and what that stands for. */
export type SlotAccount = { activeAccount: ActiveAccountInfo; selectedAccount: SelectedAccount }

export type HandleAccountChanged = (slot: SlotAccount, num: number) => void

/** False as long as the account is still that of an earlier choice. */
export function checkIsSettled({ activeAccount, selectedAccount }: SlotAccount): boolean {
  const { ready, wallet, network, indexedAccount, dbAccount, isOthersWallet, deriveType } = activeAccount
  const chosen = isOthersWallet ? selectedAccount.othersWalletAccountId : selectedAccount.indexedAccountId
  return (
    ready &&
    wallet?.id === selectedAccount.walletId &&
    network?.id === selectedAccount.networkId &&
    (isOthersWallet ? dbAccount?.id : indexedAccount?.id) === chosen &&
    deriveType === (selectedAccount.deriveType ?? deriveType)
  )
}

/** What a site gets of a slot. Nothing while it loads, or without an address on its network. */
export function buildConnectionAccountInfo(slot: SlotAccount): ConnectionAccountInfo | undefined {
  const { account, deriveType, indexedAccount, network, wallet } = slot.activeAccount
  if (!account || !checkIsSettled(slot)) return undefined
  return {
    networkImpl: network?.impl ?? '',
    walletId: wallet?.id ?? '',
    indexedAccountId: indexedAccount?.id ?? '',
    networkId: network?.id ?? '',
    accountId: account.id,
    address: account.address,
    deriveType: deriveType || 'default',
    focusedWallet: slot.selectedAccount.focusedWallet,
    othersWalletAccountId: slot.selectedAccount.othersWalletAccountId,
  }
}
