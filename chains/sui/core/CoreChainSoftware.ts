/*
 * Signs Sui transactions and messages with an ed25519 key that the app holds. Both ways first get
 * a signer from `getSigner`, which takes the private key from the base class, and hand it to code
 * shared with hardware accounts. That code puts the intent before the bytes, hashes them, calls
 * `sign` and checks the signature before giving it back.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { suiDialect } from '../SuiDialect'
import type { SuiDialect } from '../SuiDialect'
import { writePrivateKeyText } from './privateKeyText'
import { signTx } from './signTx'
import { writeAddress } from './writeAddress'
import { writeMessage } from './writeMessage'
import { writeSignature } from './writeSignature'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'
  protected readonly dialect: SuiDialect = suiDialect

  protected override writeAddress(publicKey: string): string {
    return writeAddress(publicKey, this.dialect)
  }

  protected override writePrivateKey(privateKey: string): string {
    return writePrivateKeyText(privateKey, this.dialect)
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const { dialect } = this
    const { address } = params.account
    return signTx({ encodedTx, dialect, address, ...(await this.getSigner(params)) })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const { publicKey, sign } = await this.getSigner(params)
    return writeSignature({
      intent: 'PersonalMessage',
      bytes: writeMessage(unsignedMsg),
      publicKey: hexToBytes(publicKey),
      sign,
    })
  }

  /**
   * The public key is computed from the private one, not taken from the account, so the two belong
   * together. Whether the transaction is the account's is told by its address, in `signTx`.
   */
  private async getSigner(params: Parameters<SingleKeyChainSoftware['getSigningKey']>[0]) {
    const key = hexToBytes(await this.getSigningKey(params))
    return {
      publicKey: bytesToHex(ed25519.getPublicKey(key)),
      // Uses the 32-byte hash and leaves `message` aside, which is there for devices that hash for
      // themselves.
      sign: ({ hash }: { hash: Uint8Array }) => ed25519.sign(hash, key),
    }
  }
}
