/*
 * Handles secp256k1 keys held in software: derives their addresses, exports them and signs with
 * them. Signing runs from the sender check through fetching the key to signTx, which builds the
 * digest and calls back for the signature.
 */
import { base64 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiAddress,
  CoreApiGetAddressFromPrivateParams,
  CoreApiNetworkInfo,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { writeKeyAddress } from '../addresses/filAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { signRecoverable } from '../../base/core/signRecoverable'
import { signTx } from './signTx'

const { hexToBytes, textToHex } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'

  protected override writeAddress(publicKey: string, networkInfo?: Partial<CoreApiNetworkInfo>): string {
    // Without network details the address is a mainnet one, f1….
    return writeKeyAddress({ publicKey, isTestnet: networkInfo?.isTestnet ?? false })
  }

  /** As nodes export it. */
  protected override writePrivateKey(privateKey: string): string {
    // For a 32-byte key this gives 160 hex digits, the length by which Vault.readPrivateKey
    // recognises an export. Another field or a space in the JSON would break that round trip.
    return textToHex(JSON.stringify({ Type: 'secp256k1', PrivateKey: base64.encode(hexToBytes(privateKey)) }))
  }

  override async getAddressFromPrivate(params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const info = await super.getAddressFromPrivate(params)
    // Stored by network, because the prefix depends on it.
    return { ...info, addresses: { [params.networkInfo.networkId]: info.address } }
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    // Comes before the key is fetched, so a message from another sender stops here.
    this.checkSender({ senders: [readEncodedTx(encodedTx).From], account })
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    return signTx({ encodedTx, sign: ({ digest }) => signRecoverable({ digest, key }) })
  }
}
