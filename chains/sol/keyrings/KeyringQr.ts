/*
 * Signs for Solana with a device that is reached through QR codes. Accounts come from public keys
 * that the device has exported, and requests go out as hex with a type that tells the device what
 * it is looking at. Answers are verified against the same bytes before they are used.
 */
import { base58 } from '@scure/base'
import { KelvraErrorAirGapAccountNotFound } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { SignedTx } from '@shared/types/signedTx'
import type { FoundAirGapAccount } from '../../base/airGap/findAirGapAccount'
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
import { EAirGapDataTypeSol } from '@shared/airGap/EAirGapDataTypeSol'

/**
 * A record over all kinds, so a new MessageKind doesn't compile until it has a type here.
 */
const dataTypes: Record<MessageKind, EAirGapDataTypeSol> = {
  plain: EAirGapDataTypeSol.Message,
  legacyOffchain: EAirGapDataTypeSol.Off_Chain_Message_Legacy,
  standardOffchain: EAirGapDataTypeSol.Off_Chain_Message_Standard,
}

/**
 * Tells two failures apart: the device's export lacks the account, or has it without a public key.
 */
function readPublicKey({ airGapAccount }: FoundAirGapAccount): string {
  if (!airGapAccount) throw new KelvraErrorAirGapAccountNotFound()
  return checkIsDefined(airGapAccount.publicKey, 'publicKey not found')
}

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi = scope.hd

  /** Each account has a key of its own, which the device exports. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    // Ed25519 derivation has hardened steps only, so no parent's public key could give those of
    // several accounts. The path therefore stays whole.
    return path
  }

  override prepareAccounts(params: PrepareQrAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByPublicKey(params, readPublicKey)
  }

  override async signTransaction({ unsignedTx: { encodedTx } }: SignTransactionParams): Promise<SignedTx> {
    const signerAddress = await this.vault.getAccountAddress()
    // Throws if the account isn't a signer, before any code is shown.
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
        // The device gets the finished bytes, with the header if the kind has one, and the type
        // has to fit them. Both come from the same call of buildMessageBytes.
        const signature = await this.askDevice({ dataType: dataTypes[kind], signData })
        return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
      }),
    )
  }

  private async askDevice(data: { dataType: EAirGapDataTypeSol; signData: string }): Promise<string> {
    // Adds Solana's part of the SDK to the request; the answer is the signature in hex, which the
    // callers verify.
    const { sol: sdk } = await this.backgroundApi.serviceQrWallet.getAirGapSdk()
    return this.baseSignDataByQrcode({ ...data, sdk })
  }
}
