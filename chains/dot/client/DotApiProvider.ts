/*
 * Answers the wallet's questions about accounts, tokens, fees and single payments by asking a node
 * through one ClientDot. Amounts arrive as bigint units and leave as text, once raw and once with
 * the decimals applied. Token lists join the assets a caller names with those found on the
 * account; the coin's balance comes from the account record, the assets' balances from their own
 * storage. A payment's detail starts from the transaction that findOwnTx gives, is then looked for
 * in the blocks, and takes its status and fee from the events of the block it was found in.
 */
import { base64 } from '@scure/base'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { TokenRecord } from '@shared/types/serverToken'
import { ProviderBasic } from '../../base/customRpc/ProviderBasic'
import type {
  AccountContracts,
  NodeFeeEstimate,
  NodeHistoryTx,
  TokenBalance,
} from '../../base/customRpc/ProviderBasic'
import type { Contracts } from '../../base/customRpc/ProviderTokensBase'
import type { ServerAnswer, VaultBackground } from '../../base/types'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { findInBlocks } from '../payments/findInBlocks'
import { checkIsAssetId, readTransfer } from '../transactions/transfers'
import { findHeldAssets, readAssetBalances, readAssets } from './assets'
import type { ClientDot, DotAccount } from './ClientDot'
import { readFee } from './readFee'
import { readOutcome } from './readOutcome'

/**
 * The plain balance is what can be spent, not what is there: with free 100 and available 70 it
 * gives balance 70, frozen 30 and total 100. The client keeps available between 0 and free, so
 * frozen doesn't fall below zero.
 */
function writeBalance({ free, available }: DotAccount, decimals: number) {
  const write = (units: bigint) => writeAmount({ units, decimals })
  const frozen = free - available
  return {
    balance: available.toString(),
    balanceParsed: write(available),
    frozenBalance: frozen.toString(),
    frozenBalanceParsed: write(frozen),
    totalBalance: free.toString(),
    totalBalanceParsed: write(free),
  }
}

/** Account, token, fee and history data from a node of the network. */
export class DotApiProvider extends ProviderBasic<string> {
  override readonly nativeTokenAddress: string
  private readonly client: ClientDot
  private readonly findOwnTx: (txid: string) => Promise<DotEncodedTx | undefined>

  constructor({
    client,
    nativeTokenAddress,
    findOwnTx,
    ...options
  }: {
    client: ClientDot
    backgroundApi: VaultBackground
    networkId: string
    nativeTokenAddress: string
    /** What this device has signed. */
    findOwnTx: (txid: string) => Promise<DotEncodedTx | undefined>
  }) {
    super(options)
    this.client = client
    this.nativeTokenAddress = nativeTokenAddress
    this.findOwnTx = findOwnTx
  }

  override normalizeAddress(address: string): string {
    // An empty address stands for the network's own coin.
    return address || this.nativeTokenAddress
  }

  override validateTokenAddress(text: string): string | undefined {
    // The way through Number gives an id one spelling, the same that findAssetIds writes. Balances
    // are matched by comparing these texts.
    return checkIsAssetId(text) ? String(Number(text)) : undefined
  }

  /** The network keeps both in one place. */
  override async getAccount({
    accountAddress = '',
  }: ServerRequest<'fetchAccount'>): Promise<ServerAnswer<AccountDetails>> {
    // The two answers don't depend on each other, so they are fetched together; if one fails, the
    // whole call fails.
    const [account, { decimals }] = await Promise.all([
      this.client.getAccount(accountAddress),
      this.getNativeToken(),
    ])
    const { nonce } = account
    // Nodes know no prices.
    return {
      data: { data: { address: accountAddress, ...writeBalance(account, decimals), netWorth: '0', nonce } },
    }
  }

  override async getNonce({ accountAddress }: { accountAddress: string }): Promise<{ nonce: number }> {
    // This is the nonce in the account's stored state, 0 for an account without a record. It
    // leaves out transactions that still wait for a block, which the client's getNextNonce counts.
    const { nonce } = await this.client.getAccount(accountAddress)
    return { nonce }
  }

  override getChainTokensFromRpc({ contractList }: Contracts): Promise<(TokenRecord | undefined)[]> {
    const { client, networkId } = this
    return readAssets({ client, networkId, assetIds: contractList })
  }

  override async listAccountToken({
    requestApiParams,
  }: {
    requestApiParams: ServerRequest<'fetchTokenList'>
  }): Promise<ServerAnswer<ServerReply<'fetchTokenList'>>> {
    const { accountAddress = '', contractList = [] } = requestApiParams
    // Nodes can't list an account's assets, so this may ask for the balance of each asset on the
    // network. The ids themselves come from the client's memoized list.
    const held = await findHeldAssets({ client: this.client, accountAddress })
    return super.listAccountToken({
      requestApiParams: { ...requestApiParams, contractList: [...contractList, ...held] },
    })
  }

