/*
 * Lets a hardware device supply Aptos accounts and sign transactions and messages with their keys.
 * Both ways of signing first get `ask` and the account from `getDeviceSigner`, put a question to
 * the device and turn the hex that it answers into bytes. For a transaction, `signTx` works out
 * the bytes and calls back for the signature. For messages, the signature is checked here against
 * the account's public key before it is given out.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { writeAptosAddress } from '../addresses/aptosAddress'
import { signTx } from '../core/signTx'
import { buildMessageToSign } from '../messages/buildMessageToSign'

const { bytesToHex, hexToBytes } = bytesHelpers

const readSignature = ({ signature }: { signature: string }): Uint8Array =>
  hexToBytes(hexHelpers.stripHexPrefix(signature))

/** A device takes the parts of a message, and puts them together as the wallet does. */
function readParts({ message, payload }: UnsignedMessage) {
  // Without a payload of facts only the message is left to send. The device then gets an empty
  // nonce, and no address, chain or application.
  const parts = isPlainObject(payload) ? payload : { message }
  // Only null and undefined count as missing, so a chain id of 0 would still go out, as "0".
  const read = (name: string) => (parts[name] == null ? undefined : String(parts[name]))
  return {
    address: read('address'),
    chainId: read('chainId'),
    application: read('application'),
    nonce: read('nonce') ?? '',
    message: read('message') ?? '',
  }
}

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'aptos'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      getPublicKeys: (sdk) => sdk.aptosGetPublicKey,
      writeAddress: writeAptosAddress,
    })
  }

  override batchGetAddresses(
    params: PrepareHardwareAccountsParams,
  ): Promise<{ path: string; address: string }[]> {
    return this.baseBatchGetAddresses({ params, getAddresses: (sdk) => sdk.aptosGetAddress })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    return signTx({
      unsignedTx,
      address: account.address,
      publicKey: account.pub,
      sign: async ({ bytes, hasOthers }) => {
        // The device takes the bytes as hex without "0x". Type 1 tells it that others take part in
        // the transaction, 0 that nobody else does.
        const question = { rawTx: bytesToHex(bytes), transactionType: hasOthers ? 1 : 0 }
        return readSignature(await ask((sdk) => sdk.aptosSignTransaction, question))
      },
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const sign = (unsignedMsg: UnsignedMessage) =>
      unsignedMsg.type === EMessageTypesAptos.SIGN_IN
        ? ask((sdk) => sdk.aptosSignInMessage, { payload: unsignedMsg.message })
        : ask((sdk) => sdk.aptosSignMessage, { payload: readParts(unsignedMsg) })
    return this.signInTurn(messages, async (unsignedMsg) => {
      const signature = readSignature(await sign(unsignedMsg))
      // The device got parts and built the text by itself, so the signature is checked over the
      // bytes that the wallet expects. A device with another phrase, or one that joined the parts
      // differently, ends here with an error instead of a signature that no site could verify.
      if (!ed25519.verify(signature, buildMessageToSign(unsignedMsg), hexToBytes(account.pub))) {
        throw new SignedOtherwiseError(
          `The signature isn’t that of ${account.address}, or is for another message`,
        )
      }
      return `0x${bytesToHex(signature)}`
    })
  }
}
