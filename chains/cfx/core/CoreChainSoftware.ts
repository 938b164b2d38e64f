/*
 * Signs Conflux transactions and messages with a secp256k1 key held in software, and derives the
 * account's address from its public key. Both kinds of signing first get a digest, from `writeTx`
 * or `hashMessage`, then fetch the key and sign. Transactions get their signature through the
 * `attach` that came with the digest, while messages return the bare signature as hex.
 */
import { concat, SigningKey, toBeHex } from 'ethers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiAddress,
  CoreApiGetAddressFromPrivateParams,
  CoreApiNetworkInfo,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { shortenAddress, writeKeyAddress } from '../addresses/cfxAddress'
import { hashMessage } from '../messages/readMessage'
import { readEncodedTx } from '../transactions/encodedTx'
import { writeTx } from './writeTx'

const { addHexPrefix } = hexHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = addHexPrefix

  /**
   * The same key has a different address on each network, because the chain id sets the prefix.
   * Without network info it is the one of chain 1029, which starts with "cfx:".
   */
  protected override writeAddress(
    publicKey: string,
    { chainId = '1029' }: Partial<CoreApiNetworkInfo> = {},
  ): string {
    return writeKeyAddress({ publicKey, chainId })
  }

  protected override checkIsSameAddress(address: string, other: string): boolean {
    // Upper case and the optional type part make no difference: "CFX:TYPE.USER:AA…" is the same as
    // "cfx:aa…".
    return shortenAddress(address) === shortenAddress(other)
  }

  override async getAddressFromPrivate(params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const found = await super.getAddressFromPrivate(params)
    // The address is also stored under the network's id, since it holds for that network alone.
    return { ...found, addresses: { [params.networkInfo.networkId]: found.address } }
  }

  override async signTransaction({
    unsignedTx,
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // Runs before the key is fetched, so a transaction of another sender fails without touching
    // it. One that names no sender counts as the account's own.
    this.checkSender({ senders: [encodedTx.from ?? account.address], account })
    const { digest, attach } = writeTx({ encodedTx, chainId: params.networkInfo.chainId })
    const key = await this.getSigningKey({ ...params, account })
    return attach(new SigningKey(addHexPrefix(key)).sign(digest))
  }

  /** Ends with 0 or 1, where EVM networks have 27 or 28. */
  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const digest = hashMessage(unsignedMsg)
    const key = await this.getSigningKey(params)
    const { r, s, yParity } = new SigningKey(addHexPrefix(key)).sign(digest)
    // 32 bytes of r, 32 of s and one of parity make 65. The width of 1 writes a parity of 0 as
    // "0x00".
    return concat([r, s, toBeHex(yParity, 1)])
  }
}
