import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { EOnChainHistoryTxStatus, EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { TokenRecord } from '@shared/types/serverToken'
import { nativeTokenOf } from '../../device-host/chains/nativeTokenOf'
import type { ChainFees, LocalChain, RunningChain } from '../../device-host/chains/LocalChain'
import { ServerError } from '../../device-host/services/ServerError'
import { startServices } from '../../device-host/services/startServices'

type Asset = Pick<TokenRecord, 'address' | 'symbol' | 'decimals'>

export type ChainScript = {
  networkId: string
  /** As the chain's own library reads it; nothing for what is no address of this network. */
  readAddress: (text: string) => string | undefined
  tokens?: Asset[]
  /** What an account has of an asset, in token units; 100 of each when missing. */
  readBalance?: (params: { address: string; contract: string }) => string
  /** What else the server knows of an account. */
  describeAccount?: (address: string) => Partial<AccountDetails>
  estimateFee: (encodedTx: unknown) => ChainFees
  /** What the network's node says; it throws its errors. */
  callNode?: (call: { method: string; params: unknown }) => unknown
  /** Reads signed bytes as the network does: gives their id, or throws why it refuses them. */
  accept: (tx: string) => string | Promise<string>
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
  tokens = [],
  readBalance = () => '100',
  describeAccount = () => ({}),
  estimateFee,
  callNode,
  accept,
}: ChainScript) => {
  const network = getPresetNetworks().find(({ id }) => id === networkId)
  if (!network) throw new Error(`No network is called ${networkId}`)
  const coin = nativeTokenOf(network)
  const assets = [
    coin,
    ...tokens.map((token) => ({ ...coin, isNative: false, name: token.symbol, ...token })),
  ]
  /** Signed bytes by id, in the order in which they came. */
  const sent = new Map<string, string>()
  const control = { hold: false }

  const readUnits = (address: string, { address: contract, decimals }: Asset) => {
    const balanceParsed = readBalance({ address, contract })
    return { balance: parseAmount({ amount: balanceParsed, decimals }).toString(), balanceParsed }
  }
  const describeTx = ({ txid, address }: { txid: string; address: string }): OnChainHistoryTx => ({
    networkId,
    tx: txid,
    key: [networkId, address, txid].join('_'),
    status: control.hold ? EOnChainHistoryTxStatus.Pending : EOnChainHistoryTxStatus.Success,
    type: 'Send',
    label: '',
    from: address,
    to: '',
    sends: [],
    receives: [],
    nonce: 0,
    value: '0',
    gasFee: '0',
    gasFeeFiatValue: '0',
    riskLevel: 0,
  })

  const running: RunningChain = {
    giveFirstCoins: async () => undefined,
    readAccount: async ({ account: { address } }) => ({
      address,
      ...readUnits(address, coin),
      nonce: sent.size,
      ...describeAccount(address),
    }),
    findTokens: async () => tokens.map(({ address }) => address),
    readTokens: async ({ contracts, account }) =>
      assets
        .filter(({ address }) => contracts.includes(address))
        .map((info) => ({
          info,
          price: '0',
          price24h: 0,
          ...(account && { ...readUnits(account.address, info), fiatValue: '0' }),
        })),
    readHistory: async () => ({ data: [], tokens: {}, nfts: {}, hasMore: false }),
    readTransaction: async ({ txid, account }) => {
      const { Pending } = EOnChainHistoryTxStatus
      const data = sent.has(txid)
        ? describeTx({ txid, address: account?.address ?? '' })
        : { tx: txid, status: Pending }
      return { data }
    },
    estimateFee: async ({ encodedTx }) => estimateFee(encodedTx),
    isUsualFee: async () => true,
    send: async ({ tx }) => {
      try {
        const txid = await accept(tx)
        sent.set(txid, tx)
        return txid
      } catch (error) {
        throw refusal(error)
      }
    },
    describeRecipient: async () => ({ isContract: false, interacted: EServerInteractedStatus.UNKNOWN }),
    callNode: async ({ method, params }) => {
      if (!callNode) throw new Error(`The test has no answer to ${String(method)}`)
      try {
        return { jsonrpc: '2.0', id: 0, result: await callNode({ method: String(method), params }) }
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
