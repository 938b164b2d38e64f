import { isValidAddress } from 'algosdk'
import type { Transaction } from 'algosdk'
import { buildMemoComponent } from '@chains/display'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { KelvraInternalError, ManageTokenInsufficientBalanceError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  TokenActivationCost,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { listWarnings } from './actions/listWarnings'
import { readNote } from './actions/readNote'
import { readEncodedTx, writeEncodedTx } from './transactions/encodedTx'
import type { AlgoEncodedTx } from './transactions/encodedTx'
import { readKeyWords } from './core/keyWords'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { buildTransfer } from './transactions/buildTransfer'
import { checkIsAssetId } from './transactions/checkIsAssetId'
import { parseFee } from './transactions/parseFee'
import { readWork } from './transactions/readWork'
import { renewTx } from './transactions/renewTx'
import { rewriteTx } from './transactions/rewriteTx'
import { RESERVE, VaultNodeBase } from './VaultNodeBase'

const isTransfer = ({ type }: DecodedTxAction): boolean => type === EDecodedTxActionType.ASSET_TRANSFER

/** Works with Algorand. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  override async validateAddress(text: string): Promise<AddressValidation> {
    return isValidAddress(text) ? acceptAddress(text) : refuseAddress()
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return checkIsAssetId(text)
  }

  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    return readKeyWords(text)
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate: fee,
  }: BuildEncodedTxParams): Promise<AlgoEncodedTx> {
    const [transfer, ...others] = transfersInfo
    if (!transfer) throw new KelvraInternalError()
    if (others.length > 0) throw new KelvraInternalError('Batch transfers not supported')
    const [{ decimals }, suggestedParams] = await Promise.all([
      this.getNetwork(),
      this.client.getSuggestedParams(),
    ])
    const tx = buildTransfer({ transfer, suggestedParams })
    return writeEncodedTx(fee ? rewriteTx(tx, { fee: parseFee({ fee, decimals }) }) : tx)
  }

  /** A group stays as the site has built it: none of its transactions is valid without the very others. */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    feeInfoEditable = true,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { encodedTx, transfersInfo = [] } = unsignedTx
    const [tx] = readEncodedTx(encodedTx)
    if (Array.isArray(encodedTx) || !tx) return unsignedTx
    const { decimals } = await this.getNetwork()
    const changes: Parameters<typeof rewriteTx>[1] = {}
    if (feeInfo && feeInfoEditable) {
      if (transfersInfo.length === 0) throw new KelvraInternalError('transfersInfo is required')
      const { feeAlgo } = feeInfo
      // A server has named the one that the transaction has so far.
      if (!feeAlgo) throw new KelvraInternalError('The fee is of another network')
      changes.fee = parseFee({ fee: feeAlgo.baseFee, decimals })
    }
    if (nativeAmountInfo?.maxSendAmount && tx.payment) {
      changes.amt = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
    }
    return Object.assign(unsignedTx, { encodedTx: writeEncodedTx(rewriteTx(tx, changes)) })
  }

  /** The wallet's own payments get new rounds. A site's transaction stays the one that the site knows it by. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { encodedTx, transfersInfo = [] } = unsignedTx
    const [tx] = readEncodedTx(encodedTx)
    if (transfersInfo.length === 0 || !tx) return unsignedTx
    const { networkId, backgroundApi, client } = this
    const accountAddress = await this.getAccountAddress()
    const [params, { payments }] = await Promise.all([
      client.getSuggestedParams(),
      backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress }),
    ])
    const takenTxids = Object.values(payments).map(({ signedTx }) => signedTx.txid)
    return { ...unsignedTx, encodedTx: writeEncodedTx(renewTx({ tx, params, takenTxids })) }
  }

  override async buildDecodedTx({ unsignedTx: { encodedTx } }: BuildDecodedTxParams): Promise<DecodedTx> {
    const txs = readEncodedTx(encodedTx)
    const found = (await Promise.all(txs.map((tx) => this.describeActions(tx)))).flat()
    const actions = [...found.filter(isTransfer), ...found.filter((action) => !isTransfer(action))]
    const notes = listNotes(txs)
    // A harmless one could stand for that of another recipient, who gets the most.
    const components = notes.length > 1 ? notes.map(buildMemoComponent) : []
    const note = notes.length === 1 && notes[0]?.memo
    const group = txs.findLast((tx) => tx.group)?.group
    const extraInfo = {
      ...(note && { note }),
      ...(group && { groupId: bytesHelpers.bytesToText(group, 'base64') }),
    }
    const alerts = listWarnings(txs)
    return this.createDecodedTx({
      owner: await this.getAccountAddress(),
      signer: txs.at(-1)?.sender.toString() ?? '',
      to: actions[0]?.assetTransfer?.to,
      actions,
      encodedTx,
      workId: identifyWork(txs.map(readWork)),
      extraInfo: Object.keys(extraInfo).length > 0 ? extraInfo : null,
      ...(alerts.length + components.length > 0 && { txDisplay: { title: '', components, alerts } }),
    })
  }

  override async checkCanHold({ address, token }: { address: string; token: TokenInfo }): Promise<boolean> {
    return token.isNative || (await this.client.accountInformation(address)).holdings.has(token.address)
  }

  /** An account holds only what it has agreed to. Nobody can do that for an address that is only watched. */
  override async getTokenActivationCost(token: TokenInfo): Promise<TokenActivationCost | undefined> {
    if (accountHelpers.isWatchingAccount(this)) return undefined
    const optIn = await this.planOptIn({ token })
    if (!optIn) return undefined
    const { decimals, symbol } = await this.getNetwork()
    const write = (units: bigint) => writeAmount({ units, decimals })
    return { fee: write(optIn.fee), deposit: write(RESERVE), symbol }
  }

  override async activateToken(params: { token: TokenInfo; fee?: string }): Promise<boolean> {
    const optIn = await this.planOptIn(params)
    if (!optIn) return true
    const { accountId, networkId, backgroundApi } = this
    const { balance, reserve, fee, transfersInfo, encodedTx } = optIn
    if (balance < reserve + RESERVE + fee) {
      const { symbol } = await this.getNetwork()
      throw new ManageTokenInsufficientBalanceError({ info: { token: symbol } })
    }
    const [sent] = await backgroundApi.serviceSend.batchSignAndSendTransaction({
      accountId,
      networkId,
      unsignedTxs: [await this.buildUnsignedTx({ encodedTx, transfersInfo })],
    })
    return Boolean(sent?.signedTx.txid)
  }

  /** Whoever pays himself nothing of an asset agrees to hold it. Nothing for what the account holds already. */
  private async planOptIn({ token: tokenInfo, fee: specifiedFeeRate }: { token: TokenInfo; fee?: string }) {
    if (tokenInfo.isNative) return undefined
    const from = await this.getAccountAddress()
    const transfersInfo = [{ from, to: from, amount: '0', tokenInfo }]
    const [{ holdings, ...account }, encodedTx] = await Promise.all([
      this.client.accountInformation(from),
      this.buildEncodedTx({ transfersInfo, specifiedFeeRate }),
    ])
    if (holdings.has(tokenInfo.address)) return undefined
    return { ...account, transfersInfo, encodedTx, fee: readEncodedTx(encodedTx)[0]?.fee ?? 0n }
  }

  private describeActions(tx: Transaction): Promise<DecodedTxAction[]> {
    const { client } = this
    return buildActions({
      tx,
      getToken: this.getToken,
      getHolding: async ({ address, assetId }) => {
        const { balance, holdings } = await client.accountInformation(address)
        return assetId === undefined ? balance : (holdings.get(assetId) ?? 0n)
      },
      buildTransfer: this.buildTransferAction,
    })
  }
}

/** Whom each transaction tells what. */
const listNotes = (txs: Transaction[]): { to?: string; memo: string }[] =>
  txs.flatMap(({ note, payment, assetTransfer }) => {
    const to = (payment ?? assetTransfer)?.receiver.toString()
    return note.length > 0 ? [{ to, memo: readNote(note) }] : []
  })
