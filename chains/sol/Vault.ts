import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { address, blockhash, createNoopSigner, isAddress } from '@solana/kit'
import type { Instruction, TransactionSigner } from '@solana/kit'
import { getTransferSolInstruction } from '@solana-program/system'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { InvalidAddress, KelvraInternalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { buildActions } from './actions/buildActions'
import { readEncodedTx, readTxid } from './core/encodedTx'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringQr } from './keyrings/KeyringQr'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { verifySignature } from './messages/verifySignature'
import { buildTx } from './transactions/buildTx'
import {
  BASE_FEE,
  COMPUTE_UNIT_PRICE_DECIMALS,
  hasComputeUnitPrice,
  readComputeUnitLimit,
  writeComputeUnitPrice,
} from './transactions/computeBudget'
import { isTxOverSize, listInstructions, readMessage, writeMessage } from './transactions/message'
import { pickComputeUnitLimit } from './transactions/pickComputeUnitLimit'
import { isNonceAdvance, writeSolAmount } from './transactions/solTransfers'
import { buildTokenTransfer, opensTokenAccount, TOKEN_ACCOUNT_BYTES } from './transactions/tokenTransfers'
import { VaultNodeBase } from './VaultNodeBase'

/** Of compute units: what a payment of SOL needs, with the two instructions that set its own fee. */
const SOL_TRANSFER_UNITS = 450
/** A payment of a token, and the opening of an account for it. */
const TOKEN_TRANSFER_UNITS = 100_000

const isTokenTransfer = ({ tokenInfo }: TransferInfo): boolean =>
  tokenInfo !== undefined && !tokenInfo.isNative

/** A signature by somebody else would be worth nothing with another message. */
const checkIsSigned = (encodedTx: unknown): boolean =>
  Object.values(readEncodedTx(encodedTx).signatures).some(Boolean)

