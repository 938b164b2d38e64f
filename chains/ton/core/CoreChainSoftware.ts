/*
 * Signs TON transfers and messages with an Ed25519 key held in software. The base class supplies
 * the key for the given credentials, and the overrides tell it how TON writes and compares
 * addresses. Putting a transfer together is left to signTransfer, which calls back for the
 * signature.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { isSameAddress } from '../addresses/tonAddress'
import { genAddressFromPublicKey } from '../addresses/walletV4R2'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { signTransfer } from '../transactions/signTransfer'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    return genAddressFromPublicKey(publicKey).nonBounceAddress
  }

  protected override writePrivateKey(privateKey: string): string {
    return privateKey
  }

  /**
   * One account has several spellings, bounceable or not, so the same account can come as unequal
   * strings.
   */
  protected override checkIsSameAddress(address: string, other: string): boolean {
    return isSameAddress(address, other)
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const { address } = params.account
    const key = hexToBytes(await this.getSigningKey(params))
    // Derived from the key itself, not taken from the account, so that the key of another address
    // is noticed.
    const publicKey = bytesToHex(ed25519.getPublicKey(key))
    // The signature covers the hash of the cell, not its serialized bytes.
    return signTransfer({ encodedTx, address, publicKey, sign: async ({ hash }) => ed25519.sign(hash, key) })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    // Comes before the key is asked for, so a malformed message fails without it.
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: params.account.address })
    const key = hexToBytes(await this.getSigningKey(params))
    return bytesToHex(ed25519.sign(bytes, key))
  }
}
