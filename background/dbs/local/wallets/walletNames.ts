import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBWallet } from '@shared/types/dbWallet'

type Naming = { wallets: readonly DBWallet[]; wallet: DBWallet; name: string }

/** Hidden wallets only must differ from the others of their device and kind. */
export function isWalletNameTaken({ wallets, wallet, name }: Naming): boolean {
  const isHidden = accountHelpers.isHwHiddenWallet({ wallet })
  const isNeighbour = (other: DBWallet) =>
    other.associatedDevice === wallet.associatedDevice && other.type === wallet.type
  return wallets.some(
    (other) =>
      other.name === name &&
      other.id !== wallet.id &&
      !other.isTemp &&
      !accountHelpers.isOthersWallet({ walletId: other.id }) &&
      (!isHidden || isNeighbour(other)),
  )
}

/** The name itself, or with a number behind it while another wallet has it. */
export function findFreeWalletName({ name, ...naming }: Naming): string {
  let freeName = name
  for (let number = 2; isWalletNameTaken({ ...naming, name: freeName }); number += 1) {
    freeName = `${name} (${number})`
  }
  return freeName
}
