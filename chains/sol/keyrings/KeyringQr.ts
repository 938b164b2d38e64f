import { base58 } from '@scure/base'
import { KelvraErrorAirGapAccountNotFound } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { SignedTx } from '@shared/types/signedTx'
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
import { buildMessageBytes } from '../messages/buildMessageBytes'
import type { MessageKind } from '../messages/buildMessageBytes'
import { attachDeviceSignature, getSignedBytes, readDeviceSignature } from './attachDeviceSignature'
import { EAirGapDataTypeSol } from './EAirGapDataTypeSol'

const dataTypes: Record<MessageKind, EAirGapDataTypeSol> = {
  plain: EAirGapDataTypeSol.Message,
  legacyOffchain: EAirGapDataTypeSol.Off_Chain_Message_Legacy,
  standardOffchain: EAirGapDataTypeSol.Off_Chain_Message_Standard,
}

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi = scope.hd

  /** Each account has a key of its own, which the device exports. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    return path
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
            const { fullPath: path, airGapAccount } = found
            if (!airGapAccount) throw new KelvraErrorAirGapAccountNotFound()
            const publicKey = checkIsDefined(airGapAccount.publicKey, 'publicKey not found')
            return { ...(await this.coreApi.getAddressFromPublic({ publicKey, networkInfo })), path }
          }),
        )
      },
    })
  }

  override async signTransaction({ unsignedTx: { encodedTx } }: SignTransactionParams): Promise<SignedTx> {
    const signerAddress = await this.vault.getAccountAddress()
    const signData = bytesHelpers.bytesToHex(getSignedBytes({ encodedTx, signerAddress }))
    const signature = await this.askDevice({ dataType: EAirGapDataTypeSol.Transaction, signData })
    return attachDeviceSignature({ encodedTx, signature, signerAddress })
  }

  override async signMessage({ messages }: SignMessageParams): Promise<string[]> {
    const signerAddress = await this.vault.getAccountAddress()
    return Promise.all(
      messages.map(async (unsignedMsg) => {
        const { kind, bytes } = buildMessageBytes({ unsignedMsg, signerAddress })
        const signData = bytesHelpers.bytesToHex(bytes)
        const signature = await this.askDevice({ dataType: dataTypes[kind], signData })
        return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
      }),
    )
  }

  /** Gives the signature as hex. */
  private async askDevice(data: { dataType: EAirGapDataTypeSol; signData: string }): Promise<string> {
    const { sol } = await this.backgroundApi.serviceHardware.getAirGapSdk()
    return this.baseSignByQrcode({
      signRequestUrBuilder: async ({ account: { address }, requestId, path, xfp }) => {
        checkIsDefined(xfp || undefined, 'xfp not found')
        return sol.generateSignRequest({ ...data, requestId, path, xfp, address, origin: UR_DEFAULT_ORIGIN })
      },
      signedResultBuilder: async ({ signatureUr, requestId }) =>
        readAirGapSignature({ read: () => sol.parseSignature(signatureUr), requestId }),
    })
  }
}
