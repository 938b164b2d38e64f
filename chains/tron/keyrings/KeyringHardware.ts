/*
 * Signs Tron transactions and messages on a hardware device and reads accounts from it by address.
 * For both kinds of signing, the digest is worked out here from the request, the device gets the
 * bytes behind it, and its answer goes through readDeviceSignature with that digest. A signature
 * by another key, or over other bytes, therefore throws instead of being returned.
 */
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { attachSignature, readOwnTx } from '../core/attachSignature'
import { getMessageBytes, hashMessage } from '../core/hashMessage'
import { readDeviceSignature } from './readDeviceSignature'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'tron'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      readAccount: async ({ address }) => {
        // Devices may write an address in another form, such as hex. Signatures are later compared
        // with the base58 form, so that is the one to keep.
        const { normalizedAddress } = await this.vault.validateAddress(address)
        return { address: normalizedAddress || address, publicKey: '' }
      },
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { address: signerAddress } = account
    // Throws for a transaction of another owner, before the device is asked.
    const { txID: digest, raw_data_hex: rawTx } = readOwnTx({ encodedTx, signerAddress })
    const { signature } = await ask((sdk) => sdk.tronSignTransaction, { rawTx })
    return attachSignature({
      encodedTx,
      signature: readDeviceSignature({ signature, digest, signerAddress }),
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { address: signerAddress } = account
    return this.signInTurn(messages, async (unsignedMsg) => {
      const digest = hashMessage(unsignedMsg)
      const messageHex = bytesHelpers.bytesToHex(getMessageBytes(unsignedMsg))
      // An unsupported type has thrown by now, so what isn't SIGN_MESSAGE is V2.
      const messageType = unsignedMsg.type === EMessageTypesTron.SIGN_MESSAGE ? 'V1' : 'V2'
      const { signature } = await ask((sdk) => sdk.tronSignMessage, { messageHex, messageType })
      return readDeviceSignature({ signature, digest, signerAddress })
    })
  }
}
