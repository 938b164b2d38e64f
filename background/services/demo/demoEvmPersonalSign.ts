/*
 * Signs a fixed text with the given account, then recovers the signer's address from the signature
 * and compares it with the account's own. A mismatch is no error: it comes back as `isVerified:
 * false`, beside the values that were compared.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'

const message = 'Example `personal_sign` message'

/** Signs, and tells whom the signature names. */
export async function demoEvmPersonalSign({
  backgroundApi: { serviceSend },
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
}) {
  const address = await (await vaultFactory.getVault(account)).getAccountAddress()
  // Signing and recovering both take this same hex text; another form of it in one place would
  // name another signer.
  const hexMsg = hexHelpers.addHexPrefix(bytesHelpers.textToHex(message))
  const signature = await serviceSend.signMessage({
    ...account,
    unsignedMessage: {
      type: EMessageTypesEth.PERSONAL_SIGN,
      message: hexMsg,
      payload: [hexMsg, address],
    },
  })
  const { recoverPersonalSigner } = await import('@background/providers/evm/recoverPersonalSigner')
  const verifyResult = recoverPersonalSigner({
    message: hexMsg,
    signature: hexHelpers.addHexPrefix(signature),
  })
  // An EVM address may carry its checksum in mixed case, so it is lowered for the comparison and
  // returned as it was.
  const isVerified = verifyResult === address.toLowerCase()
  return { address, verifyResult, isVerified, message, hexMsg, signature }
}
