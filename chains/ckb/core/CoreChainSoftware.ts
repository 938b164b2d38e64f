/*
 * Derives addresses and signs transactions with a secp256k1 key held in software. Signing reads
 * the encoded transaction, compares the owners of its cells with the account, and only then gets
 * the key, hashes and signs.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiNetworkInfo, CoreApiSignTransactionParams } from '../../base/core/types'
import { writeAddress, writeKeyAddress } from '../addresses/ckbAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { checkIsMainnet } from './deployments'
import { signRecoverable } from '../../base/core/signRecoverable'
import { attachSignature, hashForSigning } from './signTx'

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix

  protected override writeAddress(publicKey: string, networkInfo?: Partial<CoreApiNetworkInfo>): string {
    // Checked only where a chainId is given. Anything but "mainnet" throws before an address is
    // written.
    if (networkInfo?.chainId !== undefined) checkIsMainnet(networkInfo.chainId)
    return writeKeyAddress(publicKey)
  }

  override async signTransaction({ unsignedTx, ...signer }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { account } = signer
    // One signature stands for all of them.
    for (const { cellOutput } of encodedTx.cells) {
      // The signature goes in the first witness only, so each cell's lock is written as an address
      // and checked against the account first.
      this.checkSender({ senders: [writeAddress(cellOutput.lock)], account })
    }
    const key = bytesHelpers.hexToBytes(await this.getSigningKey(signer))
    return attachSignature({
      encodedTx,
      signature: signRecoverable({ digest: hashForSigning(encodedTx.tx), key }),
    })
  }
}
