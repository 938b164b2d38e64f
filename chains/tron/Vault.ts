import { MaxUint256 } from 'ethers'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import {
  InsufficientBalance,
  InvalidAddress,
  KelvraError,
  KelvraInternalError,
  KelvraLocalError,
  NotImplemented,
} from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { postToNode } from '../base/nodes/postToNode'
import type {
  AddressValidation,
  BroadcastTransactionParams,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  CustomRpcEndpointStatus,
  TxClaims,
  TxObstacle,
  TxRefusal,
  UpdateUnsignedTxParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import type { KeyringMap } from '../base/VaultBase'
import { buildActions } from './actions/buildActions'
import { ClientTron } from './client/ClientTron'
import { toBroadcastUrl, toJsonRpcUrl } from './client/nodeUrls'
import { validateTronAddress } from './core/addresses'
import { readEncodedTx } from './core/encodedTx'
import type { TronEncodedTx } from './core/encodedTx'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { makeUnique } from './transactions/makeUnique'
import { readStep } from './transactions/steps'
import type { TronStep } from './transactions/steps'

const readStepOf = ({ encodedTx }: UnsignedTx): TronStep | undefined =>
  readStep(readEncodedTx(encodedTx).raw_data.contract?.[0])

/** Works with Tron. */
export class Vault extends VaultBase {
  private readonly client = new ClientTron(this)

  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: undefined,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: undefined,
  }

  override async validateAddress(text: string): Promise<AddressValidation> {
    return validateTronAddress(text)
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

  override async buildEncodedTx({
    transfersInfo = [],
    approveInfo,
  }: BuildEncodedTxParams): Promise<TronEncodedTx> {
    const [transfer, ...others] = transfersInfo
    // A transaction has one recipient here.
    if (others.length > 0) throw new NotImplemented()
    if (transfer) return this.buildTx(await this.planTransfer(transfer))
    if (approveInfo) return this.buildTx(await this.planApproval(approveInfo))
    throw new KelvraInternalError()
  }

  override async updateUnsignedTx({
    unsignedTx,
    nativeAmountInfo,
    tokenApproveInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const step = readStepOf(unsignedTx)
    const units = step && (await this.readNewUnits({ step, nativeAmountInfo, tokenApproveInfo }))
    if (!step || units === undefined) return unsignedTx
    return Object.assign(unsignedTx, { encodedTx: await this.buildTx({ ...step, units }) })
  }

  /** The wallet's own transactions are built anew. A site's stays the one that the site knows it by. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { transfersInfo = [], approveInfo } = unsignedTx
    const step = transfersInfo.length > 0 || approveInfo ? readStepOf(unsignedTx) : undefined
    if (!step) return unsignedTx
    const { networkId, backgroundApi } = this
    const accountAddress = await this.getAccountAddress()
    const encodedTx = await this.buildTx(step)
    const { payments } = await backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress })
    const takenTxids = Object.values(payments).map(({ signedTx }) => signedTx.txid)
    return { ...unsignedTx, encodedTx: makeUnique({ encodedTx, takenTxids }) }
  }

  override async buildDecodedTx({
    unsignedTx,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { accountId, networkId } = this
    const { txID, raw_data } = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    const actions = await this.describeActions(unsignedTx)
    const { assetTransfer, tokenApprove } = actions[0] ?? {}
    return {
      txid: txID,
      owner,
      signer: owner,
      to: assetTransfer?.to ?? tokenApprove?.to ?? '',
      nonce: 0,
      actions,
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      encodedTx: unsignedTx.encodedTx,
      extraInfo: saveToLocalHistory ? { expiration: raw_data.expiration } : null,
    }
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus> {
    const node = new JsonRPCRequest(toJsonRpcUrl(rpcUrl))
    const chainId = Number(networkHelpers.getNetworkChainId({ networkId: this.networkId }))
    if (validateChainId && Number(await node.call('eth_chainId')) !== chainId) {
      throw new KelvraError('Invalid chainId')
    }
    const startedAt = performance.now()
    const block = await node.call('eth_getBlockByNumber', ['latest', false])
    const responseTime = Math.floor(performance.now() - startedAt)
    return { responseTime, bestBlockNumber: Number(isPlainObject(block) ? block.number : undefined) }
  }

  override async broadcastTransactionFromCustomRpc({
    customRpcInfo: { rpc },
    signedTx,
  }: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } }): Promise<SignedTx> {
    if (!rpc) throw new KelvraInternalError('Invalid rpc url')
    const answer = await postToNode({ url: toBroadcastUrl(rpc), body: JSON.parse(signedTx.rawTx) })
    if (isPlainObject(answer) && answer.result === true) return signedTx
    if (!isPlainObject(answer) || !answer.code) throw new KelvraLocalError('The node gave no readable answer')
    throw new KelvraInternalError(`${String(answer.code)} ${readWords(String(answer.message ?? ''))}`)
  }

  /** One that still waits for its block counts as unknown: nodes tell only of blocks. */
  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.client.findTransaction({ txid })).isKnown
  }

  override readRefusal(error: unknown): TxRefusal | undefined {
    return readNodeRefusal(error)
  }

  override async describeClaims({ decodedTx }: { decodedTx: DecodedTx }): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  override async findObstacle({
    decodedTx: { txid, extraInfo },
  }: {
    decodedTx: DecodedTx
  }): Promise<TxObstacle | undefined> {
    const expiration = isPlainObject(extraInfo) ? extraInfo.expiration : undefined
    // Without an end it may still get in.
    if (typeof expiration !== 'number') return undefined
    return findObstacle({ client: this.client, txid, expiration })
  }

  private async buildTx(step: TronStep): Promise<TronEncodedTx> {
    try {
      return await this.client.buildTx({ from: await this.getAccountAddress(), step })
    } catch (error) {
      if (!(error instanceof Error) || !error.message.endsWith('balance is not sufficient.')) throw error
      const { symbol } = await this.getNetwork()
      throw new InsufficientBalance({ info: { symbol } })
    }
  }

  private async planTransfer({ to, amount, tokenInfo }: TransferInfo): Promise<TronStep> {
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    const { isValid, normalizedAddress } = await this.validateAddress(to)
    if (!isValid) throw new InvalidAddress()
    const { isNative, address: token, decimals } = tokenInfo
    const payment = { to: normalizedAddress, units: parseAmount({ amount, decimals }) }
    return isNative ? { kind: 'pay', ...payment } : { kind: 'transfer', token, ...payment }
  }

  private async planApproval({ spender, amount, isMax, tokenInfo }: ApproveInfo): Promise<TronStep> {
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: approveInfo.tokenInfo is missing')
    const { address: token, decimals } = tokenInfo
    const units = isMax ? MaxUint256 : parseAmount({ amount, decimals })
    return { kind: 'approve', token, to: spender, units }
  }

  /** What the user chose in place of an amount. Who can't tell must throw: the old one would be signed. */
  private async readNewUnits({
    step,
    nativeAmountInfo,
    tokenApproveInfo,
  }: Pick<UpdateUnsignedTxParams, 'nativeAmountInfo' | 'tokenApproveInfo'> & {
    step: TronStep
  }): Promise<bigint | undefined> {
    if (step.kind === 'pay' && nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      return parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
    }
    if (step.kind !== 'approve' || !tokenApproveInfo) return undefined
    const { allowance, isUnlimited } = tokenApproveInfo
    if (isUnlimited) return MaxUint256
    if (!allowance) return undefined
    const token = await this.getToken(step.token)
    if (!token) throw new KelvraLocalError('The token of this approval is unknown')
    return parseAmount({ amount: allowance, decimals: token.decimals })
  }

  private async describeActions({
    encodedTx,
    swapInfo,
    stakingInfo,
  }: UnsignedTx): Promise<DecodedTxAction[]> {
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    const from = await this.getAccountAddress()
    if (stakingInfo) return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: from })]
    return buildActions({
      contract: readEncodedTx(encodedTx).raw_data.contract?.[0],
      from,
      network: await this.getNetwork(),
      getToken: (address) => this.getToken(address),
      buildTransfer: (transfer) => this.buildTxTransferAssetAction({ ...transfer, transfers: [transfer] }),
    })
  }

  private getToken(tokenIdOnNetwork: string) {
    const { accountId, networkId, backgroundApi } = this
    return backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork })
  }
}

/** Nodes write their words as hex. */
const readWords = (text: string): string =>
  /^([0-9a-f]{2})+$/i.test(text) ? new TextDecoder().decode(bytesHelpers.hexToBytes(text)) : text
