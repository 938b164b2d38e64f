/*
 * Lets a Bitcoin-like vault ask the network, and hands what comes back to plain functions that
 * judge it. Coins come from the wallet server's account profile and go through `listCoins`
 * together with the record of sent payments. Questions about single transactions and fresh
 * addresses pass through one private method, which picks the user's own indexer or the wallet
 * server's proxy. Parsers read those answers before use, and unused addresses must also follow
 * from the account's own key. Subclasses name the coin, which is how an endpoint of another chain
 * is told apart.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { EBtcF2poolReplaceState, EReplaceTxMethod, EReplaceTxType } from '@shared/enums/decodedTx'
import { KelvraLocalError, UnreadableAnswerError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { IMPL_BTC } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
import type { BtcInputForCoinSelect } from '@shared/types/btcEncodedTx'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { getSentTxs } from '../base/coins/getSentTxs'
import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { checkFreshAddresses } from './addresses/checkFreshAddress'
import { readFreshAddresses } from './addresses/readFreshAddresses'
import { ClientBtc } from './blockbook/ClientBtc'
import { getLeastLegacyAmount } from './coins/getDustLimit'
import { listCoins } from './coins/listCoins'
import { readIndexedTx } from './indexer/readIndexedTx'
import type { IndexedTx } from './indexer/readIndexedTx'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/readEncodedTx'
import { VaultAddressBase } from './VaultAddressBase'

/**
 * Frozen coins carry just `txid` and `vout`: the two identify a coin, which is enough to leave it
 * out.
 */
type UtxoInfo = { utxoList: ServerUtxo[]; frozenUtxoList: Pick<ServerUtxo, 'txid' | 'vout'>[] }

/** What is asked of the network: coins, earlier transactions, and what has become of payments. */
export abstract class VaultNodeBase extends VaultAddressBase {
  /** How the chain's indexers call it. */
  abstract getBlockbookCoinName(): string

  async _collectUTXOsInfoByApi(): Promise<UtxoInfo> {
    const { accountId, networkId, backgroundApi } = this
    // A list that the server leaves out counts as empty, so callers can go through both without a
    // check.
    const { utxoList = [], frozenUtxoList = [] } =
      await backgroundApi.serviceAccountProfile.fetchAccountDetails({
        accountId,
        networkId,
        withUTXOList: true,
        withFrozenBalance: true,
        withCheckInscription: await this.checksInscriptions(),
      })
    return { utxoList, frozenUtxoList }
  }

  /**
   * The result is keyed by id, so an id that is asked for twice appears once. A single missing
   * transaction rejects the whole call: callers get all they asked for or an error.
   */
  override async collectTxsByApi(txids: string[]): Promise<Record<string, string>> {
    const { networkId, backgroundApi } = this
    if (txids.length === 0) return {}
    const found = await backgroundApi.serviceSend.getRawTransactions({ networkId, txids })
    return Object.fromEntries(
      txids.map((txid) => {
        const entry = found[txid]
        // The service may give the hex itself or an object that holds it under `rawTx`.
        const rawTx = isPlainObject(entry) ? entry.rawTx : entry
        if (typeof rawTx !== 'string') throw new KelvraLocalError(`Transaction not found: ${txid}`)
        return [txid, rawTx]
      }),
    )
  }

  /** What the account can spend now. */
  protected async fetchCoins(): Promise<BtcInputForCoinSelect[]> {
    const { networkId, backgroundApi } = this
    // None of these needs another's result, so they run at once; if one fails, no coins are listed
    // at all.
    const [account, { decimals }, { utxoDustAmount }, isDustSpent, { utxoList, frozenUtxoList }, sent] =
      await Promise.all([
        this.getAccount(),
        this.getNetwork(),
        this.getVaultSettings(),
        backgroundApi.serviceSetting.getSpendDustUTXO(),
        this._collectUTXOsInfoByApi(),
        getSentTxs(this),
      ])
    // Coins that the server names without an address are taken to lie on this one, and get its
    // path.
    const address = account.addressDetail.masterAddress || account.address
    // The setting is written in whole coins and is scaled by `decimals`. Without it the limit is
    // computed for a script of 25 bytes: at the default rate (8 + 1 + 25 + 148) * 3 = 546.
    const dustAmount = utxoDustAmount
      ? parseAmount({ amount: utxoDustAmount, decimals })
      : getLeastLegacyAmount(networkHelpers.getNetworkImpl({ networkId }))
    // `listCoins` drops coins of no more than `dustAmount`. With a limit of 546, a coin of 546
    // stays out and one of 547 is offered; with 0n only coins without value are dropped.
    return listCoins({
      utxos: utxoList,
      frozenUtxos: frozenUtxoList,
      sent,
      first: { address, path: `${account.path}/${buildUtxoAddressRelPath()}` },
      encoding: checkIsDefined(this.getEncoding(address)),
      dustAmount: isDustSpent ? 0n : dustAmount,
    })
  }