/** Works with Solana. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: KeyringQr,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: undefined,
  }

  /** Also those of programs, which have no key. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    return isAddress(text)
      ? { isValid: true, normalizedAddress: text, displayAddress: text }
      : { isValid: false, normalizedAddress: '', displayAddress: '' }
  }

  override async buildAccountAddressDetail({
    networkId,
    account: { address: accountAddress },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const detail = await this.validateAddress(accountAddress)
    return {
      ...detail,
      networkId,
      address: detail.displayAddress,
      baseAddress: detail.normalizedAddress,
      allowEmptyAddress: false,
    }
  }

  /** Wallets exchange both halves of the pair. A slip of the pen shows in halves that don't belong together. */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    try {
      const pair = base58.decode(text.trim())
      const key = pair.slice(0, 32)
      const { bytesToHex } = bytesHelpers
      const isPair =
        pair.length === 64 && bytesToHex(ed25519.getPublicKey(key)) === bytesToHex(pair.slice(32))
      return isPair ? bytesToHex(key) : undefined
    } catch {
      return undefined
    }
  }

  override async verifyMessage({
    message,
    address: signerAddress,
    signature: text,
  }: {
    message: string
    address: string
    signature: string
  }): Promise<{ valid: boolean }> {
    try {
      const [signature, bytes] = [base58.decode(text), bytesHelpers.utf8ToBytes(message)]
      return { valid: verifySignature({ signature, bytes, signerAddress }) }
    } catch {
      return { valid: false }
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<string> {
    if (transfersInfo.length === 0) throw new KelvraInternalError()
    const { networkId, backgroundApi, client } = this
    const payer = await this.getAccountAddress()
    const sender = createNoopSigner(address(payer))
    const [{ payments }, instructions, lifetime] = await Promise.all([
      backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress: payer }),
      Promise.all(transfersInfo.map((transfer) => this.buildTransfer({ transfer, sender }))),
      client.getLatestBlockHash(),
    ])
    const least = transfersInfo.reduce(
      (units, transfer) => units + (isTokenTransfer(transfer) ? TOKEN_TRANSFER_UNITS : SOL_TRANSFER_UNITS),
      0,
    )
    const computeUnitLimit = pickComputeUnitLimit({ least, payments: Object.values(payments) })
    return buildTx({ payer, instructions: instructions.flat(), computeUnitLimit, lifetime })
  }

  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx> {
    readMessage(encodedTx)
    return { encodedTx, transfersInfo, payload: { feePayer: await this.getAccountAddress() } }
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    feeInfoEditable = true,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { encodedTx } = unsignedTx
    if (checkIsSigned(encodedTx)) return unsignedTx
    let message = readMessage(encodedTx)
    if (nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      const lamports = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      message = writeSolAmount({ message, lamports })
    }
    if (feeInfo?.feeSol && feeInfoEditable) {
      const microLamports = parseAmount({ amount: feeInfo.feeSol.computeUnitPrice, decimals: 0 })
      const priced = writeComputeUnitPrice({ message, microLamports })
      // One without room for a price pays less, and still goes out.
      if (!isTxOverSize(priced)) message = priced
    }
    return Object.assign(unsignedTx, { encodedTx: writeMessage(message) })
  }

  /** The wallet's own payments get a new blockhash. A site's transaction keeps the one that the site knows it by. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { encodedTx, transfersInfo = [], payload } = unsignedTx
    if (transfersInfo.length === 0 || checkIsSigned(encodedTx)) return unsignedTx
    const { recentBlockhash, lastValidBlockHeight } = await this.client.getLatestBlockHash()
    const message = { ...readMessage(encodedTx), lifetimeToken: blockhash(recentBlockhash) }
    return {
      ...unsignedTx,
      encodedTx: writeMessage(message),
      payload: { ...payload, lastValidBlockHeight },
    }
  }

  override async buildDecodedTx({
    unsignedTx,
    transferPayload,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { accountId, networkId } = this
    const { encodedTx, swapInfo } = unsignedTx
    const message = readMessage(encodedTx)
    const [network, owner] = await Promise.all([this.getNetwork(), this.getAccountAddress()])
    const actions = await this.describeActions({ unsignedTx, transferPayload })
    const opened = swapInfo ? [] : listInstructions(message).filter(opensTokenAccount)
    const { decimals, symbol } = network
    const hasRent = opened.length > 0 && actions[0]?.assetTransfer !== undefined
    const units = hasRent
      ? (await this.client.getLeastBalance(TOKEN_ACCOUNT_BYTES)) * BigInt(opened.length)
      : 0n
    const rent = { amount: writeAmount({ units, decimals }), amountValue: units.toString(), symbol }
    const extraInfo = {
      ...(hasRent && { createTokenAccountFee: rent }),
      ...(saveToLocalHistory && (await this.findEnd(unsignedTx))),
    }
    return {
      txid: readTxid(readEncodedTx(encodedTx)),
      owner,
      signer: message.staticAccounts[0] ?? owner,
      to: actions[0]?.assetTransfer?.to,
      nonce: 0,
      actions,
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      encodedTx,
      extraInfo: Object.keys(extraInfo).length > 0 ? extraInfo : null,
    }
  }

  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown; estimateFeeParams?: EstimateFeeParams }> {
    if (encodedTx == null) return { encodedTx: undefined }
    const given = readMessage(encodedTx)
    // The price that will be written takes units, too.
    const message = hasComputeUnitPrice(given)
      ? given
      : writeComputeUnitPrice({ message: given, microLamports: 0n })
    return {
      encodedTx,
      estimateFeeParams: {
        estimateFeeParamsSol: {
          baseFee: String(BASE_FEE * message.header.numSignerAccounts),
          computeUnitPriceDecimals: COMPUTE_UNIT_PRICE_DECIMALS,
          computeUnitLimit: String(readComputeUnitLimit(message)),
        },
      },
    }
  }

  private async buildTransfer({
    transfer: { to, amount, tokenInfo, nftInfo },
    sender,
  }: {
    transfer: TransferInfo
    sender: TransactionSigner
  }): Promise<Instruction[]> {
    if (!isAddress(to)) throw new InvalidAddress()
    if (nftInfo) throw new NotImplemented()
    if (tokenInfo && !tokenInfo.isNative) {
      const { address: mint, decimals } = tokenInfo
      const units = parseAmount({ amount, decimals })
      return buildTokenTransfer({ client: this.client, sender, to, mint, amount: units, decimals })
    }
    const [{ decimals }, account] = await Promise.all([
      this.getNetwork(),
      this.client.getAccountInfo({ address: to }),
    ])
    // Nobody has a key to a program or to a token itself: what they are paid is gone.
    if (account?.isProgram || account?.token?.type === 'mint') throw new InvalidAddress()
    const lamports = parseAmount({ amount, decimals })
    return [getTransferSolInstruction({ source: sender, destination: to, amount: lamports })]
  }

  private async describeActions({
    unsignedTx: { encodedTx, swapInfo, stakingInfo },
    transferPayload,
  }: BuildDecodedTxParams): Promise<DecodedTxAction[]> {
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    if (stakingInfo) {
      const accountAddress = await this.getAccountAddress()
      return [await this.buildInternalStakingAction({ stakingInfo, accountAddress })]
    }
    const { accountId, networkId, backgroundApi, client } = this
    return buildActions({
      message: readMessage(encodedTx),
      network: await this.getNetwork(),
      isNFT: transferPayload?.isNFT,
      getToken: (tokenIdOnNetwork) =>
        backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork }),
      getTokenHolder: (account) => client.getTokenHolder(account),
      buildTransfer: (transfer) =>
        this.buildTxTransferAssetAction({ from: transfer.from, to: transfer.to, transfers: [transfer] }),
    })
  }

  /** A blockhash that somebody else has chosen is over no later than the newest one. */
  private async findEnd({ encodedTx, payload }: UnsignedTx): Promise<{ lastValidBlockHeight?: unknown }> {
    if (payload?.lastValidBlockHeight !== undefined)
      return { lastValidBlockHeight: payload.lastValidBlockHeight }
    // In place of a blockhash, it has a number of its own, which lasts until it is used.
    if (listInstructions(readMessage(encodedTx)).some(isNonceAdvance)) return {}
    const { lastValidBlockHeight } = await this.client.getLatestBlockHash()
    return { lastValidBlockHeight }
  }
}
