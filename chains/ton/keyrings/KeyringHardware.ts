/*
 * Lets a hardware device sign TON transfers and ownership proofs. Both ways first get the account
 * and an ask function from getDeviceSigner, then send the device its request. The bytes that it
 * should have signed are known here as well, and readSignature checks the answer against them and
 * the account's public key before anything is returned.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { KelvraInternalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { genAddressFromPublicKey } from '../addresses/walletV4R2'
import { writeBagOfCells } from '../cells/bagOfCells'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { signTransfer } from '../transactions/signTransfer'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'ton'

  /** By the device's key alone: it may write the address of another version of the wallet. */
  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey({
      params,
      writeAddress: (publicKey) => genAddressFromPublicKey(publicKey).nonBounceAddress,
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { address, pub: publicKey } = account
    return signTransfer({
      encodedTx,
      address,
      publicKey,
      sign: async (signingMessage) => {
        // The device is sent the whole cell, while its signature is checked against the cell's
        // hash.
        const rawTx = bytesToHex(writeBagOfCells(signingMessage))
        const { signature } = await ask((sdk) => sdk.tonSignTransaction, { rawTx })
        return readSignature({ signature, bytes: signingMessage.hash, publicKey })
      },
    })
  }

  /** A device proves to a site whose account it is. It puts the proof together itself, and shows for which site. */
  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const [unsignedMsg, ...others] = messages
    // One request to the device yields one signature, so an empty list or a second message is
    // refused before it is asked.
    if (!unsignedMsg || others.length > 0) throw new KelvraInternalError('Unsupported message count')
    const { isProof, appDomain, timestamp } = readFields(unsignedMsg.payload)
    // Data to sign is refused here, although buildMessageBytes can serialize it.
    if (!isProof || unsignedMsg.type !== EMessageTypesTon.SIGN_PROOF) {
      throw new KelvraInternalError('Unsupported message type')
    }
    const { ask, account } = await this.getDeviceSigner(deviceParams)
    const { address, pub: publicKey } = account
    // These bytes aren't sent to the device: they are what its signature must cover. Building them
    // first also refuses a site that isn't a string and a time that isn't a whole number, so the
    // conversions below change neither.
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
    // Site and message travel as the hex of their UTF-8 bytes, and the proof's timestamp goes into
    // expireAt.
    const { signature } = await ask((sdk) => sdk.tonSignProof, {
      appdomain: bytesToHex(utf8ToBytes(String(appDomain))),
      comment: bytesToHex(utf8ToBytes(unsignedMsg.message)),
      expireAt: Number(timestamp),
    })
    // An empty signature gets an error of its own; readSignature would report it as that of
    // another account.
    if (!signature) throw new KelvraInternalError('Failed to sign message')
    return [bytesToHex(readSignature({ signature, bytes, publicKey }))]
  }
}

/** Refuses the signature of another key, or under something else. */
function readSignature({
  signature: hex,
  bytes,
  publicKey,
}: {
  signature: string
  bytes: Uint8Array
  publicKey: string
}): Uint8Array {
  const signature = hexToBytes(hex)
  // An Ed25519 signature has 64 bytes, and another length is turned down before verify sees it.
  // The public key is the account's, so a device with another phrase fails here even if it signed
  // the right bytes.
  if (signature.length === 64 && ed25519.verify(signature, bytes, hexToBytes(publicKey))) return signature
  throw new SignedOtherwiseError('The device’s signature isn’t that of this account')
}
