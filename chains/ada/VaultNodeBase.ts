/*
 * Asks Cardano nodes what an account holds and what has become of its payments. Coin, token and
 * transaction lookups go through `findOnCardano` and `listOnCardano` with the vault's own
 * `network`, so a path unknown to the chain yields undefined or an empty list instead of an error.
 * `readNode` and `sendToNode` open a `ClientAda` on the one URL they are handed. What a payment
 * claims, and what stands in its way, is worked out from its `encodedTx`.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { describeCoin } from '../base/coins/describeCoin'
import { getSentTxs } from '../base/coins/getSentTxs'
import { describeSpends } from '../base/payments/describeSpends'
import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { getStakeAddress } from './addresses/readAddress'
import { findOnCardano, listOnCardano } from './client/askCardano'
import { ClientAda } from './client/ClientAda'
import { findOwnPaths } from './coins/findOwnPaths'
import { readUtxo } from './coins/readUtxo'
import type { AdaUtxo } from './coins/readUtxo'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/encodedTx'
import type { AdaCoin } from './transactions/encodedTx'

/** Names the main network. */
const MAINNET_MAGIC = 764_824_073

/** What is asked of the network: coins, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /** Of all addresses that are the account's, also those that another wallet has given out. */
  async _collectUTXOsInfoByApi({
    address,
    path,
    xpub,
  }: Pick<NetworkAccount, 'address' | 'path' | 'xpub'>): Promise<(AdaCoin & AdaUtxo)[]> {
    // The address may turn up again in its own stake list; `findOwnPaths` works on a set, so it is
    // still asked for only once.
    const known = [address, ...(await this.listStakeAddresses(address))]
    const relPaths = xpub ? findOwnPaths({ xpub, addresses: known }) : new Map<string, string>()
    // Without an xpub, or when no derived address matches, only the given address is asked about,
    // at the default relative path.
    const own = relPaths.size > 0 ? [...relPaths] : [[address, buildUtxoAddressRelPath()] as const]
    const coins = await Promise.all(
      own.map(async ([ownAddress, relPath]) => {
        const items = await listOnCardano({ ...this.network, url: `/addresses/${ownAddress}/utxos` })
        // The relative path hangs below the account's: `0/3` under `m/1852'/1815'/0'` becomes
        // `m/1852'/1815'/0'/0/3`.
        return items.map((item) => ({ ...readUtxo(item), path: `${path}/${relPath}` }))
      }),
    )
    return coins.flat()
  }

  async _getStakeAddress(address?: string): Promise<string> {
    const stakeAddress = getStakeAddress(address ?? (await this.getAccountAddress()))
    // `listStakeAddresses` takes the same case as an empty list; here the caller needs an address,
    // so it is an error.
    if (!stakeAddress) throw new KelvraInternalError('The address has no stake address')
    return stakeAddress
  }

  /** As whoever issues it has registered it. */
  protected override async readTokenDecimals(unit: string): Promise<number | undefined> {
    const { metadata } = readFields(await findOnCardano({ ...this.network, url: `/assets/${unit}` }))
    const { decimals } = readFields(metadata)
    return typeof decimals === 'number' ? decimals : undefined
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientAda(rpcUrl)
    const { height: bestBlockNumber } = await client.latestBlock()
    // Handed back as a function, so the second request is made only if the caller wants the check.
    const checkIsOfNetwork = async () => {
      // Not every endpoint can tell.
      const genesis = await client.get('/genesis').catch(() => undefined)
      // Only an object with a differing `network_magic` fails; a failed request, another kind of
      // answer or a missing field passes.
      return !isPlainObject(genesis) || (genesis.network_magic ?? MAINNET_MAGIC) === MAINNET_MAGIC
    }
    return { bestBlockNumber, checkIsOfNetwork }
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx, txid } }: SendToNodeParams): Promise<string> {
    // A refusal throws here, so the id from signing is returned only once the endpoint has
    // accepted the bytes.
    await new ClientAda(rpc).submitTx(rawTx)
    return txid
  }

  /** What an order has to have with it, and who fills it. The most of it comes back. */
  override readonly mostTip = 5_000_000n

  override readonly readRefusal = readNodeRefusal

  /** What a server told doesn't name the coins. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { inputs, totalFeeInNative } = readEncodedTx(decodedTx.encodedTx)
    return {
      exclusive: inputs.map(describeCoin),
      isLocking: true,
      spends: describeSpends({ ...decodedTx, totalFeeInNative }),
    }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({
      txid,
      encodedTx: readEncodedTx(encodedTx),
      endedTxs: (await getSentTxs(this)).confirmedTxs,
      fetchOutputs: async (id) => {
        // Undefined, for a transaction the chain doesn't know, stays distinct from an empty list
        // of outputs. Failures other than a missing path are thrown on.
        const answer = await findOnCardano({ ...this.network, url: `/txs/${id}/utxos` })
        return isPlainObject(answer) && Array.isArray(answer.outputs)
          ? answer.outputs.filter(isPlainObject)
          : undefined
      },
    })
  }

  /**
   * Sharing a stake key doesn't prove that the account can spend from an address, so
   * `_collectUTXOsInfoByApi` passes these through `findOwnPaths` when it has an xpub.
   */
  protected async listStakeAddresses(address: string): Promise<string[]> {
    const stakeAddress = getStakeAddress(address)
    if (!stakeAddress) return []
    const items = await listOnCardano({ ...this.network, url: `/accounts/${stakeAddress}/addresses` })
    return items.filter(isPlainObject).map((item) => String(item.address))
  }
}
