/*
 * Asks Alephium's nodes and reads what they answer. sendToNode and readNode speak to the one node
 * whose URL they get, the other questions go by the vault's networkId. describeClaims and
 * findObstacle belong together: one tells which coins a payment takes, the other looks for the
 * same coins among those that the owner has left. That works only while both write a coin in the
 * same way.
 */
import { KelvraInternalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { writeAmount } from '@shared/numbers/writeAmount'
import { describeCoin } from '../base/coins/describeCoin'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FixedFeeQuery,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { askAlephium } from './client/askAlephium'
import { ClientAlph } from './client/ClientAlph'
import { readDecimals } from './client/readDecimals'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readCoins, toCoin } from './transactions/coins'
import type { AlphCoin } from './transactions/coins'
import { readUnsignedTx } from './transactions/readUnsignedTx'
import { toTokenAddress, toTokenId } from './transactions/tokenIds'

/** What is asked of the network: what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected override readTokenDecimals(token: string): Promise<number | undefined> {
    const { backgroundApi, networkId } = this
    // Going through the id gives one spelling of the address, and throws early if toTokenId can't
    // read the token.
    return readDecimals({ backgroundApi, networkId, address: toTokenAddress(toTokenId(token)) })
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    // rawTx is JSON here, not hex: it has to be what the keyrings write for submit.
    return new ClientAlph({ url: rpc }).submit(JSON.parse(rawTx))
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientAlph({ url: rpcUrl })
    const checkIsOfNetwork = async () => {
      const { isTestnet } = await this.getNetwork()
      // Number 0 is the main network. There the left side is true and isTestnet has to be false; a
      // node with number 1 gives false, which fits only a test network.
      return ((await client.getNetworkNumber()) === 0) !== isTestnet
    }
    return { bestBlockNumber: await client.getHeight(), checkIsOfNetwork }
  }

  /** What a site has had built keeps its fee. */
  protected override async findFixedFee({ encodedTx, estimate: { feeDecimals: decimals } }: FixedFeeQuery) {
    const { unsignedTx } = readFields(encodedTx)
    // Other requests have no built transaction in them, so their fee is still open.
    if (typeof unsignedTx !== 'string') return undefined
    const { gasAmount, gasPrice: units } = readUnsignedTx(unsignedTx)
    return { gas: [{ gasPrice: writeAmount({ units, decimals }), gasLimit: String(gasAmount) }] }
  }

  /** One that a rival has kept out of the chain doesn't count. */
  override async isTransactionKnown({ txid: txId }: { txid: string }): Promise<boolean> {
    const { type } = await this.ask({
      path: 'transactions',
      method: 'getTransactionsStatus',
      params: [{ txId }],
      url: `/transactions/status?txId=${txId}`,
    })
    // Must not pass for "not known": findObstacle would then take a living payment for one that
    // lost its coins.
    if (typeof type !== 'string') throw new KelvraInternalError('The node gave no readable answer')
    return type === 'Confirmed' || type === 'MemPooled'
  }

  override readonly readRefusal = readNodeRefusal

  /** The coins that the node chose. Of what the server tells, nobody knows them. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    const coins = readCoins(decodedTx.extraInfo)
    // A payment whose coins aren't known claims none, and so tells no spends either.
    return { exclusive: coins, isLocking: true, spends: coins.length > 0 ? describeSpends(decodedTx) : {} }
  }

  /** A coin that is gone, though not by this payment, was spent by another one. */
  override async findObstacle({
    decodedTx: { txid, owner, extraInfo },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const coins = await this.fetchCoins(owner)
    const left = new Set(coins.map(({ ref }) => describeCoin(toCoin(ref))))
    // Without any recorded coins this is false, and no obstacle is found.
    const isSpent = readCoins(extraInfo).some((coin) => !left.has(coin))
    // The payment's own success also takes its coins away, hence the second question. It has to
    // come after the coins were fetched: asked first, a payment that gets in between the two would
    // look beaten.
    return isSpent && !(await this.isTransactionKnown({ txid })) ? {} : undefined
  }

  protected async fetchCoins(owner: string): Promise<AlphCoin[]> {
    const limit = 'error-if-exceed-max-utxos'
    const { utxos } = await this.ask({
      path: 'addresses',
      method: 'getAddressesAddressUtxos',
      // Or a coin that wasn't told would pass for spent.
      params: [owner, { [limit]: true }],
      url: `/addresses/${owner}/utxos?${limit}=true`,
    })
    // An answer without a list isn't an empty account: taken for one, it would make every coin
    // look spent.
    if (!Array.isArray(utxos)) throw new KelvraInternalError('The node gave no readable answer')
    return utxos
  }

  private async ask(
    call: Omit<Parameters<typeof askAlephium>[0], 'backgroundApi' | 'networkId'>,
  ): Promise<Record<string, unknown>> {
    const { backgroundApi, networkId } = this
    const answer = await askAlephium({ ...call, backgroundApi, networkId })
    // The fields come back as unknown, so callers check the type of what they take before they use
    // it.
    return readFields(answer)
  }
}
