/*
 * Compares a recipient with the sender's own address, after asking the settings of the chain's
 * vault whether the comparison matters at all.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'

/** Whether the recipient is the account itself, on a chain that forbids that. */
export async function verifyCannotSendToSelf({
  backgroundApi: { serviceAccount },
  networkId,
  accountId,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  accountId: string
  /** The recipient. */
  accountAddress: string
}): Promise<boolean> {
  const vault = await vaultFactory.getVault({ networkId, accountId })
  if (!(await vault.getVaultSettings()).cannotSendToSelf) return false
  const { isValid, displayAddress } = await vault.validateAddress(accountAddress)
  const { addressDetail } = await serviceAccount.getAccount({ accountId, networkId })
  // Both sides are in display form, so the recipient's text isn't compared as it was typed. An
  // invalid recipient gives false.
  return isValid && displayAddress === addressDetail.displayAddress
}