  override async listAccountTokenFromRpc({
    accountAddress,
    contractList,
  }: AccountContracts): Promise<TokenBalance[]> {
    const { client } = this
    // Ids that turned out to be no token are dropped here, so the result can be shorter than
    // contractList.
    const tokens = (await this.getChainTokens({ contractList })).filter((token) => token !== undefined)
    // The coin is taken out because its balance lies in the account record. Balances come back in
    // the order of this list, not in that of tokens.
    const assetIds = tokens.filter(({ isNative }) => !isNative).map(({ address }) => address)
    const [account, balances] = await Promise.all([
      client.getAccount(accountAddress),
      readAssetBalances({ client, accountAddress, assetIds }),
    ])
    return tokens.map((info) => {
      const { decimals, isNative, address } = info
      if (isNative) return { info, ...writeBalance(account, decimals) }
      // The place in assetIds is the place in balances. With the coin, 1984 and 7 as tokens,
      // assetIds holds 1984 and 7, so asset 7 takes balances[1], though it is the third token.
      const units = balances[assetIds.indexOf(address)] ?? 0n
      return { info, balance: units.toString(), balanceParsed: writeAmount({ units, decimals }) }
    })
  }

  /** As one price for the whole transaction: its limit is the fee in the coin's smallest unit. */
  override async estimateFeeFromRpc({ encodedTx }: { encodedTx?: string }): Promise<NodeFeeEstimate> {
    const { symbol, decimals } = await this.getNativeToken()
    // Without a transaction there is no fee to ask for, and the answer below goes out without
    // limits. A fee of 0n becomes the text "0", which counts as true, so it is still shown.
    const fee = encodedTx && (await readFee({ client: this.client, tx: base64.decode(encodedTx) })).toString()
    // One smallest unit is the price, so price times limit gives the fee: with 10 decimals, a fee
    // of 160000000 units comes to 0.016 of the coin.
    const gasPrice = writeAmount({ units: 1n, decimals })
    return {
      nativeSymbol: symbol,
      nativeDecimals: decimals,
      feeSymbol: symbol,
      feeDecimals: decimals,
      baseFee: '0',
      isEIP1559: false,
      gas: [{ gasPrice, ...(fee && { gasLimit: fee, gasLimitForDisplay: fee }) }],
      feeDot: [{ extraTipInDot: '0' }],
    }
  }

  /** Nodes find nothing by its id, but the blocks in which a payment of this device may be are few. */
  override async getHistoryDetailFromThirdParty({
    txid,
    nativeToken,
  }: {
    txid: string
    nativeToken: TokenRecord
  }): Promise<NodeHistoryTx | undefined> {
    const { client, networkId } = this
    const tx = await this.findOwnTx(txid)
    const found = tx && (await findInBlocks({ client, txid, tx }))
    // Nothing is told unless the transaction in the block has the very id that was asked for; a
    // find with another id counts as none.
    if (!tx || found?.txid !== txid) return undefined
    const { runtime } = await client.getRuntime()
    // The find brings along the block's hash and the transaction's index in it, by which its own
    // events are picked out.
    const { isSuccess, fee } = await readOutcome({ client, ...found })
    // A method that isn't a transfer leaves the receiver empty and the amount at 0. Such a
    // transaction still gets its status and fee, but no moves.
    const { to = '', units = 0n, assetId } = readTransfer({ runtime, method: found.method }) ?? {}
    const { address, decimals } = nativeToken
    // Without an asset id the transfer moved the coin, so the coin's address names the token.
    const token = assetId ?? address
    const move = { label: 'Transfer', key: token, token, from: tx.address, to, amount: units.toString() }
    // A payment to oneself stands under both sends and receives. The value counts the coin only
    // and is "0" for an asset, whose amount is found in the move; the fee is in the coin either
    // way.
    return {
      networkId,
      tx: txid,
      key: [networkId, tx.address, txid].join('_'),
      status: isSuccess ? EOnChainHistoryTxStatus.Success : EOnChainHistoryTxStatus.Failed,
      from: tx.address,
      to,
      sends: to ? [move] : [],
      receives: to === tx.address ? [move] : [],
      block: found.blockNumber,
      nonce: Number(tx.nonce),
      value: assetId === undefined ? writeAmount({ units, decimals }) : '0',
      gasFee: writeAmount({ units: fee, decimals }),
      gasFeeFiatValue: '0',
      riskLevel: 0,
    }
  }
}
