/*
 * Answers a vault's questions about payments, fees, allowances and contracts by asking an EVM
 * node, and the block explorer for the history. Reads by method name mostly go through askNode,
 * while broadcasting and endpoint checks use a ClientEvm for one url. Tracking a payment rests on
 * nonces: findNonce tells which one it took, fetchNonce how many the account has used, and
 * findObstacle compares the two before it searches for the rival that checkIsOvertaken judges. Fee
 * estimates and allowances also consult the local history, as a node may lag behind what this
 * device has sent.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraError, KelvraLocalError, UnreadableAnswerError } from '@shared/errors'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type {
  CustomRpcEndpoint,
  CustomRpcEndpointStatus,
  ExplorerHistory,
  FeeEstimateAnswer,
  FeeFacts,
  FetchFeeEstimateParams,
  KnownPayment,
  HoldingChange,
  OrderTrial,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { askInTime } from '../base/nodes/askInTime'
import { askNode } from '../base/nodes/askNode'
import { JsonRPCRequest, type JsonRpcParams } from '../base/nodes/JsonRPCRequest'
import { readNodeWords } from '../base/nodes/readNodeWords'
import { VaultBase } from '../base/VaultBase'
import { ClientEvm } from './client/ClientEvm'
import { fetchExplorerHistory } from './explorer/fetchExplorerHistory'
import { readQuantity } from '../base/numbers/readQuantity'
import { checkIsHighPrice } from './payments/checkIsHighPrice'
import { checkPaysOther } from './payments/checkPaysOther'
import { describeClaims } from './payments/describeClaims'
import { findReplacement } from './payments/findReplacement'
import type { AskNode } from './payments/findReplacement'
import { listWaitingTxs } from './payments/listWaitingTxs'
import { checkHidesLeave } from './actions/listWarnings'
import { checkIsEmptyData } from './decoder/checkIsEmptyData'
import { EErc20MethodSelectors } from './decoder/methodSelectors'
import { readRecipient } from './decoder/readRecipient'
import { buildContractCall, readContractAnswer, saysContractFailed } from './provider/contractCalls'
import { EvmApiProvider } from './provider/EvmApiProvider'
import { readAllowances } from './provider/readAllowances'
import { tryCall } from './provider/trial/tryCall'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { encodeFilledAmountCall, readFilledAmount } from './orders/filledAmountCall'
import { encodeCall } from './transactions/encodeCall'
import { readEncodedTx } from './transactions/readEncodedTx'

/** What goes to the network's node itself or to its block explorer, and not through the wallet server. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * Rejects when no custom endpoint is enabled, because getRpcUrl throws then; estimateFeeByRpc
   * fails with it.
   */
  override async getRpcClient(): Promise<EvmApiProvider> {
    const { backgroundApi, networkId } = this
    return new EvmApiProvider({ url: await this.getRpcUrl(), backgroundApi, networkId })
  }

  override async fetchExplorerHistory({
    accountAddress,
  }: {
    accountAddress: string
  }): Promise<ExplorerHistory | undefined> {
    // The user may have removed it meanwhile.
    const network = await this.getNetwork().catch(() => undefined)
    // Without a network there is nothing to ask, so the result is undefined. An error of the
    // explorer request itself still reaches the caller.
    return network && fetchExplorerHistory({ network, accountAddress })
  }

  /**
   * The account's payments on their way get into a block first: what they leave nothing for, such as a withdrawal or an
   * allowance that they use up, would fail there and cost its fee.
   */
  override async estimateFee(params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    // A history or nonce that can't be read counts as nothing waiting, so that the fee can still
    // be estimated.
    const waitingTxs = await this.listWaitingTxs(params).catch(() => [])
    if (waitingTxs.length === 0) return super.estimateFee(params)
    // What has been sent already goes before what the caller wants to precede this payment.
    const precedingTxs = [...waitingTxs, ...(params.precedingTxs ?? [])]
    try {
      return await super.estimateFee({ ...params, precedingTxs })
    } catch (error) {
      // Asks again without the waiting payments. If that fails too, its own error goes up, since
      // they aren't to blame. If it works, the first error decides: a contract's refusal means
      // that the payment has to wait, while any other error, such as a lost connection, lets this
      // answer stand.
      const answer = await super.estimateFee(params)
      if (!saysContractFailed(readNodeWords(error) ?? readErrorFields(error).message ?? '')) return answer
      throw new KelvraError({ key: ETranslations.global_waits_for_payment })
    }
  }

  /** Plain payments need none: what they do hangs on the balance alone. */
  private async listWaitingTxs({ encodedTx }: FetchFeeEstimateParams): Promise<EvmEncodedTx[]> {
    if (encodedTx == null) return []
    const { data, nonce } = readEncodedTx(encodedTx)
    if (checkIsEmptyData(data)) return []
    const account = { networkId: this.networkId, accountAddress: await this.getAccountAddress() }
    const { pendingTxs } = await this.backgroundApi.simpleDb.localHistory.getAccount(account)
    // Spares the node a question when the history holds nothing that waits.
    if (pendingTxs.length === 0) return []
    return listWaitingTxs({ pendingTxs, nonce, settledNonce: await this.fetchNonce('latest') })
  }

  /** The coins of one network are worth thousands of those of another, so the price of gas has to tell as well. */
  override async checkIsHighFee(facts: FeeFacts): Promise<boolean> {
    const { accountAddress, encodedTx } = facts
    // The base class judges first, so the node is only asked about fees that already look high.
    // What follows can turn that yes into a no, but never a no into a yes.
    if (!accountAddress || !(await super.checkIsHighFee(facts))) return false
    const { networkId, backgroundApi } = this
    const [networkPrice, { pendingTxs, confirmedTxs }] = await Promise.all([
      askInTime(() => this.askNode('eth_gasPrice', [])),
      backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress }),
    ])
    // Earlier payments of this account, waiting or confirmed, go in as a second measure beside the
    // network's price.
    const signedTxs = [...pendingTxs, ...confirmedTxs].map(({ decodedTx }) => decodedTx.encodedTx)
    return checkIsHighPrice({ encodedTx, networkPrice, signedTxs })
  }

  override async estimateFeeByRpc({ encodedTx, precedingTxs }: FetchFeeEstimateParams) {
    const client = await this.getRpcClient()
    return client.estimateFee({
      encodedTx: encodedTx == null ? undefined : readEncodedTx(encodedTx),
      precedingTxs: precedingTxs?.map(readEncodedTx),
    })
  }

  /** Whatever a call says, an address without code only keeps the coins. */
  override async findOnlyPayee(encodedTx: unknown): Promise<string | undefined> {
    const { to, data } = readEncodedTx(encodedTx)
    const recipient = readRecipient(data)
    // A recipient named in the call goes before the address called: if token contract T is told to
    // transfer to B, the payee is B. Without call data it is the address itself, and without an
    // address, as when a contract is created, there is none.
    if (recipient || !to || checkIsEmptyData(data)) return recipient ?? to
    // Only a definite false makes the address the payee. Any other outcome leaves it undefined, so
    // that a contract isn't mistaken for somebody who merely receives.
    return (await askInTime(() => this.checkIsContract(to))) === false ? to : undefined
  }

  /**
   * An account with delegated code gives false here, just as it does in checkIsContract.
   */
  protected override async checkCanSpend(address: string): Promise<boolean> {
    return this.checkIsContract(address)
  }

  /** What a call lets somebody take from then on, no trial shows. */
  override async tryOrder({ encodedTx, ...trial }: OrderTrial): Promise<HoldingChange[] | undefined> {
    // The trial runs as this account, whatever sender the encoded transaction names.
    const tx = { ...readEncodedTx(encodedTx), from: await this.getAccountAddress() }
    if (checkHidesLeave(tx.data)) return undefined
    // A trial asks several times in a row. With one time for all, it would end for whoever has a slow node.
    const ask: AskNode = (method, params) => askInTime(() => this.askNode(method, params))
    const changes = await tryCall({ ...trial, ask, tx })
    // Changes are matched to holdings by position, so both lists must keep the same order. A
    // holding without an entry counts as unchanged, with 0 units, whereas a trial without a result
    // stays undefined and mustn't be read as no change.
    return changes && trial.holdings.map((holding, index) => ({ ...holding, units: changes[index] ?? 0n }))
  }

  override async proxyJsonRPCCall({
    method,
    params,
  }: {
    method: string
    params?: unknown
  }): Promise<unknown> {
    const client = new ClientEvm(await this.getRpcUrl())
    // Only a list of parameters is passed on; an object or a single value is dropped and the
    // method is called without any.
    return client.call(method, Array.isArray(params) ? params : undefined)
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    // Sends to the endpoint that the caller chose and doesn't look up the custom one.
    return new ClientEvm(rpc).broadcastTransaction(rawTx)
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    // A node answers null for a hash it doesn't have. A payment that still waits counts as known,
    // just like one in a block.
    return Boolean(await this.askNode('eth_getTransactionByHash', [txid]))
  }

  override async checkHasFailed({ txid }: { txid: string }): Promise<boolean | undefined> {
    const { status } = readFields(await this.askNode('eth_getTransactionReceipt', [txid]))
    // Undefined means that there is no status yet, which is not the same as false for a success.
    // Number reads the hex text: "0x0" becomes 0 and gives true, "0x1" gives false.
    return status === undefined ? undefined : Number(status) === 0
  }

  override async fetchWaitingNonce(): Promise<number> {
    // Unlike "latest", this also counts what waits in the node's pool: with 7 payments in blocks
    // and 2 waiting, it gives 9.
    return this.fetchNonce('pending')
  }

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    const [{ decimals }, nonce] = await Promise.all([this.getNetwork(), this.findNonce(decodedTx)])
    // With an unknown nonce, 0 goes in just to complete the input. The exclusive claims are then
    // left out of the result, so that none rests on that number; what the payment spends stays.
    const claims = describeClaims({ decodedTx: { ...decodedTx, nonce: nonce ?? 0 }, decimals })
    return nonce === undefined ? { exclusive: [], spends: claims.spends } : claims
  }

  /** A wallet elsewhere may take another nonce than it was asked to. Which one, only the network knows. */
  private async findNonce({ txid, nonce }: DecodedTx): Promise<number | undefined> {
    // For accounts that aren't external, the recorded nonce is taken as it is, without asking the
    // node.
    if (!accountHelpers.isExternalAccount(this)) return nonce
    // A node that fails, stays silent for five seconds or doesn't know the transaction leads to
    // undefined, and the callers treat the nonce as unknown.
    const sent = await Promise.race([
      this.askNode('eth_getTransactionByHash', [txid]).catch(() => undefined),
      wait(getTimeDurationMs({ seconds: 5 })),
    ])
    return isPlainObject(sent) ? Number(readQuantity({ name: 'nonce', value: sent.nonce })) : undefined
  }

  override async findObstacle({ decodedTx }: KnownPayment): Promise<TxObstacle | undefined> {
    const { txid, encodedTx, owner: accountAddress } = decodedTx
    const nonce = await this.findNonce(decodedTx)
    // The count is one above the highest nonce used. For a payment with nonce 7, a count of 7
    // means that its place is still free; from 8 on, something has taken it, perhaps the payment
    // itself.
    if (nonce === undefined || (await this.fetchNonce('latest')) <= nonce) return undefined
    const ask: AskNode = (method, params) => this.askNode(method, params)
    const search = { ask, accountAddress, nonce, encodedTx: readEncodedTx(encodedTx) }
    // A failed search still leaves the fact that the nonce is taken, so the result then has an
    // empty "by" instead of being undefined.
    const by = await findReplacement(search).catch(() => undefined)
    // If the transaction found is the payment itself, it went through and nothing stands in its
    // way. Hashes may differ in letter case, hence the lowering.
    return by?.txid.toLowerCase() === txid.toLowerCase() ? undefined : { by }
  }

  override async checkIsOvertaken({ decodedTx, replacedBy }: AccountHistoryTx): Promise<boolean> {
    // A replacement noted in the history spares the search. If neither names a rival, the payment
    // doesn't count as overtaken.
    const txid = replacedBy?.txid ?? (await this.findObstacle({ decodedTx }))?.by?.txid
    if (!txid) return false
    const rival = await this.askNode('eth_getTransactionByHash', [txid])
    return checkPaysOther({ decodedTx, rival, chainId: await this.getNetworkChainId() })
  }

  /** Fails while the node doesn't know of all that this device has sent to the token: that may have been an approval. */
  override async fetchAllowance({
    tokenAddress,
    owner,
    spender,
  }: {
    tokenAddress: string
    owner: string
    spender: string
  }): Promise<string> {
    const selector = EErc20MethodSelectors.tokenAllowance
    const data = encodeCall({ selector, types: ['address', 'address'], values: [owner, spender] })
    // Nonce and allowance are both read at this one block. With "latest" for each, the nonce could
    // come from a newer block than the allowance and vouch for an approval that the allowance
    // doesn't include yet.
    const block = String(await this.askNode('eth_blockNumber', []))
    const [nonce, answer, sentNonces] = await Promise.all([
      this.fetchNonce(block),
      this.askNode('eth_call', [{ to: tokenAddress, data }, block]),
      this.listNoncesSentTo(tokenAddress),
    ])
    // A count of 5 covers the nonces 0 to 4. If 5 was sent to this token, the block lacks it and
    // the allowance may be outdated, so this throws; if 4 was the last, the answer holds.
    if (sentNonces.some((sent) => sent >= nonce)) throw new KelvraLocalError('The node is behind')
    return readQuantity({ name: 'allowance', value: answer }).toString()
  }

  override async fetchAllowances(query: {
    owner: string
    approvals: { tokenAddress: string; spender: string }[]
  }): Promise<(string | undefined)[]> {
    // Needs an enabled custom endpoint, or getRpcUrl throws before anything is read.
    return readAllowances({ ...query, client: new JsonRPCRequest(await this.getRpcUrl()) })
  }

  /** Those of the last hour, and those that wait. */
  private async listNoncesSentTo(address: string): Promise<number[]> {
    const { networkId, backgroundApi } = this
    const account = { networkId, accountAddress: await this.getAccountAddress() }
    const { pendingTxs, confirmedTxs, payments } =
      await backgroundApi.simpleDb.localHistory.getAccount(account)
    return [...pendingTxs, ...confirmedTxs]
      .filter(({ id, decodedTx: { to, status } }) => {
        // A dropped payment may never get into a block. If it counted, fetchAllowance could go on
        // failing because of a nonce that the node never reaches.
        const isStanding = payments[id] !== undefined && status !== EDecodedTxStatus.Dropped
        return isStanding && to?.toLowerCase() === address.toLowerCase()
      })
      .map(({ decodedTx }) => decodedTx.nonce)
  }

  /**
   * Takes "latest", "pending" or a block number in hex. The node gives the number of transactions
   * sent, which is also the next nonce: after 0 to 4, it is 5.
   */
  private async fetchNonce(block: string): Promise<number> {
    const count = await this.askNode('eth_getTransactionCount', [await this.getAccountAddress(), block])
    return Number(readQuantity({ name: 'nonce', value: count }))
  }

  override async fetchFilledAmount({
    contract: to,
    orderId,
  }: {
    contract: string
    orderId: string
  }): Promise<bigint> {
    // eth_call only runs the contract's function on the node, so this costs no fee and changes
    // nothing on the chain.
    const call = { to, data: encodeFilledAmountCall(orderId) }
    return readFilledAmount(await this.askNode('eth_call', [call, 'latest']))
  }

  /** An account that lets a contract act for it has code, too, and stays its owner's. */
  override async checkIsContract(address: string): Promise<boolean> {
    const code = await this.askNode('eth_getCode', [address, 'latest'])
    // An answer that isn't text must not pass for an address without code: findOnlyPayee would
    // then name a contract as the payee.
    if (typeof code !== 'string') throw new UnreadableAnswerError('The node gave no code')
    // False for "0x", for nothing but zeros, and for code that begins with ef0100, which marks an
    // account with delegated code. "0x6080" gives true.
    return !/^0x(0*$|ef0100)/i.test(code)
  }

  override readonly readRefusal = readNodeRefusal

  protected override async readTokenDecimals(contract: string): Promise<number | undefined> {
    const [method, params = []] = buildContractCall({ contract, name: 'decimals' })
    const answer = await this.askNode(method, params)
    const decimals = readContractAnswer({ name: 'decimals', answer })
    // Undefined tells that the contract gave no usable number. Taking that for 0 would show
    // amounts far too large.
    return typeof decimals === 'bigint' ? Number(decimals) : undefined
  }

  protected askNode(method: string, params: JsonRpcParams): Promise<unknown> {
    const { networkId, backgroundApi } = this
    return askNode({ networkId, backgroundApi, method, params })
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: CustomRpcEndpoint): Promise<CustomRpcEndpointStatus> {
    const client = new ClientEvm(rpcUrl)
    const { chainId } = await client.getChainId()
    // Compared before the timing starts, so an endpoint of another network is turned down early.
    // Without validateChainId, the caller gets the chain id and has to judge it.
    if (validateChainId && chainId !== Number(await this.getNetworkChainId())) {
      throw new KelvraError('Invalid chainId')
    }
    // The clock starts after the first request, so the response time covers getInfo alone.
    const startedAt = performance.now()
    const { bestBlockNumber } = await client.getInfo()
    return { chainId, bestBlockNumber, responseTime: Math.floor(performance.now() - startedAt) }
  }

  override async getChainIdOfNode({ rpcUrl }: { rpcUrl: string }): Promise<number> {
    return (await new ClientEvm(rpcUrl).getChainId()).chainId
  }

  override checkFeeSupportInfo({ rpcUrl }: { rpcUrl: string }): Promise<{ isEIP1559FeeEnabled: boolean }> {
    return new ClientEvm(rpcUrl).checkEIP1559Support()
  }

  /**
   * There is no second choice: an endpoint that is missing or switched off makes this throw, and
   * with it whatever needs a url, such as proxyJsonRPCCall and fetchAllowances.
   */
  private async getRpcUrl(): Promise<string> {
    const customRpc = await this.backgroundApi.serviceCustomRpc.getCustomRpcForNetwork(this.networkId)
    if (customRpc?.rpc && customRpc.enabled) return customRpc.rpc
    // It may be deleted by now.
    const network = await this.getNetwork().then(
      ({ name }) => name,
      () => this.networkId,
    )
    throw new KelvraLocalError({ key: ETranslations.custom_rpc_nobody_answers, info: { network } })
  }
}
