/*
 * Finds the keyring through which an air-gap wallet works on a network, together with the
 * derivation it uses there.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KeyringQrBase } from '@chains/base/keyrings/KeyringQrBase'
import { vaultFactory } from '@chains/vaultFactory'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'

export type QrPlace = { walletId: string; networkId: string; deriveType: string }

/** Nothing where air-gap devices have no such accounts. */
export async function getQrKeyring({
  backgroundApi: { serviceNetwork },
  ...place
}: QrPlace & { backgroundApi: BackgroundApi }): Promise<
  { keyring: KeyringQrBase; deriveInfo: AccountDeriveInfo } | undefined
> {
  const { qrAccountEnabled } = await serviceNetwork.getVaultSettings(place)
  const deriveInfo = await serviceNetwork.getDeriveInfoOfNetwork(place)
  // Both are needed, and the vault is only fetched once they are there.
  if (!qrAccountEnabled || !deriveInfo) return undefined
  const { keyring } = await vaultFactory.getWalletOnlyVault(place)
  // The class check also ensures for callers that the methods for air-gap devices exist.
  return keyring instanceof KeyringQrBase ? { keyring, deriveInfo } : undefined
}
