/*
 * Keeps the history of signed messages, signed transactions and connected sites in the local
 * database and reads it back for display. The three reads share one path: readNewestRecords picks
 * the records, then every record is joined with what other services know of it, such as its
 * network or a site's icon. These joined values are looked up at reading time and aren't part of
 * the stored record. The two writes that start from an account id resolve it to an address first
 * and store the address in its place. Site writes are the delayed ones: they share a single timer.
 */
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { DBConnectedSite, DBSignedMessage } from '@shared/types/dbSignatureRecords'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type {
  ConnectedSite,
  SignedMessage,
  SignedTransaction,
  SignedTransactionData,
} from '@shared/types/signatureRecords'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { describeSignedTransaction } from './describeSignedTransaction'
import { getMessageContentType } from './getMessageContentType'
import { readNewestRecords } from './readNewestRecords'
import type { RecordQuery } from './readNewestRecords'

type AccountOnNetwork = { accountId: string; networkId: string }

/** Changes of a connection come in bursts, of which the last one counts. */
const quietTimeMs = 500

/**
 * The fallback also covers an empty hostname, which `??` would let through as a blank title.
 */
const getTitle = (sourceInfo?: DappSourceInfo): string => sourceInfo?.hostname || 'Kelvra Wallet'

/** The user's record of what was signed, and of the sites that were connected. */
export class ServiceSignature extends ServiceBase {
  /**
   * Handle of the latest scheduled write. It is undefined until the first site is added, which
   * clearTimeout accepts.
   */
  private connectedSiteTimer: ReturnType<typeof setTimeout> | undefined

  @backgroundMethod()
  async getSignedMessages(query: RecordQuery = {}): Promise<SignedMessage[]> {
    const { localDb, serviceNetwork } = this.backgroundApi
    const records = await readNewestRecords({
      query,
      localDb,
      name: 'SignedMessage',
      // A message belongs to one network, but readNewestRecords compares against lists because a
      // connected site can have several.
      getNetworkIds: ({ networkId }) => [networkId],
      getAddresses: ({ address }) => [address],
    })
    // Promise.all keeps the order of its input, so the lookups can't disturb the newest-first
    // order. A record whose network is no longer known stays in the list with an undefined
    // network.
    return Promise.all(
      records.map(async (record) => ({ ...record, network: await serviceNetwork.getNetworkSafe(record) })),
    )
  }

  @backgroundMethod()
  async getSignedTransactions(query: RecordQuery = {}): Promise<SignedTransaction[]> {
    const { localDb, serviceNetwork } = this.backgroundApi
    const records = await readNewestRecords({
      query,
      localDb,
      name: 'SignedTransaction',
      getNetworkIds: ({ networkId }) => [networkId],
      getAddresses: ({ address }) => [address],
    })
    // `dataStringify` is split off here so that callers get the parsed `data` and not the stored
    // text beside it.
    return Promise.all(
      records.map(async ({ dataStringify, ...record }) => {
        // The type is asserted and not checked at run time. A change to SignedTransactionData
        // therefore has to cope with the shapes that stored records already have.
        const data: SignedTransactionData = JSON.parse(dataStringify)
        const [network, vaultSettings] = await Promise.all([
          serviceNetwork.getNetworkSafe(record),
          serviceNetwork.getVaultSettings(record),
        ])
        return { ...record, data, network, vaultSettings }
      }),
    )
  }

  @backgroundMethod()
  async getConnectedSites(query: RecordQuery = {}): Promise<ConnectedSite[]> {
    const { localDb, serviceDiscovery, serviceNetwork } = this.backgroundApi
    const records = await readNewestRecords({
      query,
      localDb,
      name: 'ConnectedSite',
      getNetworkIds: ({ networkIds }) => networkIds,
      getAddresses: ({ addresses }) => addresses,
    })
    return Promise.all(
      records.map(async (record) => {
        const [logo, { networks }] = await Promise.all([
          serviceDiscovery.buildWebsiteIconUrl(record.url),
          serviceNetwork.getNetworksByIds(record),
        ])
        return { ...record, logo, networks }
      }),
    )
  }

  /** Written a moment later. */
  @backgroundMethod()
  addConnectedSite({ url, items }: { url: string; items: { networkId: string; address: string }[] }): void {
    // The two lists run in parallel, one entry per item, and keep duplicates: one address on two
    // networks is stored twice.
    const site = {
      url,
      networkIds: items.map(({ networkId }) => networkId),
      addresses: items.map(({ address }) => address),
    }
    // Restarts the wait. Calls at 0 ms and 499 ms lead to one write at 999 ms, with the site of
    // the second call.
    clearTimeout(this.connectedSiteTimer)
    // Nobody awaits this promise, which is why writeConnectedSite has to catch its own errors.
    this.connectedSiteTimer = setTimeout(() => void this.writeConnectedSite(site), quietTimeMs)
  }

  @backgroundMethod()
  async addSignMessageFromDapp({
    sourceInfo,
    message,
    ...account
  }: AccountOnNetwork & { sourceInfo?: DappSourceInfo; message: string }): Promise<void> {
    // The content type is derived from the message here, while direct callers of addSignedMessage
    // must bring their own.
    await this.addSignedMessage({
      networkId: account.networkId,
      address: await this.backgroundApi.serviceAccount.getAccountAddressForApi(account),
      title: getTitle(sourceInfo),
      message,
      contentType: getMessageContentType(message),
    })
  }

  @backgroundMethod()
  async addSignedMessage(record: Omit<DBSignedMessage, 'id' | 'createdAt'>): Promise<void> {
    await this.backgroundApi.localDb.addSignedMessage(record)
  }

  @backgroundMethod()
  async addItemFromSendProcess(result: SendTxResult, sourceInfo?: DappSourceInfo): Promise<void> {
    const { localDb, serviceAccount } = this.backgroundApi
    const { accountId, networkId } = result.decodedTx
    // The record is complete before the call begins, so a failing address lookup or description
    // leaves nothing half stored.
    await localDb.addSignedTransaction({
      networkId,
      address: await serviceAccount.getAccountAddressForApi({ accountId, networkId }),
      title: getTitle(sourceInfo),
      hash: result.signedTx.txid,
      data: describeSignedTransaction(result),
    })
  }

  @backgroundMethod()
  async deleteAllSignatureRecords(): Promise<void> {
    const { localDb, simpleDb } = this.backgroundApi
    // The stores are cleared one after the other. A failure ends the run: what came before it is
    // gone, and the stores after it keep their records.
    await simpleDb.agreedRisks.clearRawData()
    await localDb.removeAllSignedMessage()
    await localDb.removeAllSignedTransaction()
    await localDb.removeAllConnectedSite()
  }

  private async writeConnectedSite(site: Omit<DBConnectedSite, 'id' | 'createdAt'>): Promise<void> {
    try {
      // Without `await` the promise would leave the try block before it settles, and its rejection
      // would miss the catch.
      await this.backgroundApi.localDb.addConnectedSite(site)
    } catch (error) {
      defaultLogger.signatureRecord.normal.failToAddConnectedSite({ params: site, error })
    }
  }
}
