/*
 * Fetches the account's coins from the network, sends payments and finds out what became of them.
 * A coin counts as free when it is old enough and no payment sent from here has taken it. A
 * token's payment consists of two transactions: broadcastTransaction sends the first and keeps it
 * in the result, and a later call sends the second once the network has accepted the first. To
 * shorten that wait, afterSendTxAction starts revealSoon, which watches for the acceptance and
 * then wakes the journal.
 */
import { KelvraInternalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { SignedTx } from '@shared/types/signedTx'
import { describeCoin } from '../base/coins/describeCoin'
import { getSentTxs } from '../base/coins/getSentTxs'
import { listTakenCoins } from '../base/coins/listTakenCoins'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  BroadcastTransactionParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { askKaspa, checkIsAccepted } from './client/askKaspa'
import { readNetworkInfo, RestAPIClient } from './client/RestAPIClient'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/encodedTx'
import type { KaspaUtxo } from './transactions/encodedTx'
import { toOutput } from './transactions/kaspaTx'

/** In blocks. Younger coins may still vanish. */
const CONFIRMATION_COUNT = 10

/** What is asked of the network: coins, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /** What the account has, and what of it can be spent now. */
  async _collectUTXOsInfoByApi(): Promise<{ all: KaspaUtxo[]; free: KaspaUtxo[] }> {
    const { accountId, networkId, backgroundApi } = this
    const { serviceAccountProfile } = backgroundApi
    const [address, sent] = await Promise.all([this.getAccountAddress(), getSentTxs(this)])
    // Coins of payments already sent may still be listed by the server, so they have to be left
    // out by hand.
    const taken = listTakenCoins({ sent })
    try {
      const [{ utxoList = [] }, info] = await Promise.all([
        serviceAccountProfile.fetchAccountDetails({ accountId, networkId, withUTXOList: true }),
        askKaspa({ ...this.network, url: '/info/network' }),
      ])
      const newest = Number(readNetworkInfo(info).virtualDaaScore)
      // All the coins lie at the same address, so one script fits them all. The amount of 0 is a
      // filler, since only the script is used.
      const { script: scriptPubKey } = toOutput({ address, amount: 0n })
      const all = utxoList.map(({ txid, vout, value: satoshis, confirmations: blockDaaScore }) => ({
        txid,
        vout,
        address,
        scriptPubKey,
        satoshis,
        // The server has no other place for it.
        blockDaaScore: checkIsDefined(blockDaaScore),
      }))
      // An empty list counts as a failure, too. It's thrown within the try, so callers get the
      // same message as for a server that doesn't answer.
      if (all.length === 0) throw new KelvraInternalError('The server knows no coins')
      // With the newest score at 1000, a coin from 990 is free and one from 991 has to wait. Those
      // held back stay in the full list.
      const free = all.filter(
        (coin) => newest - coin.blockDaaScore >= CONFIRMATION_COUNT && !taken.has(describeCoin(coin)),
      )
      return { all, free }
    } catch {
      throw new KelvraInternalError({ key: ETranslations.feedback_failed_to_get_utxos })
    }
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    // A node that doesn't name its network is taken for one of the main network.
    const { virtualDaaScore, networkName = 'kaspa-mainnet' } = await new RestAPIClient(
      rpcUrl,
    ).getNetworkInfo()
    return {
      bestBlockNumber: Number(virtualDaaScore),
      checkIsOfNetwork: () => networkName === 'kaspa-mainnet',
    }
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new RestAPIClient(rpc).sendRawTransaction(rawTx)
  }

  /** Of a token's payment, the second half goes out once the first is in a block. The journal asks for it until then. */
  override async broadcastTransaction(params: BroadcastTransactionParams): Promise<SignedTx> {
    const { signedTx } = params
    const { commitTx, ...revealTx } = signedTx
    // An ordinary payment has no first half and goes out as it is.
    if (!commitTx) return super.broadcastTransaction(params)
    if (await checkIsAccepted({ ...this.network, txid: commitTx.txid })) {
      // The first half is left out of what is sent and returned here, so the result no longer asks
      // for another round.
      return super.broadcastTransaction({ ...params, signedTx: revealTx, rawTxType: 'json' })
    }
    // The fields of the first half lie over those of the second, so its id and content are what
    // goes out.
    const sent = await super.broadcastTransaction({ ...params, signedTx: { ...revealTx, ...commitTx } })
    // The payment keeps the id of its second half, although the node answered with that of the
    // first. The first half stays in the result, and by it the next call knows that something is
    // left to send.
    return { ...signedTx, txid: sent.txid === commitTx.txid ? signedTx.txid : sent.txid }
  }

  /** Who has sent a token may put the phone away at once, long before the journal's next look. */
  override async afterSendTxAction({ result: [sent] }: { result: SendTxResult[] }): Promise<void> {
    const { commitTx } = sent?.signedTx ?? {}
    // Nobody has to wait for it. What fails here is left to the journal.
    if (commitTx) void this.revealSoon(commitTx).catch(() => undefined)
  }

  /**
   * Being in a block isn't enough. A failed request throws instead of passing for an unknown
   * transaction.
   */
  override isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return checkIsAccepted({ ...this.network, txid })
  }

  override readonly readRefusal = readNodeRefusal

  /** What a server told doesn't name the coins. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // Without the transaction itself its inputs can't be told, so nothing is claimed.
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { inputs } = readEncodedTx(decodedTx.encodedTx)
    return { exclusive: inputs.map(describeCoin), isLocking: true, spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { owner, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    // Asks for 500 of the owner's transactions at most, and without the details of the outputs
    // that they spend.
    const url = `/addresses/${owner}/full-transactions?limit=500&resolve_previous_outpoints=no`
    return findObstacle({
      encodedTx: readEncodedTx(encodedTx),
      accountTxs: await askKaspa({ ...this.network, url }),
    })
  }

  private async revealSoon({ txid }: { txid: string }): Promise<void> {
    const { networkId, backgroundApi } = this
    // This clock only runs forward, so a change of the system's time neither stretches nor cuts
    // the two minutes.
    const endsAt = performance.now() + getTimeDurationMs({ minute: 2 })
    while (!(await checkIsAccepted({ ...this.network, txid }))) {
      // Giving up is no error: the first half may still be accepted later, and the journal goes on
      // from there.
      if (performance.now() > endsAt) return
      await wait(500)
    }
    const accounts = [{ networkId, accountAddress: await this.getAccountAddress() }]
    // The look is narrowed to this account on this network.
    await backgroundApi.serviceJournal.look({ accounts, toldTxs: [] })
  }
}
