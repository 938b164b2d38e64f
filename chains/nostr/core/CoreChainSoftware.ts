/*
 * Serves Nostr accounts whose private key is at hand in software. It writes keys in their npub and
 * nsec forms. For signMessage it gets the private key from the base, wraps it in a signer of four
 * functions and hands that to answerRequest along with the request. The device keyring passes a
 * signer of the same shape to the same answerRequest, so a change to that shape concerns both.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiSignMessageParams,
} from '../../base/core/types'
import { answerRequest } from '../requests/answerRequest'
import { decryptDirectMessage, encryptDirectMessage } from './directMessages'
import { toNostrKey, writePrivateKeyText, writePublicKeyText } from './keyTexts'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writeAddress = writePublicKeyText
  protected override readonly writePrivateKey = writePrivateKeyText

  /** Sites get the public key as accounts have it. */
  override async getAddressesFromHd(
    params: CoreApiGetAddressesFromHdParams,
  ): Promise<{ addresses: CoreApiAddress[] }> {
    const { addresses } = await super.getAddressesFromHd(params)
    // A compressed key of 66 hex digits loses its first two here, which leaves the 64 of x.
    return { addresses: addresses.map((info) => ({ ...info, publicKey: toNostrKey(info.publicKey) })) }
  }

  /** There is nothing to pay. */
  override async signTransaction(): Promise<never> {
    throw new NotImplemented()
  }

  /** Not only signatures: all that sites ask of the key. */
  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const privateKey = hexToBytes(await this.getSigningKey(params))
    const signHash = async (hash: string) => bytesToHex(schnorr.sign(hexToBytes(hash), privateKey))
    return answerRequest({
      request: unsignedMsg,
      publicKey: bytesToHex(schnorr.getPublicKey(privateKey)),
      signer: {
        signHash,
        // The event's id is signed as it is, with no further hashing here.
        signEvent: ({ id }) => signHash(id),
        encrypt: (message) => encryptDirectMessage({ ...message, privateKey }),
        decrypt: (message) => decryptDirectMessage({ ...message, privateKey }),
      },
    })
  }
}
