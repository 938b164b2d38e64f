/*
 * Loads this device's stored pending and confirmed transactions and kept payments for the account,
 * which `listTakenCoins` then reads to find the coins already taken.
 */
import type { VaultAccountBase } from '../VaultAccountBase'
import type { SentTxs } from './listTakenCoins'

/** Of the vault's account. */
export async function getSentTxs(vault: VaultAccountBase): Promise<SentTxs> {
  const { networkId, backgroundApi } = vault
  const account = await vault.getAccount()
  const xpub = await vault.getXpubFromAccount(account)
  const { localHistory } = backgroundApi.simpleDb
  return localHistory.getAccount({ networkId, accountAddress: account.address, xpub })
}
