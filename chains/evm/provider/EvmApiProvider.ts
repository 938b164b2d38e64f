/*
 * Turns the answers of one EVM node into nonces, token records, balances, fee estimates and
 * history details. An instance is bound to a single node URL, and its methods gather what a
 * request needs, such as network settings or token records, before handing the client to reader
 * functions that do the querying. Token records and balance changes instead pass through two
 * memoized functions at module level, which outlive an instance and are shared between instances,
 * so their queries carry the URL.
 */
import { isAddress } from 'ethers'
import { writeAmount } from '@shared/numbers/writeAmount'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { findKnownToken } from '@shared/tokens/knownTokens'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { TokenRecord } from '@shared/types/serverToken'
import { ProviderBasic } from '../../base/customRpc/ProviderBasic'
import type {
  AccountContracts,
  FeeQuery,
  NodeFeeEstimate,
  NodeHistoryTx,
  TokenBalance,
} from '../../base/customRpc/ProviderBasic'
import type { Contracts, ProviderBackground } from '../../base/customRpc/ProviderTokensBase'
import { readQuantity } from '../../base/numbers/readQuantity'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { estimateGas } from './estimateGas'
import { readBalanceChanges, type CalledContracts } from './readBalanceChanges'
import { readBalances } from './readBalances'
import { readFeeLevels } from './readFeeLevels'
import { readHistoryTx } from './readHistoryTx'
import { readL1Fee } from './readL1Fee'
import { readTokens } from './readTokens'

/** Every look at the balances asks for them, and some nodes take each question alone. */
const recallTokens = memoize(
  ({ url, ...query }: { url: string; networkId: string; contracts: string[] }) =>
    readTokens({ ...query, client: new JsonRPCRequest(url) }),
  { maxAge: getTimeDurationMs({ minute: 5 }), max: 20 },
)

/** For an hour, each look at the history asks whether its newest blocks still stand. */
const recallChanges = memoize(
  ({ url, ...query }: CalledContracts & { url: string }) =>
    readBalanceChanges({ ...query, client: new JsonRPCRequest(url) }),
  { maxAge: getTimeDurationMs({ hour: 1 }), max: 20 },
)

/** Account, token, fee and history data from a network's own EVM node. */
export class EvmApiProvider extends ProviderBasic<EvmEncodedTx> {
  /**
   * Kept beside the client because the memoized readers take the URL as part of their query and
   * build a client of their own from it.
   */
  private readonly url: string
  private readonly client: JsonRPCRequest

  constructor({ url, ...options }: { url: string; backgroundApi: ProviderBackground; networkId: string }) {
    super(options)
    this.url = url
    this.client = new JsonRPCRequest(url)
  }

  override normalizeAddress(address: string): string {
    return address.toLowerCase()
  }

  override validateTokenAddress(text: string): string | undefined {
    // The prefix is tested separately because isAddress also accepts forms without 0x, such as
    // bare hex digits. Mixed-case input with a wrong checksum is rejected, so the check must run
    // before lowercasing discards that information.
    return text.startsWith('0x') && isAddress(text) ? text.toLowerCase() : undefined
  }

  override async getNonce({ accountAddress }: { accountAddress: string }): Promise<{ nonce: number }> {
    // With 'latest', transactions still pending are not counted. An account that has used nonces 0
    // to 25 gets 26, the next one free on chain.
    const answer = await this.client.call('eth_getTransactionCount', [accountAddress, 'latest'])
    return { nonce: Number(readQuantity({ name: 'nonce', value: answer })) }
  }

  override async getChainTokensFromRpc({ contractList }: Contracts): Promise<(TokenRecord | undefined)[]> {
    const { url, networkId } = this
    const query = { url, networkId, contracts: contractList }
    // The same query object serves the lookup and the deletion below, so both concern the same
    // entry. A single undefined record drops the whole list, and the next call asks for all its
    // contracts again.
    const found = await recallTokens(query)
    // Its contract may still come.
    if (found.includes(undefined)) recallTokens.delete(query)
    return found
  }

  override async listAccountTokenFromRpc({
    accountAddress,
    contractList,
  }: AccountContracts): Promise<TokenBalance[]> {
    const found = await this.getChainTokens({ contractList })
    // Unresolved tokens must go before the balances are read, since the two lists are matched by
    // index afterwards.
    const tokens = found.filter((token) => token !== undefined)
    const balances = await readBalances({ client: this.client, accountAddress, tokens })
    return tokens.map((info, index) => {
      const units = balances[index]
      const { decimals } = info
      // Only an unread balance is left out. A balance of 0n passes this check and is reported as
      // "0", so callers can tell zero from unknown.
      if (units === undefined) return { info }
      return { info, balance: units.toString(), balanceParsed: writeAmount({ units, decimals }) }
    })
  }

  /** Without a recipient and without data there is nothing to estimate yet: the levels then have no limits. */
  override async estimateFeeFromRpc({
    encodedTx,
    precedingTxs,
  }: FeeQuery<EvmEncodedTx>): Promise<NodeFeeEstimate> {
    const { client, networkId, backgroundApi } = this
    const { chainId, feeMeta } = await backgroundApi.serviceNetwork.getNetwork({ networkId })
    // A plain transfer qualifies by its recipient alone, a contract creation by its data alone.
    const transaction =
      encodedTx && (encodedTx.to || !checkIsEmptyData(encodedTx.data)) ? encodedTx : undefined
    // The four reads run side by side, and a rejection in one of them rejects the whole estimate.
    // Without a transaction, limits is undefined, which adds nothing when spread into the levels
    // below, and the L1 fee is 0n.
    const [native, { isEIP1559, gas, gasEIP1559 }, limits, l1Fee] = await Promise.all([
      this.getNativeToken(),
      readFeeLevels({ client, feeMeta }),
      transaction && estimateGas({ client, encodedTx: transaction, precedingTxs }),
      transaction ? readL1Fee({ client, encodedTx: transaction, chainId }) : 0n,
    ])
    return {
      nativeSymbol: native.symbol,
      nativeDecimals: native.decimals,
      feeSymbol: feeMeta.symbol,
      feeDecimals: feeMeta.decimals,
      baseFee: writeAmount({ units: l1Fee, decimals: feeMeta.decimals }),
      isEIP1559,
      gas: gas?.map((level) => ({ ...level, ...limits })),
      gasEIP1559: gasEIP1559?.map((level) => ({ ...level, ...limits })),
    }
  }

  override async getHistoryDetailFromThirdParty({
    withBalanceChanges,
    ...params
  }: {
    txid: string
    accountAddress?: string
    nativeToken: TokenRecord
    withBalanceChanges?: boolean
  }): Promise<NodeHistoryTx | undefined> {
    const { url, client, networkId, backgroundApi } = this
    // Loaded once up front so that isKnownToken can answer synchronously. The match against this
    // list is exact, so letter case matters.
    const added = await backgroundApi.simpleDb.customTokens.getAddedContracts({ networkId })
    const isKnownToken = (address: string) =>
      added.includes(address) || findKnownToken({ networkId, address }) !== undefined
    // Balance changes are optional: a failed read yields an empty list rather than failing the
    // history entry. The catch is attached outside recallChanges, so that fallback list is not
    // itself memoized.
    const readChanges = async (call: CalledContracts) =>
      withBalanceChanges ? recallChanges({ url, ...call }).catch(() => []) : []
    return readHistoryTx({ ...params, client, isKnownToken, readChanges })
  }
}
