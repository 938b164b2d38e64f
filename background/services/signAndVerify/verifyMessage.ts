import { vaultFactory } from '@chains/vaultFactory'
import { hexHelpers } from '@shared/helpers/hexHelpers'

/** Whether the address signed the text. */
export async function verifyMessage({
  networkId,
  message,
  hexFormat = false,
  ...claim
}: {
  networkId: string
  message: string
  address: string
  signature: string
  /** The text is given as the hex of its bytes. */
  hexFormat?: boolean
  /** For chains whose signatures don't tell their form. */
  format?: string
}): Promise<boolean> {
  const text = hexFormat ? hexHelpers.hexStringToUtf8String(message) : message
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  return (await vault.verifyMessage({ ...claim, message: text })).valid
}
