/*
 * Signs by exchanging QR codes with an air-gapped device, and derives accounts from the public key
 * that it exported. askDevice carries each request, with a data type that tells the device how to
 * treat signData. What comes back is checked against a digest computed here, not against anything
 * the device reports.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { readAirGapPublicKey } from '../../base/airGap/readAirGapPublicKey'
import { KeyringQrBase } from '../../base/keyrings/KeyringQrBase'
import type {
  PreparedAccount,
  PrepareQrAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { attachSignature, readOwnTx } from '../core/attachSignature'
import { getMessageBytes, hashMessage } from '../core/hashMessage'
import { scope } from '../core/scope'
import { EAirGapDataTypeTron } from '@shared/airGap/EAirGapDataTypeTron'
import { readDeviceSignature } from './readDeviceSignature'

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi = scope.hd

  /** Devices export the key above an account's addresses. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    // m/44'/195'/0'/0/0 becomes m/44'/195'/0', the hardened part. What lies below it can be
    // derived from a public key alone.
    return accountHelpers.removePathLastSegment({ path, removeCount: 2 })
  }

  override async getChildPathTemplates(): Promise<{ childPathTemplates: string[] }> {
    // Puts back the two segments that normalizeGetMultiAccountsPath cut off: index 3 gives 0/3
    // under the exported key. Change both together.
    return { childPathTemplates: [`0/${INDEX_PLACEHOLDER}`] }
  }

  override prepareAccounts(params: PrepareQrAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey(params, readAirGapPublicKey)
  }

  override async signTransaction({ unsignedTx: { encodedTx } }: SignTransactionParams): Promise<SignedTx> {
    const signerAddress = await this.vault.getAccountAddress()
    // The device gets the whole raw transaction and hashes it itself; txID is the hash that its
    // signature has to fit.
    const { txID: digest, raw_data_hex: signData } = readOwnTx({ encodedTx, signerAddress })
    const signature = await this.askDevice({ dataType: EAirGapDataTypeTron.Transaction, signData })
    return attachSignature({
      encodedTx,
      signature: readDeviceSignature({ signature, digest, signerAddress }),
    })
  }

  override async signMessage({ messages }: SignMessageParams): Promise<string[]> {
    const signerAddress = await this.vault.getAccountAddress()
    // The signatures come in the order of the messages, and one that is refused rejects the whole
    // call.
    return Promise.all(
      messages.map(async (unsignedMsg) => {
        const { Message, MessageV2 } = EAirGapDataTypeTron
        const signature = await this.askDevice({
          dataType: unsignedMsg.type === EMessageTypesTron.SIGN_MESSAGE ? Message : MessageV2,
          signData: bytesHelpers.bytesToHex(getMessageBytes(unsignedMsg)),
        })
        return readDeviceSignature({ signature, digest: hashMessage(unsignedMsg), signerAddress })
      }),
    )
  }

  private async askDevice(data: { dataType: EAirGapDataTypeTron; signData: string }): Promise<string> {
    const { tron: sdk } = await this.backgroundApi.serviceQrWallet.getAirGapSdk()
    // The base class adds the path, the address and a request id, and an answer under another id
    // is refused.
    return this.baseSignDataByQrcode({ ...data, sdk })
  }
}
