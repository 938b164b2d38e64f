import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { EOnChainHistoryTxStatus, EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { TokenRecord } from '@shared/types/serverToken'
import { nativeTokenOf } from '../../device-host/chains/nativeTokenOf'
import type { ChainFees, LocalChain, RunningChain } from '../../device-host/chains/LocalChain'
import { ServerError } from '../../device-host/services/ServerError'
import { startServices } from '../../device-host/services/startServices'

type Asset = Pick<TokenRecord, 'address' | 'symbol' | 'decimals'>

type ChainScript = {
  networkId: string
  /** As the chain's own library reads it; nothing for what is no address of this network. */
  readAddress: (text: string) => string | undefined
  /** Empty on most networks. */
  coinAddress?: string
  tokens?: Asset[]
  /** What an account has of an asset, in token units; 100 of each when missing. */
  readBalance?: (params: { address: string; contract: string }) => string | Promise<string>
  /** What else the server knows of an account. */
  describeAccount?: (address: string) => Partial<AccountDetails> | Promise<Partial<AccountDetails>>
  estimateFee: (encodedTx: unknown) => ChainFees | Promise<ChainFees>
  /** What the network's node says; it throws its errors. */
  callNode?: (call: {
    method: string
    params: unknown
    /** Where it has one for each question. */ url: string
  }) => unknown
  /** Reads signed bytes as the network does: gives their id, or throws why it refuses them. */
  accept: (tx: string, signature: string) => string | Promise<string>
}

const refusal = (error: unknown) =>
  new ServerError({ code: 500, message: error instanceof Error ? error.message : String(error) })

/**
 * A chain of which nothing runs here: what it would say is written down, and its own library judges what is signed.
 * Blocks come at once, unless `hold` is on.
 */
export const createScriptedChain = ({
  networkId,
  readAddress,
  coinAddress = '',
  tokens = [],
  readBalance = () => '100',
  describeAccount = () => ({}),
  estimateFee,
  callNode,
  accept,
}: ChainScript) => {
  const network = getPresetNetworks().find(({ id }) => id === networkId)
  if (!network) throw new Error(`No network is called ${networkId}`)
  const coin = { ...nativeTokenOf(network), address: coinAddress }
  const assets = [
    coin,
    ...tokens.map((token) => ({ ...coin, isNative: false, name: token.symbol, ...token })),
  ]
  /** Signed bytes by id, in the order in which they came. */
  const sent = new Map<string, string>()
  const control = { hold: false }

  const readUnits = async (address: string, { address: contract, decimals }: Asset) => {
    const balanceParsed = await readBalance({ address, contract })
    return { balance: parseAmount({ amount: balanceParsed, decimals }).toString(), balanceParsed }
  }
  /** Of the coin, what has to stay. */
  const readFrozen = async (address: string) => {
    const { frozenBalance, frozenBalanceParsed } = await describeAccount(address)
    return { frozenBalance, frozenBalanceParsed }
  }
  const running: RunningChain = {
    giveFirstCoins: async () => undefined,
    readAccount: async ({ account: { address } }) => ({
      address,
      ...(await readUnits(address, coin)),
      nonce: sent.size,
      ...(await describeAccount(address)),
    }),
    findTokens: async () => tokens.map(({ address }) => address),
    readTokens: async ({ contracts, account }) => {
      const wanted = assets.filter(
        ({ address, isNative }) => contracts.includes(address) || (isNative && contracts.includes('')),
      )
      const describe = async (info: (typeof assets)[number]) => ({
        info,
        price: '0',
        price24h: 0,
        ...(account && {
          ...(await readUnits(account.address, info)),
          ...(info.isNative && (await readFrozen(account.address))),
          fiatValue: '0',
        }),
      })
      return Promise.all(wanted.map(describe))
    },
    readHistory: async () => ({ data: [], tokens: {}, nfts: {}, hasMore: false }),
    readTransaction: async ({ txid, account }) => {
      const { Pending, Success } = EOnChainHistoryTxStatus
      // What it moved was judged when it came.
      const data = sent.has(txid)
        ? { tx: txid, status: control.hold ? Pending : Success, from: account?.address ?? '' }
        : { tx: txid, status: Pending }
      return { data }
    },
    estimateFee: async ({ encodedTx }) => estimateFee(encodedTx),
    isUsualFee: async () => true,
    send: async ({ tx, signature = '' }) => {
      try {
        const txid = await accept(tx, signature)
        sent.set(txid, tx)
        return txid
      } catch (error) {
        throw refusal(error)
      }
    },
    describeRecipient: async () => ({ isContract: false, interacted: EServerInteractedStatus.UNKNOWN }),
    callNode: async ({ method, params, url = '' }) => {
      if (!callNode) throw new Error(`The test has no answer to ${String(method)}`)
      try {
        const result = await callNode({ method: String(method), params, url: String(url) })
        return { jsonrpc: '2.0', id: 0, result }
      } catch (error) {
        return { jsonrpc: '2.0', id: 0, error: { code: -32_000, message: refusal(error).message } }
      }
    },
    mine: async () => undefined,
    stop: async () => undefined,
  }

  const row: LocalChain = {
    network,
    isInstalled: () => true,
    readAddress: async (text) => {
      const address = readAddress(text)
      return address ? { address, displayAddress: address } : undefined
    },
    start: async () => running,
  }

  /** The real wallet server before it, for tests without a page. */
  const startServer = async () => {
    const stateDir = await mkdtemp(join(tmpdir(), 'scripted-'))
    const server = startServices({ chains: [row], stateDir })
    const stop = async () => {
      await server.stop()
      await rm(stateDir, { recursive: true })
    }
    return { ...server, stop }
  }

  return { networkId, network, row, sent, control, startServer }
}
