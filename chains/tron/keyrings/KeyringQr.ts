import { accountHelpers } from '@shared/accounts/accountHelpers'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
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
import { attachSignature, readOwnTx } from '../core/attachSignature'
import { getMessageBytes, hashMessage } from '../core/hashMessage'
import { scope } from '../core/scope'
import { EAirGapDataTypeTron } from './EAirGapDataTypeTron'
import { readDeviceSignature } from './readDeviceSignature'

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi = scope.hd

  /** Devices export the key above an account's addresses. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    return accountHelpers.removePathLastSegment({ path, removeCount: 2 })
  }

  override async getChildPathTemplates(): Promise<{ childPathTemplates: string[] }> {
    return { childPathTemplates: [`0/${INDEX_PLACEHOLDER}`] }
  }

  override async prepareAccounts(params: PrepareQrAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        if (params.isVerifyAddressAction) {
          return this.verifyQrWalletAddressByTwoWayScan(params, { indexes: usedIndexes })
        }
        const [wallet, networkInfo] = await Promise.all([
          this.backgroundApi.localDb.getWallet({ walletId: this.walletId }),
          this.getCoreApiNetworkInfo(),
        ])
        return Promise.all(
          usedIndexes.map(async (index) => {
            const found = await this.findAirGapAccountInPrepareAccounts(params, { index, wallet })
            const publicKey = readAirGapPublicKey({ ...found, index })
            const address = await this.coreApi.getAddressFromPublic({ publicKey, networkInfo })
            return { ...address, path: found.fullPath }
          }),
        )
      },
    })
  }

  override async signTransaction({ unsignedTx: { encodedTx } }: SignTransactionParams): Promise<SignedTx> {
    const signerAddress = await this.vault.getAccountAddress()
    const { txID: digest, raw_data_hex: signData } = readOwnTx({ encodedTx, signerAddress })
    const signature = await this.askDevice({ dataType: EAirGapDataTypeTron.Transaction, signData })
    return attachSignature({
      encodedTx,
      signature: readDeviceSignature({ signature, digest, signerAddress }),
    })
  }

  override async signMessage({ messages }: SignMessageParams): Promise<string[]> {
    const signerAddress = await this.vault.getAccountAddress()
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

  /** Gives the signature as hex. */
  private async askDevice(data: { dataType: EAirGapDataTypeTron; signData: string }): Promise<string> {
    const { tron } = await this.backgroundApi.serviceHardware.getAirGapSdk()
    return this.baseSignByQrcode({
      signRequestUrBuilder: async ({ account: { address }, requestId, path, xfp }) => {
        checkIsDefined(xfp || undefined, 'xfp not found')
        return tron.generateSignRequest({ ...data, requestId, path, xfp, address, origin: UR_DEFAULT_ORIGIN })
      },
      signedResultBuilder: async ({ signatureUr, requestId }) =>
        readAirGapSignature({ read: () => tron.parseSignature(signatureUr), requestId }),
    })
  }
}
