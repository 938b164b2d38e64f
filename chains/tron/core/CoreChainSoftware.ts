/*
 * Signs transactions and messages for a Tron account with its secp256k1 key, and writes addresses
 * and keys in the chain's form. Both ways of signing settle first what is to be signed, then fetch
 * the key, so that input which is refused never leads to the key being read.
 */
import { computeAddress, SigningKey } from 'ethers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { toBase58Address } from '../addresses/tronAddress'
import { attachSignature, readOwnTx } from './attachSignature'
import { hashMessage } from './hashMessage'

const { addHexPrefix, stripHexPrefix } = hexHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = stripHexPrefix

  /** The same account id as on EVM chains, behind Tron's version byte. */
  protected override writeAddress(publicKey: string): string {
    // `computeAddress` gives "0x" and 40 digits in mixed case. With "41" in place of "0x" the text
    // has 42 characters, which `toBase58Address` reads as hex.
    return toBase58Address(`41${stripHexPrefix(computeAddress(addHexPrefix(publicKey)))}`)
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    // Throws if the owner is another account. The transaction's id is also the digest to sign, so
    // no further hashing follows.
    const { txID: digest } = readOwnTx({ encodedTx, signerAddress: account.address })
    const key = await this.getSigningKey({ ...params, account })
    return attachSignature({ encodedTx, signature: sign({ key, digest }) })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const digest = hashMessage(unsignedMsg)
    return sign({ key: await this.getSigningKey(params), digest })
  }
}

/**
 * The result is hex with "0x" and holds r, s and the recovery byte. Messages are returned like
 * that, while `attachSignature` strips the prefix for transactions.
 */
const sign = ({ key, digest }: { key: string; digest: string }): string =>
  new SigningKey(addHexPrefix(key)).sign(addHexPrefix(digest)).serialized
