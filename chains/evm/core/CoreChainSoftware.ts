/*
 * Signs EVM transactions and messages with a secp256k1 key that the base class hands out, and
 * writes and compares the addresses of such keys. Both signing methods settle what is to be signed
 * before they ask for the key, so input that can't be built or hashed fails without it.
 */
import { computeAddress, SigningKey } from 'ethers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { buildEvmTransaction } from './buildEvmTransaction'
import { hashMessage } from './hashMessage'

const { addHexPrefix } = hexHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = addHexPrefix

  protected override writeAddress(publicKey: string): string {
    // The library returns mixed case as a checksum; addresses are written in lower case here.
    return computeAddress(addHexPrefix(publicKey)).toLowerCase()
  }

  protected override checkIsSameAddress(address: string, other: string): boolean {
    return address.toLowerCase() === other.toLowerCase()
  }

  override async signTransaction({
    networkInfo: { chainId },
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams<EvmEncodedTx>): Promise<SignedTx<EvmEncodedTx>> {
    // A transaction without `from` is checked as the account's own.
    this.checkSender({ senders: [encodedTx.from ?? account.address], account })
    const transaction = buildEvmTransaction({ encodedTx, chainId })
    const key = await this.getSigningKey({ ...params, account })
    // The signature has to be set before the result is read: while the transaction is unsigned,
    // `hash` is null and `serialized` throws.
    transaction.signature = new SigningKey(addHexPrefix(key)).sign(transaction.unsignedHash)
    return { txid: transaction.hash ?? '', rawTx: transaction.serialized, encodedTx }
  }

  override async signMessage({
    unsignedMsg: { type, message },
    ...params
  }: CoreApiSignMessageParams): Promise<string> {
    const digest = hashMessage({ messageType: type, message })
    const key = await this.getSigningKey(params)
    // Gives 65 bytes as hex: r, s and a last byte of 27 or 28.
    return new SigningKey(addHexPrefix(key)).sign(digest).serialized
  }
}
