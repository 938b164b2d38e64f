/*
 * Asks the network what a Dynex account can spend and what has become of its payments. The
 * server's view is corrected by the payments this wallet has sent: their outputs are left out of
 * new ones, and the balance counts as frozen while one is pending. Outputs are compared by the
 * text of describeOutput, both when choosing them and when looking for those of an older payment.
 * Sending and the block count go to a node by its address through ClientDnx.
 */
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { TokenDetail } from '@shared/types/serverToken'
import { getSentTxs } from '../base/coins/getSentTxs'
import { listTakenCoins } from '../base/coins/listTakenCoins'
import { replaceFee } from '../base/fees/replaceFee'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FetchFeeEstimateParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { ServerAddressVaultBase } from '../base/ServerAddressVaultBase'
import { ClientDnx } from './client/ClientDnx'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { FEE } from './transactions/chooseInputs'
import { readEncodedTx } from './transactions/encodedTx'
import type { DnxInput } from './transactions/encodedTx'
import { readOutputs } from './transactions/readOutputs'

/** Tells outputs apart. Kept payments have it: never to change. */
const describeOutput = ({ globalIndex }: Pick<DnxInput, 'globalIndex'>): string => `output ${globalIndex}`

/**
 * The fields that freeze reads, so that it can serve accounts and tokens alike.
 */
type Balances = Pick<AccountDetails & TokenDetail, 'balance' | 'balanceParsed'>

/** What is asked of the network: outputs, and what has become of payments. */
export abstract class VaultNodeBase extends ServerAddressVaultBase {
  /** What can be spent now: the server may not have heard yet of the account's last payment. */
  protected async _collectUnspentOutputs(): Promise<DnxInput[]> {
    const { accountId, networkId, backgroundApi } = this
    const question = { accountId, networkId, withUTXOList: true, withFrozenBalance: true }
    const [details, sent] = await Promise.all([
      backgroundApi.serviceAccountProfile.fetchAccountDetails(question),
      getSentTxs(this),
    ])
    const taken = listTakenCoins({ sent })
    // An output with globalIndex 12 is looked up as 'output 12', the text that describeClaims
    // gives for it too. If the two differed, an output that is already on its way could be chosen
    // again.
    return readOutputs(details).filter((output) => !taken.has(describeOutput(output)))
  }

  /** Until a payment is in a block, nobody can tell what is left for another one. */
  override async fillAccountDetails({
    accountDetails,
  }: {
    accountDetails: AccountDetails
  }): Promise<AccountDetails> {
    return freeze(accountDetails, await this._checkHasLocalTxOutInPending())
  }

  override async fillTokensDetails({
    tokensDetails,
  }: {
    tokensDetails: TokenDetail[]
  }): Promise<TokenDetail[]> {
    const isWaiting = await this._checkHasLocalTxOutInPending()
    // Only the coin is touched, since freeze would also overwrite the frozen amounts of other
    // entries.
    return tokensDetails.map((details) => (details.info.isNative ? freeze(details, isWaiting) : details))
  }

  private async _checkHasLocalTxOutInPending(): Promise<boolean> {
    const { pendingTxs } = await getSentTxs(this)
    // Looks at the first send of the first action, which is where the vault's decoded transaction
    // has its coin transfer. A payment without one freezes nothing.
    return pendingTxs.some(({ decodedTx }) => decodedTx.actions[0]?.assetTransfer?.sends[0]?.isNative)
  }

  /** What the server tells of fees is left out: there is one for everybody. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams) {
    // The server is still asked, as the rest of its estimate is kept; if it fails, the estimate
    // fails too.
    const [answer, { decimals }] = await Promise.all([super.estimateFeeByApi(params), this.getNetwork()])
    const baseFee = writeAmount({ units: FEE, decimals })
    const fee = { baseFee, feeDecimals: decimals }
    return { data: { data: replaceFee({ estimate: answer.data.data, fee }) } }
  }

  protected override async sendToNode({ rpc, signedTx }: SendToNodeParams): Promise<string> {
    await new ClientDnx({ url: rpc }).broadcastTransaction(signedTx)
    // The node answers with no more than 'OK', so the id is the one that came with the signature.
    return signedTx.txid
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    return { bestBlockNumber: await new ClientDnx({ url: rpcUrl }).getBlockCount() }
  }

  override readonly readRefusal = readNodeRefusal

  /** What the server told doesn't name the outputs. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // Without the encoded transaction the inputs are unknown, and readEncodedTx would throw; so
    // such a payment claims nothing.
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { inputs } = readEncodedTx(decodedTx.encodedTx)
    return { exclusive: inputs.map(describeOutput), isLocking: true, spends: describeSpends(decodedTx) }
  }

  /** An output that is gone, though not by this payment, was spent by another one. */
  override async findObstacle({
    decodedTx: { txid, encodedTx, owner, xpub },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const { accountId, networkId } = this
    const account = { accountId, networkId, accountAddress: owner, xpub, withUTXOList: true }
    // readOutputs throws when the server sends no list. An empty set in its place would make every
    // input look spent.
    const left = new Set(readOutputs((await this.fetchAccountDetails(account)).data.data).map(describeOutput))
    const isSpent = readEncodedTx(encodedTx).inputs.some((input) => !left.has(describeOutput(input)))
    // The payment itself also makes its inputs vanish, so a missing input is an obstacle only if
    // the transaction isn't known. The empty object means that there is one, undefined that there
    // is none.
    return isSpent && !(await this.isTransactionKnown({ txid })) ? {} : undefined
  }
}

/**
 * Moves the whole balance to the frozen part while a payment waits: a balance of 5 becomes 0 with
 * 5 frozen, and the total stays 5. Otherwise the frozen fields are set to 0, so both cases give
 * the same set of fields.
 */
const freeze = <Details extends Balances>(details: Details, isWaiting: boolean): Details => {
  const { balance, balanceParsed } = details
  const total = { totalBalance: balance, totalBalanceParsed: balanceParsed }
  return isWaiting
    ? {
        ...details,
        ...total,
        balance: '0',
        balanceParsed: '0',
        frozenBalance: balance,
        frozenBalanceParsed: balanceParsed,
      }
    : { ...details, ...total, frozenBalance: '0', frozenBalanceParsed: '0' }
}