  protected async checksInscriptions(): Promise<boolean> {
    const { accountId, networkId, backgroundApi } = this
    const { serviceSetting } = backgroundApi
    // Both must agree, and the account is asked about only where the user's general setting is on.
    return (
      (await serviceSetting.getInscriptionProtection()) &&
      serviceSetting.checkInscriptionProtectionEnabled({ accountId, networkId })
    )
  }

  override async fetchFreshAddresses({
    dbAccount,
  }: {
    dbAccount: DBAccount
    deriveType: string
  }): Promise<BtcFreshAddressRecord> {
    const key = encodeURIComponent((await this.getXpubFromAccount(dbAccount)) ?? '')
    // `tokens=derived` also lists addresses without any payment, from which the unused ones are
    // picked.
    const answer = await this.askIndexer(`/api/v2/xpub/${key}?details=tokens&tokens=derived`)
    const record = readFreshAddresses(answer)
    const derive = this.createDeriver(dbAccount)
    // This throws at the first unused address that the account's key doesn't lead to, so it has to
    // come before the record is returned.
    await checkFreshAddresses({ record, accountPath: dbAccount.path, derive })
    return record
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { bestBlockNumber, coin } = await new ClientBtc(rpcUrl).getInfo()
    // The coin's name is compared only when the caller asks, so the block height can be read from
    // an endpoint of any coin.
    return { bestBlockNumber, checkIsOfNetwork: () => coin === this.getBlockbookCoinName() }
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    // Sending the same transaction again still gives its id: the client works it out itself when
    // the node says that it has it.
    return new ClientBtc(rpc).broadcastTransaction(rawTx)
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    // A request that fails rejects here, so `false` comes only from an answer that was read.
    return (await this.fetchIndexedTx(txid)) !== undefined
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims({ decodedTx, decimals: (await this.getNetwork()).decimals })
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({
      txid,
      encodedTx: readEncodedTx(encodedTx),
      network: this.getBtcForkNetwork(),
      endedTxs: (await getSentTxs(this)).confirmedTxs,
      fetchTxs: async (txids) => {
        // Unknown ids are dropped, so the result can be shorter than `txids` and must not be
        // matched to it by position.
        const found = await Promise.all(txids.map((id) => this.fetchIndexedTx(id)))
        return found.filter((tx) => tx !== undefined)
      },
    })
  }

  /** Those that an accelerator has taken up, marked so. */
  override async getPendingTxsToUpdate({
    pendingTxs,
  }: {
    pendingTxs: AccountHistoryTx[]
  }): Promise<AccountHistoryTx[]> {
    const { accountId, networkId, backgroundApi } = this
    if (networkHelpers.getNetworkImpl({ networkId }) !== IMPL_BTC) return []
    try {
      const states = await Promise.all(
        pendingTxs.map(({ decodedTx: { txid } }) =>
          backgroundApi.serviceHistory.getReplaceInfoForBtc({ accountId, networkId, txid }),
        ),
      )
      // `Promise.all` keeps the order, so `states[index]` belongs to the payment at the same
      // place. The marked payments are copies; those passed in stay as they were.
      return pendingTxs
        .filter((_, index) => states[index] === EBtcF2poolReplaceState.ACCELERATED_PENDING)
        .map((tx) => ({
          ...tx,
          replacedType: EReplaceTxType.SpeedUp,
          replacedMethod: EReplaceTxMethod.BTC_F2POOL,
        }))
    } catch {
      // One failed lookup is enough to end here: nothing is marked then, and the caller sees no
      // error.
      return []
    }
  }

  private async fetchIndexedTx(txid: string): Promise<IndexedTx | undefined> {
    return readIndexedTx(await this.askIndexer(`/api/v2/tx/${txid}`))
  }

  /** Asks where transactions are sent to: the user's own indexer, or the one behind the wallet server. */
  private async askIndexer(url: string): Promise<Record<string, unknown>> {
    const { networkId, backgroundApi } = this
    const customRpc = await backgroundApi.serviceCustomRpc.getCustomRpcForNetwork(networkId)
    if (customRpc?.enabled) return new ClientBtc(customRpc.rpc).get(url)
    // The proxy takes a list of requests and answers with a list, so the one answer is its first
    // item.
    const [answer] = await backgroundApi.serviceAccountProfile.sendProxyRequest({
      networkId,
      body: [{ route: 'rpc', params: { method: 'GET', params: {}, url } }],
      returnRawData: true,
    })
    if (!isPlainObject(answer)) throw new UnreadableAnswerError('The indexer gave no answer')
    // Only a failed item comes as it is: with `success`, and with the indexer's words.
    return answer
  }
}
