/*
 * Lets a device hold the Nostr key: it gives the public keys for accounts, and signMessage has it
 * answer requests. Each function of the signer becomes one device call, while answerRequest works
 * with the signer without knowing that a device is behind it.
 */
import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignMessageParams } from '../../base/types'
import { writePublicKeyText } from '../core/keyTexts'
import { answerRequest } from '../requests/answerRequest'
import type { NostrSigner } from '../requests/answerRequest'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'nostr'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      getPublicKeys: (sdk) => sdk.nostrGetPublicKey,
      writeAddress: writePublicKeyText,
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const signer: NostrSigner = {
      signEvent: async (event) => {
        const answer = await ask((sdk) => sdk.nostrSignEvent, { event })
        // Only the signature is taken from the event that the device returns; its other fields are
        // dropped.
        return isPlainObject(answer.event) ? String(answer.event.sig) : ''
      },
      signHash: async (hash) => (await ask((sdk) => sdk.nostrSignSchnorr, { hash })).signature,
      encrypt: async (message) => (await ask((sdk) => sdk.nostrEncryptMessage, message)).encryptedMessage,
      decrypt: async (message) => (await ask((sdk) => sdk.nostrDecryptMessage, message)).decryptedMessage,
    }
    // The account's address is its npub text, so decoding it gives the 32 bytes of x, here as 64
    // hex digits.
    const publicKey = bytesHelpers.bytesToHex(bech32.decodeToBytes(account.address).bytes)
    return this.signInTurn(messages, (request) => answerRequest({ request, publicKey, signer }))
  }
}
