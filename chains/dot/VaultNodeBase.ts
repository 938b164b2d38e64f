import { calculateFeeForSend, listFeeLevels } from '@chains/display'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { KelvraLocalError, UnreadableAnswerError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { readFields } from '@shared/helpers/readFields'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FetchFeeEstimateParams,
  KnownPayment,
  NodeState,
  PrecheckUnsignedTxParams,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
  ValidateSendAmountParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { readAssets, readEntryTerms } from './client/assets'
import { ClientDot } from './client/ClientDot'
import type { DotAccount } from './client/ClientDot'
import { DotApiProvider } from './client/DotApiProvider'
import { readText } from './client/readText'
import { readAddress, writeAddress } from './addresses/dotAddress'
import { readEncodedTx } from './transactions/encodedTx'
import type { DotEncodedTx } from './transactions/encodedTx'
import { checkGenesisHash, genesisHashes } from './core/genesisHashes'
import { checkAvailable, checkRecipientDeposit, checkSenderDeposit } from './payments/checkDeposit'
import type { Deposit } from './payments/checkDeposit'
import { findInBlocks } from './payments/findInBlocks'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readTransfer } from './transactions/transfers'
import type { Transfer } from './transactions/transfers'

/** What is asked of the network's node: on a network that the wallet server doesn't know, all of it. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientDot(this)

  /** A form that is being filled in asks again and again. */
  private readonly getAccountOf = memoize((address: string) => this.client.getAccount(address), {
    maxAge: getTimeDurationMs({ seconds: 10 }),
  })

  protected override async readTokenDecimals(assetId: string): Promise<number | undefined> {
    const { client, networkId } = this
    const [asset] = await readAssets({ client, networkId, assetIds: [assetId] })
    return asset?.decimals
  }

  /** Whoever wants to be served first may add something to the network's own price. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams) {
    const { data: estimate } = (await super.estimateFeeByApi(params)).data
    const feeDot = estimate.feeDot ?? estimate.gas?.map(() => ({ extraTipInDot: '0' }))
    return { data: { data: { ...estimate, feeDot } } }
  }

  override async estimateFeeByRpc({ encodedTx }: FetchFeeEstimateParams) {
    const text = typeof encodedTx === 'string' ? encodedTx : undefined
    return (await this.getRpcClient()).estimateFee({ encodedTx: text })
  }

  /** While nobody can tell, the last check does. */
  override async validateSendAmount({ amount, to, isNative }: ValidateSendAmountParams): Promise<void> {
    if (!amount || !isNative || !readAddress(to)) return
    const readSides = async () => {
      if (this.accountId) return this.readSides({ to, read: this.getAccountOf })
      // Somebody else pays it.
      const recipient = await this.getAccountOf(to)
      return { sender: recipient, recipient, isSame: true }
    }
    const ask = async () => Promise.all([this.getDeposit(), readSides()])
    const [deposit, sides] = (await ask().catch(() => undefined)) ?? []
    if (!deposit || !sides) return
    const units = parseAmount({ amount, decimals: deposit.decimals })
    checkRecipientDeposit({ deposit, balance: sides.recipient.free, units })
    // The fee comes off the rest, too: what is too little already stays so, unless the fee is all of it.
    const rest = sides.sender.free - units
    if (sides.isSame || rest <= 0n || rest >= deposit.units) return
    const isFee = await this.checkIsFee({ rest, to, amount }).catch(() => false)
    if (!isFee) checkSenderDeposit({ deposit, rest })
  }

  /** Whether it is what such a payment costs. */
  private async checkIsFee({ rest, to, amount }: { rest: bigint; to: string; amount: string }) {
    const { accountId, networkId } = this
    const [{ decimals }, accountAddress] = await Promise.all([this.getNetwork(), this.getAccountAddress()])
    const payment = await this.buildEncodedTx({ transfersInfo: [{ from: accountAddress, to, amount }] })
    const { encodedTx } = await this.buildEstimateFeeParams({ encodedTx: payment })
    const query = { accountId, networkId, accountAddress, encodedTx }
    const levels = listFeeLevels(await this.backgroundApi.serviceGas.estimateFee(query))
    return levels.some((feeInfo) => {
      const { totalNative } = calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })
      return parseAmount({ amount: totalNative, decimals }) === rest
    })
  }

  /** What the network finds out only in its block has cost the fee. */
  override async precheckUnsignedTx({
    unsignedTx,
    feeInfo,
    precheckTiming,
    nativeAmountInfo,
  }: PrecheckUnsignedTxParams): Promise<void> {
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    const transfer = await this.readTransfer(readEncodedTx(unsignedTx.encodedTx))
    if (transfer?.units === undefined) return
    const { assetId, to, units } = transfer
    if (assetId !== undefined) {
      await this.checkAssetRecipient({ assetId, to, units })
      return
    }
    const [deposit, { sender, recipient, isSame }] = await Promise.all([
      this.getDeposit(),
      this.readSides({ to, read: (address) => this.client.getAccount(address) }),
    ])
    const total = feeInfo ? calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }).totalNative : '0'
    const cost = units + parseAmount({ amount: total, decimals: deposit.decimals })
    checkAvailable({ deposit, account: sender, cost })
    checkRecipientDeposit({ deposit, balance: recipient.free, units })
    const isMaxSend =
      nativeAmountInfo?.maxSendAmount || unsignedTx.transfersInfo?.some((info) => info.isMaxSend)
    if (!isSame && !isMaxSend) checkSenderDeposit({ deposit, rest: sender.free - cost })
  }

  /** Each asset has a least amount, and most are only for accounts that have coins, too. */
  private async checkAssetRecipient({ assetId, to, units }: { assetId: string; to: string; units: bigint }) {
    const { client, networkId } = this
    const terms = await readEntryTerms({ client, accountAddress: to, assetId })
    if (!terms) return
    const [deposit, [asset], { free }] = await Promise.all([
      this.getDeposit(),
      readAssets({ client, networkId, assetIds: [assetId] }),
      client.getAccount(to),
    ])
    const { decimals, symbol } = asset ?? { decimals: 0, symbol: assetId }
    checkRecipientDeposit({ deposit: { units: terms.least, decimals, symbol }, balance: 0n, units })
    if (terms.needsCoins) checkRecipientDeposit({ deposit, balance: free, units: 0n })
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const node = new JsonRPCRequest(rpcUrl)
    const { number } = readFields(await node.call('chain_getHeader'))
    const checkIsOfNetwork = async () => {
      const told = readText('chain_getBlockHash', await node.call('chain_getBlockHash', [0])).toLowerCase()
      return checkGenesisHash({ networkId: this.networkId, told })
    }
    return { bestBlockNumber: Number(readText('chain_getHeader', number)), checkIsOfNetwork }
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    const method = 'author_submitExtrinsic'
    return readText(method, await new JsonRPCRequest(rpc).call(method, [rawTx]))
  }

  /**
   * Only of what this device has signed: it knows in which blocks that can be. An account that the payment has emptied is
   * gone, and one that is filled again begins with nonce 0: the same bytes would pay once more.
   */
  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    const tx = await this.findOwnTx(txid)
    if (!tx) throw new UnreadableAnswerError('Nodes of this network find no transaction by its id')
    const { nonce } = await this.client.getAccount(tx.address)
    if (nonce > 0 && nonce === Number(tx.nonce)) return false
    return (await findInBlocks({ client: this.client, txid, tx }))?.txid === txid
  }

  override async fetchWaitingNonce(): Promise<number> {
    return this.client.getNextNonce(await this.getAccountAddress())
  }

  override readonly readRefusal = readNodeRefusal

  /**
   * An emptied account is gone, and a new one at its address uses the same nonces again. What a server told may be of the
   * old one, so only the blocks themselves tell whether it took the place of a payment.
   */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    const { nonce, owner, signer, encodedTx } = decodedTx
    // What others sent to the account has the nonce of theirs.
    if (signer !== owner) return { exclusive: [], spends: {} }
    const exclusive = encodedTx === undefined ? [] : [`nonce ${nonce}`]
    return { exclusive, order: nonce, spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx, createdAt = 0 },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({
      client: this.client,
      txid,
      tx: readEncodedTx(encodedTx),
      ageMs: Date.now() - createdAt,
    })
  }

  protected async getGenesisHash(): Promise<string> {
    const { networkId } = this
    const known = genesisHashes[networkId]
    if (known) return known
    const told = (await this.client.getGenesisHash()).toLowerCase()
    if (checkGenesisHash({ networkId, told })) return told
    throw new KelvraLocalError('The node is of another network')
  }

  /** Its recipient in the form that the network's addresses have here. */
  protected async readTransfer({ method }: DotEncodedTx): Promise<Transfer | undefined> {
    const [{ runtime }, { addressPrefix }] = await Promise.all([
      this.client.getRuntime(),
      this.getNetworkInfo(),
    ])
    const transfer = readTransfer({ runtime, method })
    const publicKey = transfer && readAddress(transfer.to)?.publicKey
    if (!publicKey) return undefined
    return { ...transfer, to: writeAddress({ publicKey, prefix: Number(addressPrefix) }) }
  }

  private async readSides({ to, read }: { to: string; read: (address: string) => Promise<DotAccount> }) {
    const from = await this.getAccountAddress()
    const [sender, recipient] = await Promise.all([read(from), read(to)])
    return { sender, recipient, isSame: from === to }
  }

  private async getDeposit(): Promise<Deposit> {
    const [{ runtime }, { decimals, symbol }] = await Promise.all([
      this.client.getRuntime(),
      this.getNetwork(),
    ])
    const units = runtime.readConstant('Balances', 'ExistentialDeposit')
    return { units: typeof units === 'bigint' ? units : 0n, decimals, symbol }
  }

  private async findOwnTx(txid: string): Promise<DotEncodedTx | undefined> {
    const { networkId, backgroundApi } = this
    const accountAddress = await this.getAccountAddress()
    const { payments } = await backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress })
    const own = Object.values(payments).find(({ signedTx }) => signedTx.txid === txid)
    return own && readEncodedTx(own.signedTx.encodedTx)
  }

  override async getRpcClient(): Promise<DotApiProvider> {
    const { networkId, backgroundApi, client } = this
    const { nativeTokenAddress = '' } = await this.getNetworkInfo()
    const findOwnTx = (txid: string) => this.findOwnTx(txid)
    return new DotApiProvider({ networkId, backgroundApi, client, nativeTokenAddress, findOwnTx })
  }
}
