/*
 * Lets the keyring of a watching wallet prepare an account from the extended key, which goes in as
 * the address. No wallet record is needed and nothing is stored here.
 */
import { vaultFactory } from '@chains/vaultFactory'
import type { PreparedAccount } from '@chains/base/types'
import { WALLET_TYPE_WATCHING } from '@shared/constants/walletTypes'
import { KelvraLocalError } from '@shared/errors'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'

/** All that an extended public key tells of its account. */
export async function readXpub({
  networkId,
  xpub,
  deriveInfo,
}: {
  networkId: string
  xpub: string
  deriveInfo: AccountDeriveInfo | undefined
}): Promise<PreparedAccount> {
  const vault = await vaultFactory.getWalletOnlyVault({ networkId, walletId: WALLET_TYPE_WATCHING })
  const [account] = await vault.keyring.prepareAccounts({
    address: xpub,
    networks: [networkId],
    createAtNetwork: networkId,
    deriveInfo,
  })
  // An empty result becomes an error, so callers can rely on an account.
  if (!account) throw new KelvraLocalError('The account could not be read')
  return account
}
