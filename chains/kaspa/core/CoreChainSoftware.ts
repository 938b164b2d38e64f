/*
 * Signs Kaspa transactions and messages with Schnorr signatures and writes the addresses of keys.
 * One private key stands behind two addresses, so the account's own address decides in
 * getAccountKey which form of the key signs. Signing has to use that choice, or the signature
 * wouldn't fit the script that locks the coins.
 */
import { schnorr, secp256k1 } from '@noble/curves/secp256k1.js'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiNetworkInfo,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { writeAddress } from '../addresses/kaspaAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { hash, hashForSigning } from '../transactions/hashes'
import { signEncodedTx } from './signEncodedTx'
import { getTweakedPrivateKey, getTweakedPublicKey } from './tweakedKey'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers
const { KASPA_ORG } = EAddressEncodings

/**
 * A compressed key has 33 bytes. Cutting two hex digits drops the leading byte and leaves the 32
 * bytes of x that this kind of address holds.
 */
const writeKeyAddress = (publicKey: string, encoding?: EAddressEncodings) =>
  writeAddress('key', encoding === KASPA_ORG ? publicKey.slice(2) : getTweakedPublicKey(publicKey))

/** A key opens two accounts: one as other wallets have it, and the wallet's own with the tweaked key. */
export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix

  protected override writeAddress(
    publicKey: string,
    _networkInfo?: Partial<CoreApiNetworkInfo>,
    addressEncoding?: EAddressEncodings,
  ): string {
    return writeKeyAddress(publicKey, addressEncoding)
  }

  protected override checkHasAddress({
    publicKey,
    address,
  }: {
    publicKey: string
    address: string
  }): boolean {
    // The encoding isn't known here, so a key belongs to an address if either of its two forms
    // gives it.
    return [KASPA_ORG, undefined].some((encoding) => writeKeyAddress(publicKey, encoding) === address)
  }

  override async signTransaction({ unsignedTx, ...signer }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { account } = signer
    // Coins of a foreign address are looked for before the private key is fetched.
    this.checkSender({ senders: encodedTx.inputs.map(({ address }) => address), account })
    const key = await this.getAccountKey(signer)
    return signEncodedTx({
      encodedTx,
      // Each digest gets its own signature, in the order in which hashForSigning gives them.
      sign: async (tx) => hashForSigning(tx).map((digest) => bytesToHex(schnorr.sign(digest, key))),
    })
  }

  override async signMessage({
    unsignedMsg: { message },
    ...signer
  }: CoreApiSignMessageParams): Promise<string> {
    const key = await this.getAccountKey(signer)
    // The hash carries a name of its own for messages, which keeps a signed message from passing
    // as a signed transaction.
    return bytesToHex(schnorr.sign(hash([utf8ToBytes(message)], 'PersonalMessageSigningHash'), key))
  }

  private async getAccountKey(
    signer: Parameters<SingleKeyChainSoftware['getSigningKey']>[0],
  ): Promise<Uint8Array> {
    const privateKey = await this.getSigningKey(signer)
    const publicKey = bytesToHex(secp256k1.getPublicKey(hexToBytes(privateKey)))
    // Only a match with the plain address picks the untouched key. Any other address gets the
    // tweaked one, without a check that it fits.
    const isPlain = writeKeyAddress(publicKey, KASPA_ORG) === signer.account.address
    return hexToBytes(isPlain ? privateKey : getTweakedPrivateKey({ privateKey, publicKey }))
  }
}
