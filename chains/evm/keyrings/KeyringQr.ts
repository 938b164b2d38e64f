/*
 * Signs EVM transactions and messages on an air-gap device that is reached by QR codes. Each
 * request becomes a data type and hex without a prefix, and goes through one private helper that
 * builds the request and reads the answer. The signature is then joined with the transaction or
 * message it was made for. Accounts come from a public key that the device exports.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { readAirGapPublicKey } from '../../base/airGap/readAirGapPublicKey'
import { readAirGapSignature } from '../../base/airGap/readAirGapSignature'
import { UR_DEFAULT_ORIGIN } from '../../base/airGap/UR_DEFAULT_ORIGIN'
import { KeyringQrBase } from '../../base/keyrings/KeyringQrBase'
import type {
  PreparedAccount,
  PrepareQrAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { scope } from '../core/scope'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { attachDeviceSignature } from './attachDeviceSignature'
import { buildDeviceTransaction } from './buildDeviceTransaction'
import { EAirGapDataTypeEvm } from '@shared/airGap/EAirGapDataTypeEvm'
import { getAirGapMessage } from './getAirGapMessage'
import { readDeviceMessageSignature } from './readDeviceMessageSignature'

type SignData = { dataType: EAirGapDataTypeEvm; signData: string }

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi = scope.hd

  /** Devices export the key above an account's addresses. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    // An address path m/44'/60'/0'/0/0 becomes m/44'/60'/0' here. The two segments that are cut
    // off are the ones the child template adds again.
    return accountHelpers.removePathLastSegment({ path, removeCount: 2 })
  }

  override async getChildPathTemplates(): Promise<{ childPathTemplates: string[] }> {
    // Relative to the exported key: with 3 as the index, the template gives 0/3.
    return { childPathTemplates: [`0/${INDEX_PLACEHOLDER}`] }
  }

  override async getVerifyAddressChainParams(): Promise<Record<string, unknown>> {
    return { chainId: await this.getNetworkChainId() }
  }

  override prepareAccounts(params: PrepareQrAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey(params, readAirGapPublicKey)
  }

  override async signTransaction({ unsignedTx }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // The same object serves the request and the result, so the signature is attached to the very
    // transaction whose unsigned bytes went to the device.
    const transaction = buildDeviceTransaction({ encodedTx, chainId: await this.getNetworkChainId() })
    const { transaction: legacy, typedTransaction } = EAirGapDataTypeEvm
    const signature = await this.askDevice({
      dataType: transaction.type === 0 ? legacy : typedTransaction,
      signData: hexHelpers.stripHexPrefix(transaction.unsignedSerialized),
    })
    // r and s take 64 hex digits each, which is 32 bytes, and v takes whatever is left. It has no
    // fixed length: a legacy v contains the chain id, so chain 31337 gives 62709 or 62710, which
    // need four digits and not two.
    const [r, s, v] = [signature.slice(0, 64), signature.slice(64, 128), signature.slice(128)].map(
      hexHelpers.addHexPrefix,
    )
    // The account's address is looked up only where the transaction names no sender.
    const signerAddress = encodedTx.from ?? (await this.vault.getAccountAddress())
    return attachDeviceSignature({ transaction, signature: { r, s, v }, signerAddress, encodedTx })
  }

  override async signMessage({ messages }: SignMessageParams): Promise<string[]> {
    const signerAddress = await this.vault.getAccountAddress()
    return Promise.all(
      messages.map(async (unsignedMsg) => {
        const signature = await this.askDevice(getAirGapMessage(unsignedMsg))
        return readDeviceMessageSignature({ unsignedMsg, signature, signerAddress })
      }),
    )
  }

  /** Gives the signature as hex without "0x". */
  private async askDevice(data: SignData): Promise<string> {
    const { eth } = await this.backgroundApi.serviceQrWallet.getAirGapSdk()
    return this.baseSignByQrcode({
      // The base class supplies the account, the chain id and the other request fields. The chain
      // id is turned into a number for the SDK.
      signRequestUrBuilder: async ({ account: { address }, chainId, ...request }) =>
        eth.generateSignRequest({
          ...data,
          ...request,
          address,
          chainId: Number(chainId),
          origin: UR_DEFAULT_ORIGIN,
        }),
      signedResultBuilder: async ({ signatureUr, requestId }) =>
        readAirGapSignature({ read: () => eth.parseSignature(signatureUr), requestId }),
    })
  }
}
